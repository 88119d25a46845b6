// 鸿蒙悟道: the three thousand great daos. Four methods bring some, and a tap on a dao buys that one.
import {
  daDaoCanCapText,
  daDaoCanUpText,
  daDaoMilestones,
  daDaoModifiers,
  daDaoRoots,
  zhouTianOutCap,
} from '../core/config'
import * as daDao from '../core/daDao'
import { type DaDaoInfo, NAMED_HOU, XIAN } from '../core/daDao'
import { clamp, range } from '../core/numbers'
import { pctRate } from '../core/probnote'
import type { Result } from '../core/result'
import type { Save } from '../core/save'
import {
  act,
  ask,
  type Block,
  type Blocks,
  balance,
  bar,
  button,
  card,
  cells,
  columns,
  empty,
  figures,
  GAP,
  GROUND,
  heading,
  INK,
  NOTE,
  notes,
  PURPLE,
  refused,
  resultPanel,
  Screen,
  SIZE,
  stack,
  store,
  TOAST,
  tell,
  text,
} from '../screen'
import { THEME } from '../ui/colors'

const st = {
  /** Of the acquired daos: first those with names of their own, then one page for each modifier. */
  page: 0,
  /** What the last success of this visit brought. */
  result: '',
}

/**
 * The words of the outcome are kept in st.result besides the passing message, so they can still be
 * read in the panel under the daos.
 */
function learn(rule: (save: Save) => Result): void {
  act(rule, { onDone: ({ msg }) => (st.result = msg), write: 'always', ms: 2400 })
}

function progress({ milestoneName, bonus, ...dao }: DaDaoInfo): Block {
  const milestone = milestoneName && `里程碑：${milestoneName}\u3000`
  return card({}, [
    figures([
      { label: '已领悟', value: `${dao.count} / ${dao.total}`, color: INK.gold },
      { label: '先天', value: `${dao.xian} / ${dao.xianTotal}`, color: INK.purple },
      { label: '后天', value: `${dao.hou} / ${dao.houTotal}` },
    ]),
    bar(dao.count / dao.total),
    text(`${milestone}产出加成 +${pctRate(bonus.daoYun)}`, { size: 24, color: INK.amber, align: 'center' }),
  ])
}

// The four methods

function askBatch(save: Save): void {
  // The plan supplies the refusal or the numbers of the question and is not handed on:
  // fenYunCanDaoBatch is given the save and nothing of the plan.
  const plan = daDao.canBatchPlan(save)
  if (!plan.ok) {
    tell(plan.msg)
    return
  }
  ask({
    title: '焚韵参道',
    content: `按序参道 ${plan.n} 条（先天 ${plan.xian.length} · 后天 ${plan.hou.length}），共耗 ${plan.total} 道韵。`,
    okText: '参道',
    onOk: () => learn(daDao.fenYunCanDaoBatch),
  })
}

/** Greyed for a reason, which is then all that a tap brings. */
function method(label: string, reason: string | false, run: () => void): Block {
  // reason does double duty: its text is what the tap tells, and its being there greys the button.
  // With false the tap runs the method itself.
  return button(label, reason ? () => tell(reason) : run, { ...PURPLE, greyed: Boolean(reason) })
}

/**
 * Where several reasons hold, the first in the chain is told: a player below the realm who has
 * also used up the day hears about the realm. 焚韵参道 has no part in the daily count of 入定, so spent
 * does not close it.
 */
function methods(save: Save, dao: DaDaoInfo): Block {
  const tooLow = !dao.advanced && '需入太乙境后方可侧耳闻道 / 叩心问道...'
  // dingFree lifts the daily limit, so with it the methods stay open even at dingLeft 0.
  const spent = dao.dingLeft < 1 && !dao.dingFree && '今日入定已毕，请明日再来...'
  const poor = dao.daoYun < dao.wenXinCost && '道韵不足...'
  const four = [
    method('入定悟道', spent, () => learn(daDao.ruDingWuDao)),
    method('侧耳闻道', tooLow || spent, () => learn(daDao.ceErWenDao)),
    method('叩心问道', tooLow || spent || poor, () => learn(daDao.kouXinWenDao)),
    method('焚韵参道', !dao.advanced && daDao.STUDY_CLOSED, () => askBatch(save)),
  ]
  return stack([heading('四法 · 择一而行'), columns(four, { count: 2 })])
}

// The daos

const OWNED = { fill: GROUND.warm, border: THEME.gold, color: INK.onGold, bold: true }
const MISSING_XIAN = { fill: GROUND.card, border: '#B3A4DD', color: INK.purple }
const MISSING_HOU = { fill: GROUND.card, border: THEME.border }

/**
 * A dao is bought at the tap without a question, so canCanDao has to be heard first; learn runs
 * only if it has nothing to object.
 */
function study(save: Save, idx: number): void {
  if (!refused([daDao.canCanDao(save, idx)])) learn(() => daDao.fenYunCanDao(save, idx))
}

/** Of daos of one kind. */
function grid(save: Save, idxs: number[]): Block {
  // The first index speaks for the whole grid, in the pool that is fetched, the colours and the
  // text size. The list must therefore not be empty or mix innate and acquired daos.
  const innate = daDao.isXian(idxs[0])
  // pool gives the daos still to be learned; whatever it lacks is shown as owned. The set spares a
  // search through the whole pool for each cell.
  const missing = new Set(daDao.pool(save, innate))
  const cellOf = (idx: number) =>
    missing.has(idx)
      ? { ...(innate ? MISSING_XIAN : MISSING_HOU), onTap: () => study(save, idx) }
      : { ...OWNED, onTap: () => tell('此道已领悟...', 1600) }
  return cells(
    idxs.map(idx => ({ label: daDao.nameOf(idx), ...cellOf(idx) })),
    { count: 7, gap: GAP.tight, size: innate ? SIZE.body : SIZE.small },
  )
}

/**
 * The price is per dao and the same for a whole kind, which is why it stands in the heading and
 * not on the cells.
 */
function priced(title: string, cost: number): Block {
  return heading([title, { text: ` · 点选可焚韵参道（${cost} 道韵 / 条）`, ...NOTE, bold: false }])
}

/**
 * Indexes run on without a gap: the innate daos from 0, then the named acquired ones, then a block
 * of daDaoRoots.length for each modifier. Were XIAN 10, NAMED_HOU 20 and the roots 50, page 0
 * would hold 10 to 29, page 1 would hold 30 to 79 and page 2 would start at 10 + 20 + 50 = 80.
 */
function pageOf(page: number): { title: string; idxs: number[] } {
  if (page === 0) return { title: '后天 · 具名', idxs: range(NAMED_HOU, XIAN) }
  const first = XIAN + NAMED_HOU + daDaoRoots.length * (page - 1)
  return { title: `后天 · 「${daDaoModifiers[page - 1]}」字`, idxs: range(daDaoRoots.length, first) }
}

const PAGER = { fill: GROUND.card, border: THEME.border, color: INK.text, small: true }

function pageBar(): Block {
  // Page 0 holds the named daos and belongs to no modifier, so the last page number equals the
  // count of modifiers and there is one page more than that.
  const last = daDaoModifiers.length
  const turn = (label: string, delta: number) => {
    // Clamping keeps the page within what pageOf can answer. On page 0 a step back gives 0 again,
    // which greys the button and makes its tap harmless.
    const page = clamp(st.page + delta, 0, last)
    return button(label, () => (st.page = page), { ...PAGER, greyed: page === st.page })
  }
  const place = text(`${st.page + 1} / ${last + 1}`, { bold: true, align: 'center' })
  return columns([turn('‹ 上一页', -1), place, turn('下一页 ›', 1)])
}

/**
 * The innate daos are shown whole, so the pager turns the acquired ones alone. Each kind has a
 * price of its own.
 */
function collection(save: Save, dao: DaDaoInfo): Blocks {
  const { title, idxs } = pageOf(st.page)
  return [
    stack([priced('先天大道', dao.canXianCost), grid(save, range(XIAN))]),
    stack([priced(title, dao.canHouCost), pageBar(), grid(save, idxs)]),
  ]
}

/**
 * Limits, costs and milestones are filled in from the info and the config, so the text follows a
 * change of these values. The order of the methods, the realm names and what is free are written
 * out here and have to be kept in step by hand.
 */
function rules({ dingMax, wenDaoMin, wenDaoMax, wenXinCost, xianTotal, houTotal }: DaDaoInfo): Block {
  return notes([
    `· 于「鸿蒙悟道」入定，每日入定 ${dingMax} 次，每次四法择一：入定悟道（免费 · 随机悟得 1 条）、` +
      `侧耳闻道（免费 · 随机 ${wenDaoMin}~${wenDaoMax} 条后天 · 二者均按教化功德另加条数）、` +
      `叩心问道（${wenXinCost} 道韵 · 得 1 条先天）、焚韵参道（点选上方大道定向领悟 · 按钮按序批量参道）。`,
    `· 大道分先天、后天二等：先天 ${xianTotal} 道寥寥而尊，后天 ${houTotal} 道繁多而杂；先天 / 后天皆可作破境之基。`,
    `· 金仙境仅「入定悟道」；侧耳闻道 / 叩心问道 / 焚韵参道 须太乙境起。焚韵参道每日上限（随大境界）：${daDaoCanCapText()}。`,
    `· 焚韵参道单价随已悟条数上浮 —— ${daDaoCanUpText()}。`,
    `· 里程碑 ${daDaoMilestones.join(' / ')} 条 —— 产出加成与周天星炼 / 道域共鸣 / 天赋体质同池，` +
      `道韵 / 仙德 / 仙宝碎片各轴合计封顶 +${pctRate(zhouTianOutCap)}。`,
  ])
}

export default Screen({
  name: 'dadao',
  state: st,
  title: '鸿蒙悟道',
  notice: () => 'daDao',
  bareUnder: [TOAST],
  // The page and the last result belong to one visit; without this a new visit would open on the
  // old page with an old success below it.
  enter: () => Object.assign(st, { page: 0, result: '' }),
  refresh: daDao.state, // repaired before the entry writes it
  entered: store,
  blocks(save) {
    // Read once for each drawing, so the progress, the methods and the prices agree with one
    // another. A player below the realm gets a greyed card in their place, but still sees the
    // rules.
    const dao = daDao.info(save)
    return [
      dao.open
        ? [
            progress(dao),
            balance(`道韵 ${dao.daoYun}`, `今日入定 ${dao.dingMax - dao.dingLeft} / ${dao.dingMax}`),
            methods(save, dao),
            collection(save, dao),
          ]
        : card({ greyed: true }, empty('需入金仙境后方可于鸿蒙悟道')),
      resultPanel(st.result),
      rules(dao),
    ]
  },
})
