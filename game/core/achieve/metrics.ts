// The numbers that achievements watch. Nearly all are read from the features' own records; a flag is 0 or 1.
import {
  dongTianCount,
  dongTianFullLv,
  palaceCount,
  palaceFullLv,
  transcendItemCount,
  xianLingOf,
  xianTiLvMax,
  yiLingOf,
} from '../config'
import * as daDao from '../daDao'
import { fromStr, MAX_JING_JIE, summary } from '../destiny'
import { parseBag } from '../items'
import * as jinXing from '../jinXing'
import { getJson } from '../jsonText'
import { range, sum } from '../numbers'
import { amountOf, flag, listOf, paddedList, recordOf, wholeFrom, wholeIn } from '../repair'
import type { Save } from '../save'
import { TIZHI } from '../tiZhi'
import { isXian } from '../unit'
import * as xianBao from '../xianBao'
import * as xianTi from '../xianTi'
import * as xianYu from '../xianYu'
import * as xianZhi from '../xianZhi'
import * as xiaoShiJie from '../xiaoShiJie'
import * as yijing from '../yijing'
import * as zhouTian from '../zhouTian'
import * as zhutian from '../zhutian'

const BODY_TIERS = 5
const DAO_TI = 2 // 道体 among the body tiers
const ELIXIRS = 7
/**
 * Caps xbMin: treasure levels 7, 6 and 9 give 5, while 7, 3 and 9 give 3.
 */
const TREASURE_LV_COUNTED = 5

/**
 * The leading 0 gives an empty list the answer 0; without it Math.max would answer -Infinity.
 */
const highest = (values: readonly unknown[]) => Math.max(0, ...values.map(amountOf))
const recordIn = (save: Save, key: keyof Save) => recordOf(getJson(save, key, {}))

/** Metrics that differ by a number only, such as bm1 to bm14. */
function numbered<P extends string>(prefix: P, numbers: number[], value: (n: number) => number) {
  const metrics: Record<string, number> = {}
  for (const n of numbers) metrics[prefix + n] = value(n)
  // The cast promises a value for every number behind the prefix, not just those in `numbers`. A
  // goal that watches a number outside the list still compiles, but reads undefined and is never
  // reached.
  return metrics as Record<`${P}${number}`, number>
}

function counters(save: Save) {
  const stats = recordOf(save.stats)
  // bestQd falls back to -1 because 0 is itself a quality. With 0 as the fallback, stat would
  // count qd0 as made in a save that has made nothing.
  return {
    dujie: amountOf(stats.dujie),
    xunbao: amountOf(stats.xunbao),
    craft: amountOf(stats.craft),
    buy: amountOf(stats.buy),
    sell: amountOf(stats.sell),
    wudao: amountOf(stats.wudao),
    bestQd: wholeFrom(-1, stats.bestQd ?? -1),
    trialFull: wholeFrom(0, stats.trialFull),
    trialN: wholeFrom(0, stats.trialN),
    trialTkt: wholeFrom(0, stats.trialTkt),
  }
}

function fights(save: Save) {
  const ladder = recordIn(save, 'yiJingPaiWei')
  const kills = Object.values(recordIn(save, 'boss').kills ?? [])
  // pvpWin takes the better of the two records and doesn't add them: 12 and 30 wins give 30. The 1
  // added to daDuan keeps 0 for saves outside the immortal world.
  return {
    pvpWin: highest([ladder.w, recordIn(save, 'pvp').w]),
    yjStar: amountOf(ladder.star),
    xjDuan: isXian(save) ? yijing.duanWei(yijing.xianStar(save), true).daDuan + 1 : 0,
    bossKill: sum(kills.map(amountOf)),
  }
}

function cultivator(save: Save) {
  const [variant, immortal] = [yiLingOf(save).val, xianLingOf(save).val]
  const tiers = paddedList(save.lianTi?.tiZhi, BODY_TIERS, amountOf)
  // lt5 is all or nothing. Tiers 3, 2, 1, 1, 0 give 0 rather than 4, and the fifth tier's first
  // level makes it 5 at once.
  return {
    acLev: amountOf(save.xiuWei?.acLev),
    petMax: highest(listOf(save.lingChong?.levels)),
    lgMax: highest([...listOf(save.lingGen?.cur), variant, immortal]),
    hasYlg: flag(variant),
    hasXlg: flag(immortal),
    lt5: tiers.every(lv => lv >= 1) ? BODY_TIERS : 0,
    ltDao: tiers[DAO_TI],
  }
}

function natalLayers(save: Save) {
  const { rows } = summary(fromStr(save.benMing))
  // Realm numbers start at 1 and rows at 0, so bm1 reads rows[0]. A realm without a row counts as
  // 0.
  return numbered('bm', range(MAX_JING_JIE, 1), jj => rows[jj - 1]?.min ?? 0)
}

function intents(save: Save) {
  // Codes that don't parse are dropped, so an unreadable entry adds neither a grade nor a level.
  const read = (codes: string[]) =>
    codes
      .map(code => yijing.parseCode(code))
      .filter(intent => !!intent)
      .map(({ pz, jy }) => ({ pz, level: yijing.levelOf(pz, jy).level }))
  const slotted = read(yijing.state(save).slots)
  // Slotted intents are joined to those in the bag, so moving one into a slot lowers neither yjLv
  // nor a grade. The yjShen metrics look at the slots alone.
  const owned = [...read(parseBag(save.yiJing).map(entry => entry.code)), ...slotted]
  const divineLevels = slotted.filter(({ pz }) => pz === yijing.SHEN_PZ).map(intent => intent.level)
  const met = listOf(save.stats?.yjPz)
  const { hits } = yijing.domainOf(save)
  // The names run one ahead of the grade: yj1 is pz 0. The flag set by markYjPz keeps a grade
  // counted after its intent is gone, and owned intents count even without that flag.
  const grades = numbered('yj', range(yijing.SHEN_PZ + 1, 1), n =>
    flag(met[n - 1] || owned.some(({ pz }) => pz === n - 1)),
  )
  return Object.assign(grades, {
    yjLv: owned.reduce((top, intent) => Math.max(top, intent.level), 0),
    yjSancai: flag(hits.sancai),
    yjShikong: flag(hits.shikong),
    yjSansheng: flag(hits.sansheng),
    yjGuiyi: flag(hits.guiyi),
    yjDaoyan: flag(hits.daoyan),
    yjShenN: divineLevels.length,
    yjShenLv: highest(divineLevels),
    yjShenMaxN: divineLevels.filter(lv => lv >= yijing.TOP_LEVEL).length,
  })
}

function estates(save: Save) {
  // Padding makes missing entries count as level 0, so a minimum rises only once all have risen.
  // Levels 5, 4, 3, 3 followed by a 0 give dt4Min 3 but dtMin 0.
  const cave = paddedList(save.dongTian?.lv, dongTianCount, lv => wholeIn(0, dongTianFullLv, lv))
  const shrines = paddedList(save.xingKong?.palace, palaceCount, lv => wholeIn(0, palaceFullLv, lv))
  const world = xiaoShiJie.state(save)
  // While the small world is off, its level and posts read 0 whatever its state holds.
  return {
    dtMax: Math.max(...cave),
    dt4Min: Math.min(...cave.slice(0, 4)),
    dtMin: Math.min(...cave),
    palaceMax: Math.max(...shrines),
    palaceMin: Math.min(...shrines),
    zmLv: wholeFrom(0, save.zongMen?.lv),
    xsjOn: flag(world.on),
    xsjLv: world.on ? world.lv : 0,
    xsjPosts: world.on ? world.posts.length : 0,
  }
}

function collections(save: Save) {
  return {
    yaoCount: sum(paddedList(save.shengMing?.buSiYao, ELIXIRS, flag)),
    hasYinJi: flag(save.shengMing?.yinJi),
    daDao: daDao.count(save),
    daDaoXian: daDao.xianCount(save),
    jxN: jinXing.count(save),
    ztlN: zhouTian.count(save),
    xyLayer: xianYu.clearedLayer(save),
    xyLap: xianYu.lapTotal(save),
    xzLv: xianZhi.lvOf(save),
  }
}

function disciples(save: Save) {
  const roster = zhutian.list(save)
  // The 1e-9 absorbs floating-point rounding, so a merit that misses the cap by a hair still
  // counts as full.
  return {
    ztAscend: roster.filter(disciple => disciple.ti === zhutian.TI.immortal).length,
    ztCount: roster.length,
    meritCap: flag(zhutian.meritPct(save) >= zhutian.meritCapPct(save) - 1e-9),
    ztMing: amountOf(save.zhuTian.mingN),
  }
}

function treasures(save: Save) {
  const levels = xianBao.state(save).slots.map(slot => slot.lv)
  // xbCap compares with the maximum level for this save as it stands now, not with a fixed number.
  return {
    xbMax: highest(levels),
    xbMin: Math.min(TREASURE_LV_COUNTED, ...levels),
    xbCap: flag(highest(levels) >= xianBao.maxLvOf(save)),
    xbRes: highest(xianBao.resonanceOf(save).map(kind => kind.tier)),
  }
}

function physiques(save: Save) {
  const { id, lv, sac, ult } = xianTi.state(save)
  // A negative id means no current physique. With sac [3, 7], id 9 gives three awakened ones and
  // id -1 gives two. Each id needs its entry in TIZHI, or reading its tier throws.
  const awakened = id >= 0 ? [...sac, id] : sac
  return {
    xianTiWake: flag(awakened.length > 0 || ult),
    xianTiSac: xianTi.sacCount(save),
    xianTiUlt: flag(ult),
    xianTiOwn: awakened.length,
    xianTiTier: highest(awakened.map(each => TIZHI[each].tier)),
    xianTiLv: sac.length > 0 ? xianTiLvMax : lv, // only a physique of full layers leaves an origin
  }
}

function cycles(save: Save) {
  // Cycles count from 1, so ctCount is the number already completed: cycle 3 gives 2.
  const cycle = wholeFrom(1, save.transcend?.cycle)
  return { ctCount: cycle - 1, ctCycle: cycle, ctFruits: transcendItemCount(save) }
}

/** Draws nothing and writes nothing of its own; the features may mend their records as they are read. */
export function stat(save: Save) {
  // Read first because the quality flags need bestQd: a best of 3 sets qd0 to qd3, and leaves qd4
  // to its own flag in qdSet.
  const counted = counters(save)
  // Every quality up to the best one counts as made.
  const made = numbered('qd', range(5), qd => flag(listOf(save.stats?.qdSet)[qd] || qd <= counted.bestQd))
  // All groups merge into one flat object, where a later one overwrites an equal name, so a
  // metric's name must be unique across the groups. Every call computes them all afresh, and
  // achieve's check makes one after each bump.
  return Object.assign(made, natalLayers(save), intents(save), {
    ...counted,
    ...fights(save),
    ...cultivator(save),
    ...estates(save),
    ...collections(save),
    ...disciples(save),
    ...treasures(save),
    ...physiques(save),
    ...cycles(save),
  })
}

/**
 * Derived from what stat returns, so a value added to a group above becomes a metric without being
 * declared again.
 */
export type Metrics = ReturnType<typeof stat>
export type Metric = keyof Metrics
