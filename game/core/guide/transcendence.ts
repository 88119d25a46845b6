// 超脱: the end game, and what later lives bring.
import * as cfg from '../config'
import { range } from '../numbers'
import type { Save } from '../save'
import { type FruitItem, ITEMS, karmaOfTier } from '../transcend'
import { num } from '../unit'
import { AXES } from '../zhenYi'
import { head, inTurn, newcomer, percent, realm } from './wording'

/**
 * The sample saves of `byCycle` all stand at this realm, so limits that depend on the realm as
 * well as the life are quoted for its end.
 */
const LAST = cfg.transcendDjj

/** A value in the first lives. */
const byCycle = (read: (save: Save) => unknown) => inTurn(range(3, 1).map(n => read(newcomer(LAST, n))))

/** What each realm allows, life by life from the first that has the feature; the last count holds from then on. */
function perRealm(counts: readonly number[], firstCycle: number, verb: string): string {
  // Lives and counts pair up by position: three counts starting at life 2 read 第 2 / 3 / 4 世 with
  // one count for each.
  return `第 ${inTurn(range(counts.length, firstCycle))} 世，每个大境界各可${verb} ${inTurn(counts)} 次，此后不再增加`
}

function tiers(first: number, last: number): string {
  // Both bounds are inclusive and tiers count from 1, while the thresholds are stored from 0.
  // Tiers 6 to 10 thus make a range of five that reads indexes 5 to 9.
  const each = range(last - first + 1, first).map(
    tier => `≥${cfg.transcendTiers[tier - 1]}% 得 ${karmaOfTier(tier)}`,
  )
  return `第 ${first} 至 ${last} 档：${each.join('，')}。`
}

/**
 * Costs come from the item, but the gains of most groups come from the config's own rows, so both
 * must list the tiers in the same order.
 */
function fruit(save: Save, { name, group, costs, notes }: FruitItem): string {
  const each = (read: (fruit: cfg.Fruit) => unknown) =>
    inTurn(cfg.transcendFruits.filter(tier => tier.group === group).map(read))
  // All the texts are built on each call and one is picked, so `each` also runs over rows of other
  // groups. The default of 0 keeps `percent` from turning an absent field into NaN.
  const summaries: Partial<Record<string, string>> = {
    daoBody: `一档携一种体质入新世，开局即满 ${cfg.xianTiLvMax} 重；二档继承元始道体与天品、仙品的本源；三档继承全部已斩本源`,
    lingTian: `新世继承主灵根的 ${each(({ ling = 0 }) => percent(ling))}`,
    petBorn: `新世继承所选一只灵宠等级的 ${each(({ pet = 0 }) => percent(pet))}`,
    xbBorn: `提前开启 ${each(({ t }) => t)} 个仙宝槽，并可带走同样多的仙宝`,
    tianYuan: `新世开局得 ${each(({ jy }) => num(save, jy))} 机缘`,
    tianRen: `新世开局道龄 ${each(({ dao }) => dao)} 年`,
  }
  // A group without a summary falls back to its notes, so a new fruit shows up without any change
  // here. A summary's key must equal the group exactly.
  return `${name}：各档需 ${inTurn(costs)} 因果。${summaries[group] ?? tierByTier(notes)}。`
}

/**
 * There are numerals for three tiers, so an item may carry at most three notes. The last note gets
 * no full stop, because the callers add it.
 */
const tierByTier = (notes: string[]) => notes.map((note, i) => `${'一二三'[i]}档，${note}`).join('。')

/**
 * The first cost is left out because the heading above these lines already gives it: costs of 5,
 * 10 and 20 would show 10 / 20 here.
 */
const authority = ({ name, costs, notes }: FruitItem) =>
  `${name}：升档需 ${inTurn(costs.slice(1))} 因果。${tierByTier(notes)}。`

export function transcendence(save: Save): string[] {
  // Filtered once and used for both the heading and the lines below it, so the first costs in the
  // heading follow the order of the authorities. Items of kind `group` are listed separately as
  // fruits.
  const authorities = ITEMS.filter(({ kind }) => kind === 'quan')
  // Splits the tiers over two lines: ten give 1 to 5 and 6 to 10. The number must stay even, or
  // the bounds would be fractions; the heading's 十档 is fixed text.
  const half = cfg.transcendTiers.length / 2
  return [
    head('做减求空'),
    `何为超脱：${realm(LAST)}并非尽头。舍去此世的一切，携道果重入轮回，便是新的一个周目。`,
    `入口：一周目须至${realm(LAST)}才开启；二周目起随时可以进入、兑取道果，但引劫、退换与再次超脱仍须${realm(LAST)}。`,
    `超脱之劫：每日可引动 ${cfg.transcendDayMax} 次，不论胜负，只看打出多少伤害，没有任何损失。`,
    '先后次序：先引劫得因果，再兑取道果，选好随身之物，最后才正式超脱。',
    head('天地因果十档'),
    '当世标尺：档位取决于伤害占标尺的比例。世数越高、承继的「九转」档位越高，标尺越厚。',
    tiers(1, half),
    tiers(half + 1, 2 * half),
    '只补差额：一世之内只认最好的成绩，打出更高的档位时补发差额，重复同一档不会再得。',
    `功德化因果：引劫时，每点教化功德另折 ${cfg.transcendMeritRate} 因果，同样只补差额；一周目至多 ${cfg.transcendMeritCapOf(newcomer(LAST))}。`,
    '如何升档：打开「战斗加成总览」，看哪一项还没到顶；主灵根、攻击加成与战力都能提高伤害。',
    head('超脱道果（跨世永久）'),
    '兑取：道果须逐档取得，有几样的第一档不耗因果，切莫漏下。二周目起，每持有一档，「大道青睐」便多悟一条大道。每周目可全部退换一次，因果如数返还。',
    ...ITEMS.filter(({ kind }) => kind === 'group').map(item => fruit(save, item)),
    head(`权柄各档（承继 ${inTurn(authorities.map(({ costs }) => costs[0]))}）`),
    '承继：以因果承继的权柄世世生效，不必再等仙职。本世仙职再受同名权柄，效果暂高一档，但不超过最高档。',
    ...authorities.map(authority),
    `天人共敕：每承继一柄，仙德与宗门、仙府的事务经验 +${cfg.gongChiPer}%。`,
    head('周目加值（随世数递增）'),
    `灵根上限：每多一世，重塑五行的上限与异灵根、仙灵根的数值都 +${cfg.lingCapPerCycle}。`,
    `攻击与血量：加成池的上限，前三世依次为 ${byCycle(life => percent(cfg.combatAtkCap * cfg.cycleCapMul(life)))}，此后照此递增。`,
    `寻宝次数：每日的上限，前三世依次为 ${byCycle(cfg.xunBaoDayCapOf)} 次，此后照此递增。`,
    `教化功德：计入的上限每世 +${cfg.meritPtsStep} 点，自 ${cfg.meritPtsBase} 点起，至 ${cfg.meritPtsMax} 点为止。`,
    `天赋体质：前三世每日可蜕变 ${byCycle(cfg.xianTiEvoDayMaxOf)} 次、自斩 ${byCycle(cfg.xianTiCutDayMaxOf)} 次，各以 ${cfg.xianTiDayMaxCap} 次为限。`,
    `灵宠神通：第 ${cfg.tongGateCycle} 世起，灵宠可用${cfg.qualityNames[cfg.tongQd]}品之物觉醒神通，共 ${cfg.tongMax} 阶，各助一门营生。`,
    head('神炼（玄功九转 · 神兵百炼）'),
    `开启：第 ${cfg.shenLianGateCycle} 世起，且须掌「气运」权柄。玄功九转在道体页，神兵百炼在本命法宝页。`,
    '所耗：每次焚去一件神品，炼得越深，所需的境界越高。玄功九转用装备或器材，神兵百炼还可用丹药与丹材。',
    `所得：每炼一次，道体或本命法宝的基础战力 +${percent(cfg.shenLianPer)}。`,
    `次数：${perRealm(cfg.shenLianPerRealm, cfg.shenLianGateCycle, '炼')}；两门分开计数，错过的可以补炼。`,
    head('真意（灵根感悟 · 第二页签）'),
    `开启：第 ${cfg.zhenYiGateCycle} 世起，且须掌「气运」权柄。每次焚去一份神品丹药或丹材，必定成功。`,
    `次数：${perRealm(cfg.zhenYiTotalPerRealm, cfg.zhenYiGateCycle, '悟')}；${realm(cfg.zhenYiDaoZuDjj)}只有一次。`,
    `${cfg.zhenYiBoostName}：最初的感悟化为天眷，此后以丹药重塑灵根，可数次取其最大。`,
    `九轴真意：其后的感悟逐一点亮${AXES.map(({ label }) => label.replace('灵根', '')).join('、')}，对应的灵根越高，加成越大；${realm(cfg.zhenYiLateDjj)}起，九轴俱亮便可同升。`,
    `${cfg.zhenYiMaxName}：${realm(cfg.zhenYiDaoZuDjj)}的最后一悟，使${cfg.zhenYiMaxDesc}。`,
    head('正式超脱'),
    '随身之物：持有「道体天成」一档或「灵宠伴生」时，须先选定体质与灵宠；仙宝每一世都要重新勾选，不选便带不走。',
    '化去的：境界、装备、物品、机缘、宗门与弟子尽数归零，连道号也恢复如初。须确认三次，一去不回。',
    '留下的：未用完的天地因果、已得的道果，以及一卷可供翻阅的前尘。',
    '有别于转世：「设置」中的转世重修只是从头再来，不增加周目，也不会得到道果的开局之赐。',
  ]
}
