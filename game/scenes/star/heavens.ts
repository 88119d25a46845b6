// The cave's second tab, 三十三天: the small world's level, its output and its posts. Before that, its founding.
import type { Save } from '../../core/save'
import * as world from '../../core/xiaoShiJie'
import { spName } from '../../core/zhutian'
import * as shenqi from '../../overlay/shenqi'
import {
  across,
  ask,
  type Block,
  type Blocks,
  bar,
  button,
  card,
  divider,
  GREYED,
  heading,
  INK,
  ink,
  list,
  note,
  PLAIN,
  refused,
  row,
  SIZE,
  stack,
  TITLE,
  text,
} from '../../screen'
import { dongTianStage, STAGE_XSJ } from '../../ui/colors'
import { get } from '../../ui/runtime'
import { work } from './work'

/**
 * The names shift here: the stage's color becomes the fill of a button, and its textColor the
 * colour of the writing. Both are taken once, when the module loads, from a stage that does not
 * depend on the save.
 */
const { color: fill, textColor: color } = dongTianStage(STAGE_XSJ)
/** Of a button or a tab: the colours of the heavens' header. */
export const HEAVENLY = { fill, color }

const REFUSED_MS = 2400

const RULES =
  '三十三天由「造化洞天」化界而来：任职执事提升繁荣度、加快世界成长，并给产出加成。' +
  '已解锁岗位无人值守亦有基础效果，任职后效果更高、丹材另受洞天建筑加成；每日首次进入结算 1 天繁荣度与积存，洞天收获亦得少量繁荣度，作物境界越高所得越多，持仙职「造化」时以上所得一并翻倍。' +
  '成仙弟子（出自「诸天传道」）与化形灵宠（出自「灵宠培养」）可任职；'

function onHuaJie(save: Save, onFounded: () => void): void {
  // The conditions are tested before the question, so the player is not asked to agree to a price
  // for something that would then be refused. founding reads ok from the same call for its label
  // and its grey.
  if (refused([world.canStart(save)], REFUSED_MS)) return
  ask({
    title: '化界 · 三十三天',
    content: `消耗 ${world.COST_XIAN} 仙缘，将造化洞天化为三十三天（一次性、不返还）。`,
    okText: '化界',
    // The callback travels with the action instead of being called on the tap, so the change to
    // the heavens' tab waits for the founding to be done.
    onOk: () => work(world.start, 2600, REFUSED_MS, onFounded),
  })
}

export function founding(save: Save, onFounded: () => void): Block {
  const { ok } = world.canStart(save)
  const label = ok ? `化界·三十三天（${world.COST_XIAN} 仙缘）` : '三十三天（未达化界条件）'
  return stack([
    button(label, () => onHuaJie(save, onFounded), { ...HEAVENLY, greyed: !ok }),
    note(
      '化界需真仙境且造化洞天（五座满级）；开辟后可聘成仙弟子（出自「诸天传道」）任职，世界等级随时间成长。',
    ),
  ])
}

function aboutMember({ genName, jj, isPet, sp = -1, eff, post }: world.StaffRow): string {
  // A pet is named as such and its sp is not looked at. For a disciple a missing sp becomes -1,
  // and an empty name from spName reads as 未觉醒.
  const body = isPet ? '化形灵宠' : `体质 ${spName(sp) || '未觉醒'}`
  // post is an index into POSTS, with a negative number for a member who has none. The test must
  // come first, or the lookup would yield undefined and reading its name would throw.
  const where = post < 0 ? '闲置' : `现任 ${world.POSTS[post].name}`
  return `资质 ${genName} · ${jj} · ${body} · 执事效率 ${eff.toFixed(2)} · ${where}`
}

function askPost(save: Save, { i, name }: world.PostRow): void {
  const members = world.candidateRows(save)
  // Without this an empty choice would open; the refusal tells instead which kinds of members can
  // serve.
  if (refused([members.length === 0 && '尚无可任职的成仙弟子或化形灵宠'], 2600)) return
  shenqi.openPick(get()!, {
    title: '三十三天 · 任命',
    subtitle: name,
    options: members.map(member => ({ code: member.id, name: member.name, effect: aboutMember(member) })),
    lines: ['选择一名成仙弟子或化形灵宠出任该岗位；原岗位将自动解除。'],
    onPick: id => work(() => world.post(save, i, id), 2600, REFUSED_MS),
  })
}

const doUnpost = (id: string) => work(save => world.unpost(save, id), 2200, REFUSED_MS)

function askUnpost({ name, staff }: world.PostRow): void {
  const title = '撤回任职'
  // A single holder is named in a plain question. With several the player has to say which one,
  // and the pick itself carries out the withdrawal, with no further question asked here.
  if (staff.length === 1) {
    const [holder] = staff
    const content = `撤回 ${holder.name} 的「${name}」任职？`
    ask({ title, content, okText: '撤回', onOk: () => doUnpost(holder.id) })
    return
  }
  shenqi.openPick(get()!, {
    title,
    subtitle: name,
    options: staff.map(({ id, name, eff }) => ({
      code: id,
      name,
      effect: `执事效率 ${eff.toFixed(2)} · 点击撤回`,
    })),
    lines: ['选择要撤回任职的执事。'],
    onPick: doUnpost,
  })
}

function levelCard({ lv, lvMax, exp, expNeed, expMul, bonus, ...inf }: world.WorldInfo): Block {
  // At the top level the bar is set to full and the right side drops its figures, so exp and
  // expNeed are not used any more. Below it 30 of 120 fills a quarter.
  const grown = lv >= lvMax
  // Turns a ratio into a percentage with at most one decimal: 0.1234 × 1000 is 123.4, rounded to
  // 123, and divided by 10 gives 12.3%.
  const gain = (ratio: number, full: boolean) => `+${Math.round(ratio * 1000) / 10}%${full ? '（满）' : ''}`
  // Entries whose condition fails are false and are filtered out before the join, so no stray
  // separators are left between the others.
  const services = [
    `播种 +${bonus.sow} 次/日`,
    bonus.mat > 0 && `丹材 ×${bonus.mat} · 升境概率 ×${bonus.matMul}`,
    expMul > 1 && `造化成长 ×${expMul}`,
  ]
  const right = grown ? '已至满级' : `繁荣度 ${exp}/${expNeed}`
  return card({ title: `世界等级 Lv${lv}`, color: INK.gold, right }, [
    bar(grown ? 1 : exp / expNeed),
    row(`在职执事 ${inf.staff} / ${inf.cap}`, `积存 ${inf.days} 天（上限 ${inf.accrueCap}）`),
    divider,
    text(
      `加成合计 道韵 ${gain(bonus.dao, bonus.daoFull)} · 仙德 ${gain(bonus.de, bonus.deFull)} · 碎片 ${gain(bonus.frag, bonus.fragFull)}`,
      { size: SIZE.note, color: INK.amber, fit: true },
    ),
    note(services.filter(Boolean).join(' · ')),
  ])
}

function outputCard({ preview, claimLeft, days }: world.WorldInfo): Block {
  // Claiming needs both a claim left today and at least one stored day.
  const ready = claimLeft > 0 && days > 0
  // When it is not ready, the claim decides the wording: with none left it says claimed today,
  // even with 5 days stored; with one left and 0 days it says that nothing is stored.
  const label = ready ? '领取' : claimLeft > 0 ? '暂无积存' : '今日已领'
  return card({ chosen: ready }, [
    text([ink(`道韵 +${preview.dao}`, INK.gold), ` · ${preview.deWord} +${preview.de}`], TITLE),
    note(`仙宝碎片 +${preview.frag} · 材料 ×${preview.mat}`),
    button(label, () => work(world.claim, 2800, REFUSED_MS), { fill: INK.good, greyed: !ready }),
  ])
}

function holders({ unlocked, lv, staff }: world.PostRow): string {
  // The lock is tested before the staff, since the invitation to tap and appoint makes sense only
  // for an open post.
  if (!unlocked) return `需世界 Lv${lv} 解锁`
  return staff.length > 0 ? `任职：${staff.map(({ name }) => name).join('、')}` : '无人值守（点击任命）'
}

function postCard(save: Save, post: world.PostRow): Block {
  const { name, core, unlocked, effect, staff, cap } = post
  const greyed = !unlocked
  // full steers both the label and the deed. At the cap the button opens the withdrawal, so
  // replacing someone takes two steps: withdraw, then appoint. With one holder and a cap of 2 it
  // still appoints.
  const full = staff.length >= cap
  const words = [
    text(name, { ...TITLE, color: greyed ? GREYED.color : core ? INK.gold : INK.text }),
    text(effect, { size: SIZE.note, color: greyed ? GREYED.color : INK.text }),
    note(`执事 ${staff.length}/${cap} · ${holders(post)}`, staff.length > 0 ? { color: INK.good } : {}),
  ]
  // The red and plain look is spread in only when the post is full; otherwise false is spread,
  // which adds nothing.
  const action = button(
    greyed ? '未解锁' : full ? '撤换' : '任命',
    () => (full ? askUnpost(post) : askPost(save, post)),
    { ...(full && { ...PLAIN, color: INK.bad }), small: true, greyed },
  )
  return card({ greyed }, across([], stack(words, 2), action))
}

export function heavensTab(save: Save): Blocks {
  // The level, the output and the posts come from this one reading, so what the cards show belongs
  // to the same moment.
  const inf = world.info(save)
  return [
    levelCard(inf),
    heading('世界产出', '每日可领 1 次'),
    outputCard(inf),
    heading('世界执事', '成仙弟子 / 化形灵宠可任职'),
    list(inf.posts.map(post => postCard(save, post))),
    note(
      `${RULES}世界 Lv${world.POST2_LV} 起核心岗、Lv${world.POST2_ANY_LV} 起全部岗位可容纳 2 人，Lv${world.POST3_LV} 起全部岗位增至 3 人。`,
    ),
  ]
}
