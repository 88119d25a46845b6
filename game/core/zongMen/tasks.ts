// 事务: one task at a time, which goes on by the wall clock while the game is closed, and the levels that it earns.
import { gongChiMul } from '../config'
import { gainJiYuan } from '../economy'
import { arm } from '../hiddenEv'
import { done, type Result, refuse } from '../result'
import type { Save } from '../save'
import { isXian, num } from '../unit'
import { grantDaoYun } from '../xianYu'
import { isFounded, levelExp, lvMax, rate, realmOf, state, TASK_HOURS, wordsOf } from './record'

const HOUR_MS = 3_600_000

/** By hours. */
export type TaskNames = Partial<Record<number, string>>
const TASK_NAMES: TaskNames = {
  1: '修缮山门',
  2: '采买灵材',
  4: '招募门徒',
  8: '开辟洞府',
  16: '扬名立威',
}
const TASK_NAMES_XIAN: TaskNames = {
  1: '闭关',
  2: '参悟道法',
  4: '巡天问道',
  8: '敕封仙吏',
  16: '开坛论道',
}

export interface RunningTask {
  active: true
  done: boolean
  hours: number
  gain: number // experience, at the level and the Joint Decree of this moment
  elapsedMs: number
  totalMs: number
  remainMs: number
}

export type TaskInfo = RunningTask | { active: false; done: false }

/** Levels gained, and what the experience beyond the highest level has become. */
interface LevelUp {
  ups: number
  jiYuan: number
  daoYun: number
}

interface TaskClaim extends LevelUp {
  gain: number
  lv: number
  hours: number
  fired: boolean // a youth has come to the gate
}

export function taskNamesOf(save?: Save): TaskNames {
  return isXian(save) ? TASK_NAMES_XIAN : TASK_NAMES
}

export function taskName(hours: number, save?: Save): string {
  return taskNamesOf(save)[hours] ?? `${hours} 小时`
}

/** Hours, minutes and seconds, as in 01 : 02 : 05. */
export function remainText(ms: number): string {
  const seconds = Math.max(0, Math.floor(ms / 1000))
  const parts = [Math.floor(seconds / 3600), Math.floor(seconds / 60) % 60, seconds % 60]
  return parts.map(part => String(part).padStart(2, '0')).join(' : ')
}

const hourlyExp = (save: Save) => rate(realmOf(state(save).lv))

export function taskExp(save: Save, hours: number): number {
  return Math.round(hourlyExp(save) * hours * gongChiMul(save))
}

export function taskInfo(save: Save): TaskInfo {
  const { task } = state(save)
  if (!task) return { active: false, done: false }
  const { startTs, hours } = task
  const totalMs = hours * HOUR_MS
  const elapsedMs = Math.max(0, Date.now() - startTs)
  const remainMs = Math.max(0, totalMs - elapsedMs)
  return {
    active: true,
    done: remainMs === 0,
    hours,
    gain: taskExp(save, hours),
    elapsedMs,
    totalMs,
    remainMs,
  }
}

export function startTask(save: Save, hours: number): Result {
  const sect = state(save)
  if (!isFounded(save)) return refuse(`尚未${wordsOf(save).founding}`)
  if (!TASK_HOURS.includes(hours)) return refuse('事务时长不可用')
  if (sect.task) return refuse('已有弟子在外办事')
  sect.task = { startTs: Date.now(), hours }
  return done(`已派遣弟子办理「${taskName(hours, save)}」（${hours} 小时）`)
}

/** Nothing is gained, also from a finished task. */
export function abandonTask(save: Save): Result {
  state(save).task = null
  return done('已终止本次宗门事务')
}

/** A sect turns its spare experience into as much fortune. */
function overflowToFortune(save: Save): number {
  const sect = state(save)
  const spare = sect.exp
  sect.exp = 0
  return spare > 0 ? gainJiYuan(save, spare, '宗门经验溢出') : 0
}

/** A mansion turns it into one dao-yun a whole hour. The hour is valued without the Joint Decree, which so pays. */
function overflowToDaoYun(save: Save): number {
  const sect = state(save)
  const perHour = hourlyExp(save)
  const hours = Math.floor(sect.exp / perHour)
  sect.exp -= hours * perHour
  return hours > 0 ? grantDaoYun(save, hours, '仙府产出') : 0
}

function levelUp(save: Save): LevelUp {
  const sect = state(save)
  const [from, cap] = [sect.lv, lvMax(save)]
  while (sect.lv < cap && sect.exp >= levelExp(sect.lv)) sect.exp -= levelExp(sect.lv++)
  const rise = { ups: sect.lv - from, jiYuan: 0, daoYun: 0 }
  if (sect.lv < cap) return rise
  return isXian(save)
    ? { ...rise, daoYun: overflowToDaoYun(save) }
    : { ...rise, jiYuan: overflowToFortune(save) }
}

function levelUpText({ ups, jiYuan, daoYun }: LevelUp, lv: number, save: Save): string {
  const risen = ups > 0 ? `，宗门升至 ${lv} 级！` : ''
  if (daoYun > 0) return `${risen}，仙府已满级，溢出经验折算为事务小时，转化为道韵 +${daoYun}`
  return jiYuan > 0 ? `${risen}，宗门已满级，溢出经验按 1:1 转化为 ${num(save, jiYuan)} 机缘` : risen
}

/** The task's experience and what it leads to; then the roll for a youth who asks to become a disciple. */
export function claimTask(save: Save): Result<TaskClaim> {
  const task = taskInfo(save)
  if (!task.active) return refuse('当前没有宗门事务')
  if (!task.done) return refuse('事务尚未完成')
  const { gain, hours } = task
  const sect = state(save)
  sect.exp += gain
  sect.task = null
  const rise = levelUp(save)
  const { lv } = sect
  const lines = [`弟子归来，宗门经验 +${gain}${levelUpText(rise, lv, save)}`]
  const { fired } = arm(save, 'task', { hours })
  if (fired) lines.push(`有少年在${isXian(save) ? '府' : '山'}门外候着 —— 弟子信息见页面顶部`)
  return done(lines.join('\r\n'), { ...rise, gain, lv, hours, fired })
}
