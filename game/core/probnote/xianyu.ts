// 仙域探索: the weights of every node, what the destinations pay, the five layers and the heavenly timings.
import {
  gongChiPer,
  quanbing,
  xianYuPickCount,
  xianYuSealNeed,
  xianYuYouliBase,
  xianYuYouliMax,
} from '../config'
import { TIAN_SHI } from '../tianShi'
import * as X from '../xianYu'
import { type Notice, pct, pctRate, type Section, table } from './parts'

/**
 * Layers are counted from 0 in the code and from 1 on the page.
 */
const layerLabel = (i: number) => `${i + 1}·${X.LAYER_NAME[i]}`

/**
 * The first node decides the columns: a destination must be a key of its `w`, if only with weight
 * 0, to be listed for the layer. The order comes from OUT_ALL, and a later node that lacks the key
 * counts as 0.
 */
function weights({ nodes }: X.Layer, i: number): Section {
  const offered = X.OUT_ALL.filter(out => out in nodes[0].w)
  return table(
    `${layerLabel(i)} · 去向权重`,
    ['节点', ...offered.map(out => X.OUT_NAME[out])],
    nodes.map(({ name, w }) => [name, ...offered.map(out => pct(w[out] ?? 0))]),
  )
}

/**
 * Amounts are those of layer 1; the notes give the factor for the layers above. BEI_BUFF is a
 * fraction, so it is multiplied by 100 before pct: 0.1 would go in as 10.
 */
function payouts(): Section {
  const rows = [
    ['遇仙', `道韵+${X.YU_DAOYUN}`, `仙德+${X.YU_DE}`, `${pctRate(X.YU_DUEL_CHANCE)} 斗法`],
    ['洞府', `碎片+${X.DONG_FRAG}`, '机缘·材料', '—'],
    ['劫余', `道韵+${X.JIE_DAOYUN}`, `道龄−${X.JIE_DAO_LIN}`, `${pctRate(X.JIE_SHADOW_CHANCE)} 残影`],
    ['仙碑', `道韵+${pct(X.BEI_BUFF * 100)}`, `可叠 ${X.BEI_MAX} 次`, '—'],
    ['仙脉', `道韵+${X.MAI_DAOYUN}`, `碎片+${X.MAI_FRAG}`, `仙职 ${X.MAI_LV}+`],
  ]
  return table('事件产出（层 1 基准）', ['去向', '主产出', '副产出', '概率'], rows)
}

/**
 * The Record type makes the compiler ask for a phrase as soon as X.Mechanic gains a member. The
 * rows follow X.LAYERS, so two layers with the same mechanic would share one phrase.
 */
function mechanics(): Section {
  const words: Record<X.Mechanic, string> = {
    '': '4 选 3',
    shi: '5 选 3 · 仙市',
    threat: `天劫 ${X.JIE_THREAT_NODES.join('/')}`,
    mirror: `镜像 ×${X.MIRROR_FOE_MUL}`,
    trial: `战${X.TRIAL_FOE_NAME}`,
  }
  const rows = X.LAYERS.map(({ mechanic }, i) => [layerLabel(i), words[mechanic]])
  return table('各层天机制', ['层天', '机制'], rows)
}

/**
 * Each deal is a pair of cost and gain, in that order, because it is spread into the second and
 * third columns. SHI_PICKS sets the order of the rows.
 */
function fair(): Section {
  const deals: Record<X.FairPick, string[]> = {
    daoyun: [`仙德 −${X.SHI_DE_COST}`, `道韵 +${X.SHI_DAOYUN}`],
    mat: [`碎片 −${X.SHI_FRAG_COST}`, '天品装备/丹材'],
    bei: [`仙德 −${X.SHI_BEI_DE}`, '仙碑 +1'],
  }
  const rows = X.SHI_PICKS.map(pick => [X.SHI_PICK_NAME[pick], ...deals[pick]])
  return table('仙市三选一（层 2）', ['选项', '消耗', '获得'], rows)
}

/**
 * The seals needed grow by a fixed step: with a need of 10 and a step of 5, the third layer (i =
 * 2) asks for 10 + 2 × 5 = 20. layerDjjOf counts layers from 1, hence i + 1.
 */
function gates(): Section {
  const rows = X.LAYERS.map((_, i) => [
    layerLabel(i),
    `${xianYuSealNeed + i * X.SEAL_STEP} 枚`,
    `第 ${X.layerDjjOf(i + 1)} 境`,
  ])
  return table('通层仙印与层解锁', ['层天', '需仙印', '需境界'], rows)
}

/**
 * The weights are shown as percentages without normalising, so those in TIAN_SHI have to add up to
 * 100.
 */
function timings(): Section {
  const rows = TIAN_SHI.map(({ name, w, desc }) => [name, pct(w), desc])
  return table('天时权重', ['天时', '权重', '效果'], rows)
}

/**
 * Numbers come from the constants, but the sentences name layers 3, 4 and 5 outright, so
 * reordering X.LAYERS means rewriting them. The multiplier of layer N is the step to the power N −
 * 1: a step of 2 over five layers would end at 2 ** 4 = 16. The bonus for the full set of powers
 * is a plain sum, gongChiPer times their number, not compounded.
 */
function notes(): string[] {
  const layers = X.LAYERS.length
  return [
    `游历：每日基础 ${xianYuYouliBase} 次；天时「仙门开日」+1（仙职 ≥7 级「天时效果 +100%」时 +2），仙职 8 级再 +1，当前封顶 ${xianYuYouliMax} 次；每次按上表权重，于当前节点不放回地抽出本层 ${xianYuPickCount} 个去向，点选即结算并前进`,
    `层天：共 ${layers} 层（层 N 对应第 10+(N−1) 大境界）；上一层「通层」且境界达标方可进入下一层（线性推进、机制各异）`,
    `仙印：遇仙有 ${pctRate(X.YU_DUEL_CHANCE)} 附加斗法，劫余有 ${pctRate(X.JIE_SHADOW_CHANCE)} 附加残影之战，胜则各 +1；升仙道台超境论道胜 +1；真仙境战胜荒天帝 +1（金仙境起不再给）；其余去向与战败不给仙印；持神器「盘古斧」时附加之战必启且必胜；集满即可于天门通层（层 5 另须通过终局试炼）；换层后重新计数，巡游中不再累计`,
    `层倍率：各层正产出 ×${X.LAYER_MUL_STEP}^(层−1)（层 1 ×1 … 层 ${layers} ×${X.LAYER_MUL_STEP ** (layers - 1)}）；道龄代价不乘倍率`,
    `层 3「天劫」：节点 ${X.JIE_THREAT_NODES.join(' / ')} 结算后强制追加（道龄 −${X.JIE_THREAT_COST} → 道韵 +${X.JIE_THREAT_DAOYUN}，不占劫余限次、不给仙印）`,
    `层 4「镜像」：附加斗法对手 = 自身镜像 ×${X.MIRROR_FOE_MUL}（复制灵根 / 异灵根 / 意境加值）；胜则本次产出 ×${X.MIRROR_WIN_MUL}`,
    `层 5「终局试炼」：仙印满后于「天门」战${X.TRIAL_FOE_NAME}（战力 ×${X.TRIAL_FOE_MUL}）；胜 = 通层 + 大额奖励，败 = 回起点（仙印保留）`,
    '通层后回到起点进入巡游：仙印不再累计（斗法胜改赠等量仙德 / 道韵）；每走完一圈结算巡天奖励；劫余道龄代价翻倍',
    `天时：仙界每日一种，每个自然日重新抽取（权重见上表）；「劫云日」另使当日镇压劫余 +1 次（不属仙域探索，故未列入效果栏）。仙碑：每叠一次，各道韵产出渠道 +${pct(X.BEI_BUFF * 100)} × 层倍率（仙域各去向、三界四洲的地府事件、升仙道台论道、仙府产出与溢出经验）；每层至多 ${X.BEI_MAX} 次，换层保留 ${X.BEI_KEEP} 次`,
    `劫余为风险-收益去向，每日限 ${X.JIE_DAILY_MAX} 次，超出不可选，以免顶掉境界突破所需的道龄门槛`,
    `仙脉为仙职 ≥${X.MAI_LV} 级解锁的第 4 去向（每次选择恒额外出现、不参与权重抽取），每日限 ${X.MAI_DAILY_MAX} 次，超出不可选`,
    '仙职圆满（最高一级，须大罗境）后，上表及巡天、试炼所得仙德不再累计，一律折为道韵；折算只计仙德一侧的加成（含三十三天执事的仙德加成，不含道韵一侧的执事、仙碑与天时加成）；「洪荒仙庭」页同此规则',
    `天人共敕：每承继一项权柄道果，一切仙德所得 +${gongChiPer}%，四项俱全 +${gongChiPer * quanbing.length}%；只认道果承继（本世再受同名柄不计，与档位无关）；仙职圆满后折得的道韵同享此加成`,
    '神品丹药「太一炼宝丹」（三周目起，出自炼丹与寻宝）服用可得仙宝碎片；每日限服次数与升仙丹相同、各自计数，神器「八卦炉」对其无效',
  ]
}

/**
 * The layers come first, one weight table each; map supplies the index that `weights` needs for
 * its label.
 */
export function buildXianyu(): Notice {
  return {
    title: '仙域探索概率公示',
    sections: [...X.LAYERS.map(weights), payouts(), mechanics(), fair(), gates(), timings()],
    notes: notes(),
  }
}
