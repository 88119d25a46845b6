// What opponents are called. A name is drawn by its place, so the order of a list is behaviour.
import { words } from '../config'

// Cultivators: surname and given name
export const XING = words('赵 钱 孙 李 周 吴 郑 王 冯 陈 褚 卫 蒋 沈 韩 杨')
export const MING = words('无尘 青阳 玄真 紫烟 云舒 天行 若水 乘风 抱朴 守拙 明心 见性 忘机 归真 游仙 踏歌')

// Immortals: abode, title and name
export const XIAN_PRE = words('太乙 玄都 紫府 青冥 阆苑 罗浮 碧游 昆吾')
export const XIAN_TI = words('散仙 真仙 上仙 仙尊 道君 元君')
export const XIAN_HOU = words('青冥 紫霄 扶桑 弱水 流霞 太微 瑶光 玄圃')

// The ancient clans: clan and given name
export const GU_ZU = words('石族 王族 圣族 神族 天人族 月族 苍族 火族 元族 紫族 青族 雷族')
export const GU_GIVEN = words(
  '破天 灭世 无始 独尊 镇狱 斩道 吞天 寂灭 太阴 太阳 玄黄 混沌 长生 不灭 轮回 无极',
)

// The three realms: demons, the underworld, heaven
export const YAO_MO_NAMES = words(`
  白骨精 红孩儿 牛魔王 铁扇公主 黄风怪 金角大王 银角大王 蝎子精 蜘蛛精 九头虫
  大鹏金翅雕 六耳猕猴 黑熊精 玉兔精 赛太岁 青狮精 白象精 灵感大王 独角兕大王 多目怪
`)
export const DIYU_NAMES = words(`
  秦广王 楚江王 宋帝王 五官王 阎罗王 卞城王 泰山王 都市王
  平等王 转轮王 崔判官 黑白无常 牛头 马面 孟婆 地藏座前护法
`)
export const TIAN_JIE_NAMES = words(`
  托塔天王 哪吒三太子 二郎神 巨灵神 持国天王 增长天王 广目天王 多闻天王
  太白金星 天蓬元帅 卷帘大将 二十八宿星官 九曜星官 护法伽蓝 金甲神
`)

/** The demons of the hunt, by major realm from 1, then by element. */
export const BOSS_NAMES = [
  '青锋金螳 缠枝木蝮 映月水鲵 引焰火蛾 聚沙土獾',
  '锐石金蝎 盘根木蟒 幽泉水鳅 燎野火雀 厚岩土貂',
  '寒星金蜈 腐根木蟾 沉潭水鲶 焚林火蚋 垒丘土鼬',
  '裂岳金猊 噬心木魅 寒渊水蛟 焚天火魈 撼山土魔',
  '断空金獬 万藤木魑 幽冥水螭 烈焱火貔 厚土石魃',
  '碎星金狰 枯荣木魇 滔天水蜮 赤炼火麟 玄黄土魍',
  '裂界金貅 缠云木狴 沉渊水魎 焚空火狻 镇岳土犼',
  '斩道金犴 化生木獍 覆海水魆 炽天火貊 载物土魋',
  '灭劫金獗 长生木魖 九渊水魒 焚世火獠 不朽土魘',
].map(words)
