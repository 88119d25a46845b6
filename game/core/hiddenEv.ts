/**
 * Hidden events: after a won duel, a kill in the hunt or a finished task, a gifted youth may ask to become the
 * player's disciple. One candidate waits at a time, in a place shared with the youth whom a whole rejected pool had
 * hidden. No notice tells of these chances.
 */
import { dayDiff, effDay, parseDay, today } from './day'
import { salted, saltNext, saltOf } from './draws'
import { clamp } from './numbers'
import { next } from './random'
import { amountOf, recordOf, textOf, wholeIn } from './repair'
import type { HiddenEv, HiddenSrc, Recruit, Save } from './save'
import { isXian } from './unit'
import { giftCand, isOpen, orphanDrop, orphanPeek, orphanSet, recruitOrphan } from './zhutian'

/** The days from one candidate of a source to the next. */
const CD_DAYS = 7

// The hours of a task that count
const HOURS_MIN = 1
const HOURS_MAX = 16
const ATTEMPTS_MAX = 10

/** The counter in the statistics that salts the rolls. */
const SALT = 'hidEv'

type ByWorld<T> = readonly [mortal: T, immortal: T]

interface Entry {
  salt: number // in thousands; keeps the sources' streams apart
  p: ByWorld<number>
  hourly?: true // the chance is that of one hour
  title: ByWorld<string>
  note: ByWorld<string>
}

const EV: Record<HiddenSrc, Entry> = {
  duel: {
    salt: 600,
    p: [0.04, 0.05],
    title: ['观剑少年', '闻道而来'],
    note: [
      '你收剑时，台下人群里有个少年还站着没走。他上前两步，把手里那柄木剑放在地上：「我看了三年，只学得会这一拜。」',
      '道台散去，一名散修迟迟未退。他整了整袖口，隔着云阶向你长揖：「方才那一问，我参了八百年，没参透。」',
    ],
  },
  boss: {
    salt: 700,
    p: [0.15, 0.15],
    title: ['妖窟遗孤', '劫灰余种'],
    note: [
      '妖魔伏诛，洞窟深处的铁笼还锁着人。少年抬头看你，眼里没有怕，只有一点没熄的火：「我爹娘被它吃了。我跟您走。」',
      '劫余崩解，漫天灰烬里簌簌落下一枚未泯的生机。落地成影，是个睁眼便懂礼数的孩子 —— 身上还带着劫气。',
    ],
  },
  task: {
    salt: 800,
    p: [0.03, 0.03],
    hourly: true,
    title: ['山门投帖', '府门献册'],
    note: [
      '差事办妥回山，山门外石阶上有个少年已经坐了三天。帖子被雨打软了，字还看得清：「愿为一徒，扫地亦可。」',
      '仙府差事交了，一名仙童捧着厚厚一册候在阶下：「此乃我族历代所学，愿献府上，只求一个入门的位置。」',
    ],
  },
}

const SRC_ALL = ['reject', 'duel', 'boss', 'task'] as const

const REJECT_TITLE = '莫欺少年穷'
const REJECT_NOTE =
  '人群散去，唯有一名少年立在原地 —— 衣衫陈旧，脊背却挺得笔直。' +
  '你回头时他正望着你，气机清亮得反常：此子之资，竟是被满池有缘人掩住了的仙品。'

/** How much the player has put into the deed. */
interface Effort {
  hours?: number // of a task
  attempts?: number // of the day's quota
}

/** A refusal is never told to the player. */
type Armed =
  | { ok: false; fired: false; reason: 'src' | 'locked' | 'pending' | 'cd'; left?: number }
  | { ok: true; fired: false }
  | { ok: true; fired: true; cand: Recruit; title: string }

/** All that the card of the waiting candidate says. */
export interface OrphanCard {
  src: (typeof SRC_ALL)[number]
  title: string
  note: string
  cand: Recruit
  okText: string
  noText: string
}

function isEntry(src: unknown): src is HiddenSrc {
  return Object.keys(EV).includes(textOf(src))
}

export function state(save: Save): HiddenEv {
  const stored = recordOf(save.hiddenEv)
  const day: HiddenEv['day'] = {}
  for (const [src, last] of Object.entries(recordOf(stored.day))) {
    if (isEntry(src) && typeof last === 'string') day[src] = last
  }
  save.hiddenEv = Object.assign(stored, { day })
  return save.hiddenEv
}

/** The days until a source can bring somebody again. Writes nothing. */
export function cdLeft(save: Save, src: HiddenSrc): number {
  const last = textOf(save.hiddenEv?.day?.[src])
  return parseDay(last) ? clamp(CD_DAYS - dayDiff(last, effDay(last)), 0, CD_DAYS) : 0
}

/** The chance of one deed. Every hour of a task has the same, however long the task. */
export function hitP(src: string, xian: boolean, hours?: number, attempts?: number): number {
  if (!isEntry(src)) return 0
  const { p, hourly } = EV[src]
  const once = p[Number(xian)]
  const chance = hourly ? 1 - (1 - once) ** clamp(amountOf(hours), HOURS_MIN, HOURS_MAX) : once
  return Math.min(1, chance * wholeIn(1, ATTEMPTS_MAX, attempts))
}

/** The roll after a deed. It and the candidate come from streams of their own, so a restart changes neither. */
export function arm(save: Save, src: string, { hours, attempts }: Effort = {}): Armed {
  const refused = { ok: false, fired: false } as const
  if (!isEntry(src)) return { ...refused, reason: 'src' }
  if (!isOpen(save)) return { ...refused, reason: 'locked' }
  if (orphanPeek(save)) return { ...refused, reason: 'pending' }
  const left = cdLeft(save, src)
  if (left > 0) return { ...refused, reason: 'cd', left }

  const xian = isXian(save)
  const salt = EV[src].salt * 1000 + 2 * saltOf(save, SALT)
  const hit = salted(save, salt, next) < hitP(src, xian, hours, attempts)
  saltNext(save, SALT)
  if (!hit) return { ok: true, fired: false }

  const cand = giftCand(save, salt + 1)
  orphanSet(save, { src, ...cand })
  state(save).day[src] = today()
  return { ok: true, fired: true, cand, title: EV[src].title[Number(xian)] }
}

/** In the words of the player's present world; null while nobody waits. Writes nothing. */
export function card(save: Save): OrphanCard | null {
  const cand = orphanPeek(save)
  if (!cand) return null
  const { src } = cand
  if (!isEntry(src)) {
    return {
      src: 'reject',
      title: REJECT_TITLE,
      note: REJECT_NOTE,
      cand,
      okText: '收为记名弟子',
      noText: '就此别过',
    }
  }
  const world = Number(isXian(save))
  return {
    src,
    title: EV[src].title[world],
    note: EV[src].note[world],
    cand,
    okText: '收入门下',
    noText: '婉言相谢',
  }
}

/** The card for the screen of a deed, which shows only the candidate that it brought itself. */
export function cardFrom(save: Save, src: HiddenSrc): OrphanCard | null {
  const waiting = card(save)
  return waiting?.src === src ? waiting : null
}

/** For the badge on the main screen. Writes nothing. */
export function pendingN(save: Save): number {
  return orphanPeek(save) ? 1 : 0
}

/** The candidate becomes a registered disciple, or goes on waiting when there is no room. */
export function accept(save: Save): ReturnType<typeof recruitOrphan> {
  return recruitOrphan(save)
}

export function decline(save: Save): { ok: boolean } {
  return orphanDrop(save)
}
