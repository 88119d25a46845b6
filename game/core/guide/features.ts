// 玩法简述: every feature in a line: when it opens, what it is for, and how often a day.
import { SHOP1_DAILY, SHOP2_COUNT } from '../../pkgPlay/core/market'
import { CHONGSU_COST } from '../../pkgPlay/core/spirit'
import * as farm from '../../pkgWorld/core/farm'
import * as body from '../body'
import * as boss from '../boss'
import * as cfg from '../config'
import { DAO_WEN_DJJ, MAX_CHONG } from '../destiny'
import { WUDAO_DAILY } from '../economy'
import * as jinXing from '../jinXing'
import * as lingqi from '../lingqi'
import { LEGACY_JIBIE, XIAN_LAYER_COST } from '../npc'
import { range } from '../numbers'
import { BAND_LEVELS, JU_LING_PCT_PER_TIER, LC_NAMES } from '../pet'
import * as petXing from '../petXing'
import type { Save } from '../save'
import * as shengMing from '../shengMing'
import { PICK_LV, TIAN_SHI } from '../tianShi'
import { XIAN_DJJ } from '../unit'
import { needLvOf } from '../xianBao'
import { LAYER_MUL_STEP, LAYER_NAME } from '../xianYu'
import * as xiaoShiJie from '../xiaoShiJie'
import * as xingKong from '../xingKong'
import { CULTIVATE_DAILY } from '../xiuwei'
import * as yijing from '../yijing'
import * as zhutian from '../zhutian'
import * as zongMen from '../zongMen'
import { fortune, head, inTurn, newcomer, percent, realm } from './wording'

/** Most features wait only for the first breakthrough. */
const FIRST = 1

/**
 * The opening phrase shared by the lines whose feature starts at a known realm. The realm's name
 * is looked up by index with no bounds check, so an index outside the table would put the word
 * undefined into the text. Sentences that go on with something other than 开启 call `realm`
 * directly.
 */
const from = (djj: number) => `${realm(djj)}开启`

/**
 * Takes the save only for its two prices, `CHONGSU_COST` and `yijing.GANWU_COST`, which `fortune`
 * formats for this player. The other inserted values come straight from the rule modules, so a
 * changed rule changes the text with it. Figures written out in the prose, such as 七成 or the 1%
 * per pet level, have no such link and must be edited by hand.
 */
const training = (save: Save) => [
  `储物戒：${from(FIRST)}。装备、丹药与材料都收在这里，穿戴与服丹也在此处。`,
  '装备：点主界面的装备格即可更换。品质与境界越高，战力越多；先把四格穿满，再求精良。',
  `灵根感悟：${from(FIRST)}。每次花 ${fortune(save, CHONGSU_COST)}重塑五行灵根，满意后「稳固」才生效；配上塑灵丹更易得到上佳的灵根。`,
  `异灵根：重塑时用异灵丹，可凝聚${cfg.YiLingGen.join('、')}之一，斗法时压过五行；但若不足五行最高一条的七成，反而吃亏。仙界的仙灵丹还有机会凝出${cfg.XianLingGen.join('、')}仙灵根。`,
  `道体修炼：${from(body.OPEN_DJJ)}。分${body.TIZHIS.join('、')}五阶，每升一重耗对应境界与品质的四件装备和一颗修为丹；缺低境界的，到觅仙缘选那一境去寻。后一阶不能高过前一阶。`,
  `灵宠培养：${from(FIRST)}。喂一件指定境界与品质的物品升一级，每 ${BAND_LEVELS} 级对应一个大境界，所喂之物不能高过主人的境界。先把${LC_NAMES.join('、')}都缔结下来。`,
  `好运与聚灵：灵宠每级添 1% 的机会使品质升一档，青龙管寻宝，白虎管炼器，朱雀管炼丹，玄武管意境。四宠的平均等级决定聚灵，每档使打坐修为 +${JU_LING_PCT_PER_TIER}%。`,
  `本命法宝：${from(FIRST)}。以闲置物品按境界依次祭炼，五行各至 ${MAX_CHONG} 重为满；五行齐聚后，可用同境界的转灵丹提高战力比例。`,
  `元神意境：${from(yijing.OPEN_DJJ)}。每次花 ${fortune(save, yijing.GANWU_COST)}感悟一条，至多 ${yijing.BAO_DI[0]} 次必出仙阶；装入 ${yijing.SLOT_COUNT} 个号位才生效。`,
  `意境培养：以多余的意境喂养，可从「${yijing.YJ_LEVS[0]}」一路升至「${yijing.YJ_LEVS[yijing.TOP_LEVEL]}」。品阶越高，每级加的灵根越多。`,
  `道纹铭刻：${from(DAO_WEN_DJJ)}。以道纹玉在本命、法体与意境上刻下随机词条，不满意可以重刻；三处各有前提，页面上会写明。`,
  `丹器房：${from(FIRST)}。一份丹材炼一颗丹药，一份器材炼一件装备，不花机缘；成品多与材料同品，偶有升降。`,
  '重铸：也在丹器房。转灵丹改换装备或丹药的类型，便于凑齐炼体的一套；升灵丹把低境界的成品提到此丹的境界。',
]

/**
 * Needs no save: limits that grow with the player are asked for a `newcomer` at the realm where
 * the feature opens, which is why those lines say 起初. The cave line pairs levels with names by
 * position. Both lists drop their first entry, the stage that needs no upgrade, and the names are
 * cut at the length of `STAGE_LV`; with four stages, three levels stand beside three names.
 */
const income = () => [
  `打坐修炼：每日 ${CULTIVATE_DAILY} 次，得修为与道龄。`,
  `每日悟道：每日 ${WUDAO_DAILY} 次，得机缘；每晋一个大境界，所得翻一番。`,
  `觅仙缘：${from(FIRST)}。花机缘在不高于自身的境界寻宝，十连可得 ${cfg.xunBao10Times} 件；一周目每日至多 ${cfg.xunBaoDayMax} 次。`,
  `万宝商会：${from(FIRST)}。本地坊市每日可购 ${SHOP1_DAILY} 件，云游商人每日带来 ${SHOP2_COUNT} 样货物；用不上的东西可在此回收。`,
  `太虚灵契：${from(FIRST)}。周一买入、择日卖出，赚取差价；起初每周限购 ${lingqi.buyMax(newcomer(FIRST))} 张，境界高了还会放宽。`,
  `瓶中灵田：${from(FIRST)}。播种不花机缘，起初每日可播 ${farm.sowPerDay([])} 次；每株每日培育一回，有 ${percent(farm.QUAL_UP_RATE)} 的机会提升品质，成熟后收获材料。`,
  `洞天建筑：${realm(farm.BUILD_OPEN_DJJ)}起可在灵田中营建。前四座都到 ${inTurn(farm.STAGE_LV.slice(1))} 级时，灵田晋为${inTurn(cfg.dongTianStageNames.slice(1, farm.STAGE_LV.length))}，播种次数与悟道所得随之增加。`,
  `开宗立派：${from(zongMen.OPEN_DJJ)}，立宗不花机缘。派下 ${inTurn(zongMen.TASK_HOURS)} 小时的事务提升宗门等级，每日领取产出；飞升后改为仙府，产出道韵与仙德。`,
  `域外星空：${from(xingKong.OPEN_DJJ)}，起初每日可掷骰 ${xingKong.rollMaxOf(newcomer(xingKong.OPEN_DJJ))} 次。落在星宿上，下一次打坐便有加成；先打坐、后掷骰，次日上线所增的道龄也能沾光。打造道场可使加成更高。`,
  '成就一览：修行路上的各项目标，达成后可领一次机缘。入口亮起红点时记得去领。',
]

/**
 * The two limits marked 起初 are computed for a `newcomer` at the feature's own opening realm, since
 * a save below it could give a figure that nobody meets. Bonuses go through `percent`, which
 * multiplies by 100, so the rules must hold them as fractions: 0.05 would read 5%.
 */
function challenges(): string[] {
  // Unpacked inside the function because `body`, `yijing`, `zongMen` and `xingKong` export an
  // `OPEN_DJJ` too; at module level the bare name would not tell whose realm is meant.
  const { OPEN_DJJ, DI_DJJ, NV_DI_DJJ, HD_DJJ } = shengMing
  return [
    `论剑斗法：${from(FIRST)}，每日 ${yijing.PAIWEI_DAILY} 场。挑一位对手争夺段位，段位越高机缘越多，落败也有少许。`,
    `讨伐妖魔：${from(FIRST)}，每日 ${boss.dayMaxOf(newcomer(FIRST))} 次。伤害在一周之内累计，打不过也能慢慢磨死，却不如速杀低一境的划算；击杀另得材料。`,
    `上古传承：${from(FIRST)}，不限次数。每个境界有 ${LEGACY_JIBIE.length} 位上古强者，交手时你的战力被压制到该境界，每胜一位可择一件宝物。`,
    `生命禁区：${from(OPEN_DJJ)}，起初每日 ${shengMing.dailyMaxOf(newcomer(OPEN_DJJ))} 次。战胜古族收集碎片，每合成一株不死药，战力 +${percent(shengMing.YAO_BONUS_PER)}。`,
    `禁区之主：${realm(DI_DJJ)}起可战，与古族共用次数。首胜得天心碎片，再胜得道纹玉；天心印记使战力 +${percent(shengMing.YINJI_BONUS)}，也是晋升大乘期的必备之物。`,
    `女帝与荒天帝：分别自${realm(NV_DI_DJJ)}、${realm(HD_DJJ)}起可战，次数各自另计。胜女帝得 ${shengMing.NV_DI_STONES} 块道纹玉，胜荒天帝得 ${shengMing.HD_STONES} 块神品道纹玉。`,
  ]
}

/**
 * Asks `boss.dayMaxOf` and `xingKong.rollMaxOf` again, now for a `newcomer` at `XIAN_DJJ`, so
 * these figures may differ from those quoted for the mortal world. Lists by layer count from 0:
 * `XIAN_LAYER_COST[3]` is the cost of the fourth layer, and the advice about fighting the third
 * one twice is prose to be checked again when the costs change. `needLvOf` is handed straight to
 * `map`, which also passes the index, so a second parameter added to it would receive that index.
 */
const immortalWorld = () => [
  `天时：每日是${TIAN_SHI.map(({ name }) => name).join('、')}之一，各利一事。仙职 ${PICK_LV} 级起可自选明日的天时。`,
  `仙域探索：起初每日游历 ${cfg.xianYuYouliBase} 次，每步择一去向。集齐仙印（首层 ${cfg.xianYuSealNeed} 枚）走到尽头可开天门；共 ${LAYER_NAME.length} 层天，每层须有相应境界，收益逐层 ×${LAYER_MUL_STEP}。`,
  `洪荒仙庭：每日点卯 ${cfg.xianZhiDai} 次，积攒仙德以晋升仙职，共 ${cfg.xianZhiMax} 级。仙职带来仙宝槽与更多次数，仙君起每级可受一项权柄。飞升之后先来这里。`,
  `仙宝：从主界面的仙宝格进入，${cfg.xianBaoSlots} 个槽位在仙职 ${inTurn(range(cfg.xianBaoSlots).map(needLvOf))} 级开启。以碎片升阶，每升一阶自选一条道基；同类道基满 ${cfg.xianBaoResonance[0].n} 条便起共鸣。`,
  `参悟金性：共 ${jinXing.TOTAL} 道，日常修行中偶得，也可花道韵指定参悟。同组四道集齐即有加成，真仙境的仙劫也以它为门槛。`,
  `周天星炼：${from(cfg.zhouTianOpenDjj)}。共 ${cfg.zhouTianTotal} 颗星辰，偶然感应或花道韵引入；满 ${inTurn([cfg.zhouTianGangN, cfg.zhouTianXiaoN, cfg.zhouTianTotal])} 颗时，道韵、仙德与碎片的产出提高。`,
  `鸿蒙悟道：${from(cfg.daDaoOpenDjj)}，起初每日入定 ${cfg.daDaoDingOf(cfg.daDaoOpenDjj)} 次。大道共 ${cfg.daDaoTotal} 条，其中先天 ${cfg.daDaoXianN} 条，此后每次晋境都要查验；${realm(cfg.daDaoOpenAdvancedDjj)}起另有闻道、问道与参道三法。`,
  `道体觉醒：花 ${cfg.xianTiWakeDaoYun} 道韵觉醒天赋体质，可蜕变、可淬炼。天品与仙品满 ${cfg.xianTiLvMax} 重后可以自斩，留下 ${percent(cfg.xianTiCutRate)} 的本源；斩尽这两品可觉醒元始道体，本源提至 ${percent(cfg.xianTiUltRate)}。`,
  `道韵炼神：花 ${cfg.lianShenDaoYun} 道韵，把练至「超脱」的仙阶意境炼成神意，等级退回「${yijing.YJ_LEVS[0]}」；此后可洗炼属性、蕴养等级。`,
  `万宝仙坊：天机宝匣起初每日可开 ${cfg.xianZhenDayQuota[0]} 枚先天灵宝，${realm(cfg.daoBoxOpenDjj)}起另有耗道韵的天机道匣；每日还可炼 ${cfg.wuTaiDayMax} 炉五太丹。`,
  `升仙道台：起初每日论道 ${yijing.PAIWEI_DAILY_XIAN} 场，胜者得道韵与仙德。道题分${yijing.XIAN_DU_TI.map(({ name }) => name).join('、')}，越险道韵越多。`,
  `镇压劫余：起初每日 ${boss.dayMaxOf(newcomer(XIAN_DJJ))} 次，镇杀得道纹玉与仙宝碎片。层数越深所得越厚，但四层耗 ${XIAN_LAYER_COST[3]} 次，碎片不及打两回三层。`,
  `三界四洲：星空在仙界的模样，每日掷骰 ${xingKong.rollMaxOf(newcomer(XIAN_DJJ))} 次。每一步都有际遇，打坐的加成也远胜凡界。`,
  `三十三天：洞天五座建筑全部满级后，花 ${xiaoShiJie.COST_XIAN} 仙缘化界。此后每日可领产出，还可请成仙的弟子与化形的灵宠出任执事。`,
  `灵宠化形：灵宠满 ${petXing.MIN_LV} 级，花 ${petXing.COST_XIAN} 仙缘即可化为人形，另取名号。`,
  `诸天传道：每日可寻觅 ${zhutian.ROLLS_PER_DAY} 次有缘人，收入门下。弟子逐日成长，但须勤加培养，否则晋入真仙境时多半陨落；门下积下的教化功德，能提高你的战力与仙界产出。`,
]

/**
 * The count of survivors and its multiplier both come from `TRIAL_COEF_MAX_N`, so they cannot
 * drift apart. The warning about a pass rate of four in ten is fixed prose that rests on the
 * number of daily trials, and needs a new calculation when `TRIAL_CHECKS` changes.
 */
function sixRealms(): string[] {
  const { TRIAL_DAO, TRIAL_CHECKS } = zhutian
  // Only the smallest and the largest value are shown, so the order of the six paths does not
  // matter: durations of 2, 5 and 3 days would read 2~5. The list must not be empty, or the text
  // would show Infinity.
  const days = TRIAL_DAO.map(({ days }) => days)
  return [
    `六道：${TRIAL_DAO.map(({ n }) => n).join('、')}，随你的境界依次开启，各自只收一定境界的弟子。`,
    `派遣：每道同时只容一批，至多 ${zhutian.TRIAL_PER_DAO} 人，历时 ${Math.min(...days)}~${Math.max(...days)} 日。弟子在途中不再自然成长，也不能培养。`,
    `途中际遇：每名弟子每日可历练 ${Math.min(...TRIAL_CHECKS)}~${Math.max(...TRIAL_CHECKS)} 次（视你的境界），成则有所得，败则可能陨落。不去历练的必能归来；历时两日以上，通过率仅四成还次次都试的，过半回不来。战力达到该道要求的 ${zhutian.TRIAL_DAO_GATE} 倍，失手也不会陨落。`,
    `归来：到期后记得领取，此道才能再派。生还的人越多，奖励的倍数越高，满 ${zhutian.TRIAL_COEF_MAX_N} 人时为 ×${zhutian.trialCoef(zhutian.TRIAL_COEF_MAX_N)}。`,
    '灵物：悟道茶增长修为并放宽境界上限，换骨泉提升资质，圣血露觉醒或提升体质。服用必定见效，每名弟子每种每日一份。',
  ]
}

/**
 * One flat list in which each `head` line opens a group that lasts until the next one, so a
 * heading must stay directly before the lines it covers. Only `training` depends on the player.
 * The other sections work on saves that `newcomer` builds afresh, so setting a realm or a cycle
 * there leaves the player's own save alone.
 */
export const features = (save: Save) => [
  head('凡界养成'),
  ...training(save),
  head('收益与成长'),
  ...income(),
  head('战斗挑战'),
  ...challenges(),
  head(`仙界（${realm(XIAN_DJJ)}起）`),
  ...immortalWorld(),
  head('六道试炼（诸天传道第三页）'),
  ...sixRealms(),
]
