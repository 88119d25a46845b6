// 论剑斗法, in the immortal world 升仙道台: the duel arena. Three candidates, and what the last duel has shown of its foe.
import { getJingJie } from '../core/config'
import { challenge, type Duel, roll, type Standing, standing } from '../core/duel'
import { fmtZl } from '../core/items'
import type { DuelFoe } from '../core/npc'
import { wholePercent } from '../core/numbers'
import type { Save } from '../core/save'
import { isXian } from '../core/unit'
import { totalZhanLi } from '../core/xiuwei'
import { type DuTi, XIAN_DU_TI } from '../core/yijing'
import {
  across,
  act,
  type Block,
  type Blocks,
  button,
  buttons,
  card,
  cells,
  GAP,
  GOLD,
  GROUND,
  INK,
  ink,
  list,
  NOTE,
  note,
  PLAIN,
  row,
  Screen,
  SIZE,
  scrollToTop,
  stack,
  TITLE,
  TOAST,
  text,
} from '../screen'
import { THEME } from '../ui/colors'
import { eventCard } from './shared/discipleCard'
import { rootColor, withEmblem } from './shared/emblem'

/** The foes of the top band, by their flag. */
const SPECIAL_FOES = [
  { flag: 'over2', mark: '（超境）', hint: '超境·论道（奖励×3，胜得仙宝碎片）' },
  { flag: 'sub', mark: '（强敌）', hint: '强敌·论道（奖励×2）' },
  { flag: 'over', mark: '（越境）', hint: '越境挑战（奖励×2）' },
] as const

/**
 * standing stays undefined until the first refresh, and the page has no blocks before that. foes
 * is replaced both by a refresh and by the reroll button.
 */
const st = {
  /** As the last refresh found it. */
  standing: undefined as Standing | undefined,
  myZl: '',
  /** The chosen dao topic; it outlives the visit. */
  duTi: 0,
  foes: [] as DuelFoe[],
  /** The last duel of this visit, with the mark of a special foe. */
  last: null as (Duel & { mark: string }) | null,
}

/**
 * The first match in the order of SPECIAL_FOES wins: a foe flagged both over2 and over counts as
 * over2.
 */
const specialOf = (foe: DuelFoe) => SPECIAL_FOES.find(({ flag }) => foe[flag])

function duelWith(candidate: DuelFoe): void {
  // st.duTi is an index into XIAN_DU_TI, read when the rule runs and not when the card was drawn.
  act(save => challenge(save, candidate, st.duTi), {
    // The mark comes from the candidate and is kept with a copy of the duel, because a refresh
    // replaces the foes and resultCard receives no candidate to look it up from.
    onDone: duel => (st.last = { ...duel, mark: specialOf(candidate)?.mark ?? '' }),
    refresh: 'done',
    // A refusal shows for 2200 ms, a duel with fired set for 3200, another duel for 2500.
    ms: result => (!result.ok ? 2200 : result.fired ? 3200 : 2500),
  })
}

function rankCard({ duanText, star, wins, losses, left, dailyMax }: Standing): Block {
  const record = `${star}星\u3000胜${wins} 负${losses}\u3000今日剩余 ${left}/${dailyMax}`
  return card({ fill: GROUND.night, border: GROUND.night, pad: 26, gap: GAP.tight }, [
    text(duanText, { size: 48, bold: true, color: THEME.goldLight, align: 'center', fit: true }),
    text(record, { size: 24, color: THEME.border, align: 'center', fit: true }),
  ])
}

function advice({ xian, over2On }: Standing): string {
  if (!xian) return '匹配同境界对手三选一，段位越高对手越强'
  return over2On
    ? '大道之后第 2 位现「强敌」（奖励×2）、第 3 位现「超境论道」（奖励×3，胜得仙印与仙宝碎片）；道题越险、收获越丰'
    : '仙界同境论道三选一，道题越险、收获越丰；大道之后现强敌与超境'
}

function effectOf({ foeHp, foeZl, meAtk }: DuTi): string {
  // A factor that is missing or 0 is left out. With foeHp 1.2, no foeZl and meAtk 0.1 the result
  // is 对手血量×1.2、我攻+10%; with none of the three it is 常规印证.
  const onFoe = [foeHp && `血量×${foeHp}`, foeZl && `战力×${foeZl}`].filter(Boolean).join('、')
  const effects = [onFoe && `对手${onFoe}`, meAtk && `我攻+${wholePercent(meAtk)}%`]
  return effects.filter(Boolean).join('、') || '常规印证'
}

function topics(): Block {
  const chosen = XIAN_DU_TI[st.duTi]
  // The position is stored, not the topic itself, and the same position goes to challenge.
  const topic = ({ name, mul }: DuTi, at: number) =>
    button(name, () => (st.duTi = at), { ...(at === st.duTi ? GOLD : PLAIN), sub: `奖励×${mul}`, height: 88 })
  return stack([
    buttons(XIAN_DU_TI.map(topic)),
    note(`已选道题：${chosen.name}（${effectOf(chosen)}，奖励×${chosen.mul}）`),
  ])
}

function candidateCard(foe: DuelFoe): Block {
  const special = specialOf(foe)
  const name = [
    ink(foe.name, INK.text, true),
    { text: `\u3000${getJingJie(foe.acLev)}·${foe.wxName}`, ...NOTE },
  ]
  const facts = [
    row(text(name, { size: SIZE.title, fit: true }), text(fmtZl(foe.zhanLi), { ...TITLE, color: INK.gold })),
    note(special ? ink(special.hint, INK.bad) : '点击挑战'),
  ]
  return card({ onTap: () => duelWith(foe) }, withEmblem(foe.wxName, facts))
}

function resultCard({ win, mark, foe }: Duel & { mark: string }): Block {
  const verdict = `${win ? '胜' : '负'}${mark}\u3000${foe.name}（${foe.jj} · 战力 ${foe.zl}）`
  const part = (title: string, body: Blocks) => stack([note(title), body], GAP.tight)
  const roots = foe.lingGen.map(({ wx, val }) => ({ label: `${wx} ${val}`, color: rootColor(wx) }))
  const body = foe.lianTi.map(({ name, active }) => ({ label: name, color: active ? INK.purple : INK.weak }))
  const intents = foe.yiJing.map(({ no, name, lg, color }) =>
    across(note(`${no}号位`), text(name, { size: 24, color, fit: true }), text(lg, { size: 24 })),
  )
  return card({}, [
    text(verdict, { ...TITLE, color: win ? INK.good : INK.bad, fit: true }),
    part('对手灵根', cells(roots, { height: 52 })),
    part('对手炼体', cells(body, { height: 52 })),
    part('对手意境', intents),
  ])
}

/**
 * own is st.standing with undefined already ruled out by the caller, which spares the parts below
 * a test. The topics appear in the immortal world alone.
 */
function page(save: Save, own: Standing): Blocks {
  return [
    rankCard(own),
    note([ink(`自身战力 ${st.myZl}`, INK.text, true), `\u3000${advice(own)}`]),
    own.xian && topics(),
    list(st.foes.map(candidateCard)),
    button('换一批', () => (st.foes = roll(save)), { ...GOLD, greyed: own.left === 0 }),
    st.last && resultCard(st.last),
    eventCard(save, 'duel'),
  ]
}

export default Screen({
  name: 'pvp',
  state: st,
  title: save => (isXian(save) ? '升仙道台' : '论剑斗法'),
  bareUnder: [TOAST],
  // Clears the last duel on arrival, while the chosen topic stays from visit to visit.
  enter: () => (st.last = null),
  refresh(save) {
    // Taken first, since the test for the immortal world below reads it.
    st.standing = standing(save)
    st.myZl = fmtZl(totalZhanLi(save))
    // The topics are not shown in the mortal world, yet duelWith passes duTi along there too. The
    // reset keeps an earlier choice from going along unseen.
    if (!st.standing.xian) st.duTi = 0
    // New candidates are drawn at each refresh, including the one that duelWith asks for once a
    // duel is done.
    st.foes = roll(save)
    scrollToTop()
  },
  blocks: save => st.standing && page(save, st.standing),
})
