// Who serves in the small world, and how well. Only the appointment asks whether somebody may: a holder who has gone
// keeps the seat until recalled.
import { xianYuOpenDjj } from '../config'
import { clamp, sum } from '../numbers'
import { LC_NAMES } from '../pet'
import { entity as beastOf } from '../petXing'
import { done, type Result, refuse } from '../result'
import type { Disciple, Save } from '../save'
import { findDisc, immortalsOf } from '../zhutian'
import { capOfLv, POSTS } from './posts'
import { notFounded, state } from './record'

/** Efficiency by aptitude, 黄 to 仙, times that by major realm from 真仙境 on. */
export const GEN_EFF = [1, 1.2, 1.4, 1.7, 2]
export const E_DJJ = [1, 1.15, 1.35, 1.6]
const E_MAX = 3.2

// κ, the part of a post's rate that one holder adds: the base at efficiency 1, and the span for each E_SPAN more
export const KAPPA_BASE = 0.6
export const KAPPA_SPAN = 0.4
export const E_SPAN = 1.6

const BEAST_ID = 'pet'

/** A disciple or a transformed beast; made anew at each use. */
export interface Staff {
  id: string
  name: string
  gen: number
  acLev: number
  isPet: boolean
  /** Of a disciple: the status, and the physique (-1 = none). */
  ti?: number
  sp?: number
}

function asStaff({ id, name, gen, acLev, ti, sp }: Disciple): Staff {
  return { id, name, gen, acLev, isPet: false, ti, sp }
}

function beastList(save: Save): Staff[] {
  return LC_NAMES.map((_, type) => beastOf(save, type)).filter(beast => beast !== null)
}

export function entityById(save: Save, id: string): Staff | null {
  if (id.startsWith(BEAST_ID)) return beastList(save).find(beast => beast.id === id) ?? null
  const disciple = findDisc(save, id)
  return disciple && asStaff(disciple)
}

/** All who may be appointed. */
export function staffList(save: Save): Staff[] {
  return [...immortalsOf(save).map(asStaff), ...beastList(save)]
}

export function effOf(member: Pick<Staff, 'gen' | 'acLev'> | null): number {
  if (!member) return 0
  const realm = clamp(Math.floor(member.acLev / 10) - xianYuOpenDjj, 0, E_DJJ.length - 1)
  return (GEN_EFF[member.gen] ?? GEN_EFF[0]) * E_DJJ[realm]
}

export function kappaOf(efficiency: number): number {
  return KAPPA_BASE + (KAPPA_SPAN * (clamp(efficiency, 1, E_MAX) - 1)) / E_SPAN
}

/** The efficiency of all who hold a post. */
export function sumE(save: Save): number {
  return sum(state(save).posts.map(({ id }) => effOf(entityById(save, id))))
}

export function unlocked(save: Save, i: number): boolean {
  return !!POSTS[i] && state(save).lv >= POSTS[i].lv
}

/** The ids on a post. */
export function staffOf(save: Save, i: number): string[] {
  return state(save)
    .posts.filter(entry => entry.i === i)
    .map(entry => entry.id)
}

export function staffCount(save: Save): number {
  return state(save).posts.length
}

export function totalCap(save: Save): number {
  return sum(POSTS.map((_, i) => (unlocked(save, i) ? capOfLv(state(save).lv, i) : 0)))
}

/** -1 = holds none. */
export function postOf(save: Save, id: string): number {
  return state(save).posts.find(entry => entry.id === id)?.i ?? -1
}

/** What a post that counts heads gives: one with nobody on it, and one for each holder. */
export function headsOn(save: Save, i: number): number {
  return state(save).on && unlocked(save, i) ? 1 + staffOf(save, i).length : 0
}

/** Appoints a member, who leaves the post held before. */
export function post(save: Save, i: number, id: string): Result {
  const world = state(save)
  if (!world.on) return notFounded()
  if (!POSTS[i]) return refuse('岗位不存在...')
  const { name, lv } = POSTS[i]
  if (world.lv < lv) return refuse(`需三十三天 Lv${lv} 解锁该岗位...`)
  const member = staffList(save).find(candidate => candidate.id === id)
  if (!member) return refuse('仅成仙弟子与化形灵宠可任职...')
  if (postOf(save, id) === i) return refuse(`${member.name}已在此岗位...`)
  if (staffOf(save, i).length >= capOfLv(world.lv, i)) return refuse(`${name}已满员...`)
  world.posts = [...world.posts.filter(entry => entry.id !== id), { i, id }]
  return done(`${member.name} 已任 ${name}`)
}

export function unpost(save: Save, id: string): Result {
  if (postOf(save, id) < 0) return refuse('该弟子未任职...')
  const world = state(save)
  world.posts = world.posts.filter(entry => entry.id !== id)
  return done('已撤回任职')
}
