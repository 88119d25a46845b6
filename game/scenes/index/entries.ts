// The entries below the actions: every feature in one grid, or in tabs where the player has chosen so; then the services.
import { claimable } from '../../core/achieve'
import { djjOf, dongTianStageNames, zhouTianOpenDjj } from '../../core/config'
import { blessLeft } from '../../core/gift'
import { pendingN } from '../../core/hiddenEv'
import { sum } from '../../core/numbers'
import type { Save } from '../../core/save'
import { entryOf } from '../../core/transcend'
import { isXian } from '../../core/unit'
import * as xiaoShiJie from '../../core/xiaoShiJie'
import * as zhutian from '../../core/zhutian'
import * as zongMen from '../../core/zongMen'
import { buildLv, stageOf } from '../../pkgWorld/core/farm'
import { type Block, type ButtonOptions, button, columns, divider, GAP, stack, tabs } from '../../screen'
import { STAGE_XSJ } from '../../ui/colors'
import { BUTTON_GAP, BUTTON_H, OUTLINED } from './cards'
import { isLocked, onNav } from './doors'
import { shareDanYun } from './share'

/**
 * `to` does double duty: a string is both the screen to open and the key by which the flat grid
 * finds the entry, while a function runs on tap and takes no part in the realm lock.
 */
interface Entry {
  label: string | ((save: Save) => string)
  /** A screen's name, or what a tap does in its place. */
  to: string | ((save: Save) => void)
  /** How much waits for the player there. */
  badge?(save: Save): number
  /**
   * An entry without this test counts as shown.
   */
  shown?(save: Save): boolean
}

/**
 * When a group's own test fails, its entries go with it, even those whose tests would pass.
 */
interface Group {
  label: string
  items: Entry[]
  shown?(save: Save): boolean
}

/** The chosen tab outlives a visit, but not the run. */
export const st = { navTab: 0 }

/**
 * Gives back a label function that runs on each draw, so the names change with the player's world
 * although NAVS is built once.
 */
const byWorld = (mortal: string, immortal: string) => (save: Save) => (isXian(save) ? immortal : mortal)
/**
 * 做减求空 stands in two groups with opposite tests on this, so the two never show together; in a
 * first life it also waits for the immortal group to open.
 */
const firstLife = (save: Save) => entryOf(save).first

/**
 * While the small world is on, its stage name wins over the one that the building level would
 * give.
 */
function caveName(save: Save): string {
  return dongTianStageNames[xiaoShiJie.state(save).on ? STAGE_XSJ : stageOf(buildLv(save))]
}

/**
 * Group order is tab order, and it also decides which of two entries to one screen the flat grid
 * keeps. A new feature needs its scene in FLAT_ORDER as well, or it appears in the tabs only.
 */
const NAVS: Group[] = [
  {
    label: '修行',
    items: [
      { label: '灵根感悟', to: 'spiritroot' },
      { label: byWorld('道体修炼', '道体觉醒'), to: 'body' },
      { label: '灵宠培养', to: 'pet' },
      { label: '本命法宝', to: 'destiny' },
      { label: byWorld('元神意境', '道韵炼神'), to: 'yijing' },
      { label: '道纹铭刻', to: 'daowen' },
    ],
  },
  {
    label: '坊市',
    items: [
      { label: '储物戒', to: 'bag' },
      { label: '觅仙缘', to: 'treasure' },
      { label: '丹器房', to: 'craft' },
      { label: byWorld('万宝商会', '万宝仙坊'), to: 'market' },
    ],
  },
  {
    label: '争斗',
    items: [
      { label: byWorld('论剑斗法', '升仙道台'), to: 'pvp' },
      { label: byWorld('讨伐妖魔', '镇压劫余'), to: 'boss' },
      { label: '上古传承', to: 'legacy' },
      { label: '生命禁区', to: 'shengming' },
    ],
  },
  {
    label: '秘境',
    items: [
      { label: '太虚灵契', to: 'lingqi' },
      { label: caveName, to: 'star' },
      { label: byWorld('域外星空', '三界四洲'), to: 'xingkong' },
      { label: byWorld('开宗立派', '开辟仙府'), to: 'zongmen', badge: zongMen.badge },
      { label: '做减求空', to: 'transcend', shown: save => !firstLife(save) },
      {
        label: '诸天传道',
        to: 'zhutian',
        // Two sources add up: one pending event and two trials show 3.
        badge: save => pendingN(save) + zhutian.trialPeek(save),
        shown: zhutian.isOpen,
      },
    ],
  },
  {
    label: '仙界',
    shown: isXian,
    items: [
      { label: '仙域探索', to: 'xianyu' },
      { label: '洪荒仙庭', to: 'xianzhi' },
      { label: save => (djjOf(save) < zhouTianOpenDjj ? '参悟金性' : '周天星炼'), to: 'jinxing' },
      { label: '诸天传道', to: 'zhutian' },
      { label: '鸿蒙悟道', to: 'dadao' },
      { label: '做减求空', to: 'transcend', shown: firstLife },
    ],
  },
]

/** The grid, row by row. What is not shown yet leaves no gap. */
// biome-ignore format: as on the screen
const FLAT_ORDER = [
  'bag', 'treasure', 'craft',
  'market', 'zongmen', 'spiritroot',
  'body', 'pet', 'destiny',
  'yijing', 'pvp', 'boss',
  'legacy', 'lingqi', 'star',
  'xingkong', 'shengming', 'daowen',
  'xianyu', 'xianzhi', 'jinxing',
  'zhutian', 'dadao', 'transcend',
]

/**
 * One inner list per row. These entries bypass navGroups, so a `shown` test put on one would not
 * be consulted.
 */
const SYS_NAVS: Entry[][] = [
  [
    { label: '成就一览', to: 'achieve', badge: claimable },
    { label: '机缘流水', to: 'ledger' },
    { label: '分享道韵', to: shareDanYun },
  ],
  [
    { label: '设置', to: 'settings', badge: blessLeft },
    { label: '协议与声明', to: 'about' },
  ],
]

/**
 * Groups are filtered first, then their items. New objects are returned, which leaves NAVS whole
 * for the next draw, when other entries may qualify.
 */
function navGroups(save: Save): Group[] {
  const isShown = (each: Entry | Group) => each.shown?.(save) ?? true
  return NAVS.filter(isShown).map(({ label, items }) => ({ label, items: items.filter(isShown) }))
}

/**
 * `look` is spread first, so height, greying and badge cannot be overridden by it. A locked entry
 * still gets its tap handler, and onNav then names the realm it needs.
 */
function navItem(save: Save, { label, to, badge }: Entry, look?: ButtonOptions): Block {
  const words = typeof label === 'string' ? label : label(save)
  const onTap = () => (typeof to === 'string' ? onNav(save, to, words) : to(save))
  const greyed = typeof to === 'string' && isLocked(save, to)
  return button(words, onTap, { ...look, height: BUTTON_H, greyed, badge: badge?.(save) })
}

function grid(save: Save, items: (Entry | undefined)[]): Block {
  return columns(
    items.map(item => item && navItem(save, item)),
    { count: 3, gap: BUTTON_GAP },
  )
}

/** Of two entries to one screen the later group's stands in the grid. */
function flatGrid(save: Save, groups: Group[]): Block {
  // Map.set overwrites, so the last entry for a scene wins. Scenes filtered out beforehand are
  // missing here and come back from `get` as undefined, which `grid` passes on without building a
  // button.
  const byScene = new Map<Entry['to'], Entry>()
  for (const { items } of groups) for (const item of items) byScene.set(item.to, item)
  return grid(
    save,
    FLAT_ORDER.map(scene => byScene.get(scene)),
  )
}

function tabbedGrid(save: Save, groups: Group[]): Block {
  // The immortal group may be gone while its tab is still remembered: index 4 with four groups
  // left would read past the end, so it falls back to the first.
  if (st.navTab >= groups.length) st.navTab = 0
  // Each tab sums the badges of its entries, so what waits in a closed tab can be seen: 1 and 2
  // give 3. An entry without a badge adds 0.
  const heads = groups.map(({ label, items }) => ({
    label,
    badge: sum(items.map(({ badge }) => badge?.(save) ?? 0)),
  }))
  const bar = tabs(heads, st.navTab, index => (st.navTab = index))
  return stack([bar, grid(save, groups[st.navTab].items)], BUTTON_GAP)
}

export function features(save: Save): Block {
  // The strict comparison sends a save without this setting to the flat grid.
  return (save.navTabsOn === true ? tabbedGrid : flatGrid)(save, navGroups(save))
}

/**
 * Drawn the same in both layouts, each row with the outlined look.
 */
export function services(save: Save): Block {
  const rowOf = (items: Entry[]) =>
    columns(
      items.map(item => navItem(save, item, OUTLINED)),
      { gap: BUTTON_GAP },
    )
  return stack([divider, stack(SYS_NAVS.map(rowOf), BUTTON_GAP)], GAP.page)
}
