// What intents are called, and their colours.
import { QD_SHEN, qualityNames } from '../config'

/** The five ordinary grades (品阶), 黄 to 仙. */
export const YJ_PZS = qualityNames.slice(0, QD_SHEN)
export const YJ_LEVS = ['感悟', '意境', '法则', '本源', '天道', '超脱']

/** Of 金木水火土. */
export const WX_COLORS = ['#FFD700', '#3CB371', '#20B2AA', '#FF0000', '#A52A2A']

/** By grade, element and name letter. */
export const YJ_NAMES = [
  [
    '书法 音律 知识 金银 开锋',
    '品茶 修身 对弈 赏花 年轮',
    '观雨 听泉 泛舟 梦蝶 奔流',
    '星火 饮酒 烛光 消融 齐家',
    '垂钓 高山 泥土 文物 踏青',
  ],
  [
    '画栋 铸剑 八卦 钢砼 文字',
    '雕梁 桃夭 蒹葭 洛书 悬壶',
    '骗术 悲伤 循环 知行 诗词',
    '服章 礼仪 火种 顿悟 薪火',
    '土木 筑器 路桥 慵懒 情谊',
  ],
  [
    '绝情 无情 剑心 惊鸿 现在',
    '共鸣 生命 传承 忘我 束缚',
    '黑暗 过去 雷鸣 潮汐 冰封',
    '光明 痴情 狂怒 赤诚 破晓',
    '厚土 治国 尘封 天地 融合',
  ],
  [
    '杀戮 至坚 齐天 九鼎 极速',
    '长生 枯荣 未来 万象 复苏',
    '至柔 生死 轮回 太阴 上善',
    '太阳 奇迹 涅槃 焚天 不灭',
    '因果 坤载 孕育 镇压 圣贤',
  ],
  [
    '无敌 祭道 开天 唯一 绝对',
    '太初 自然 造化 元始 天命',
    '虚实 归墟 岁月 混沌 星汉',
    '创世 终极 华夏 真理 超脱',
    '存在 不朽 永恒 无穷 真实',
  ],
].map(grade => grade.map(names => names.split(' ')))

// A divine intent has an attribute in place of the element, and the attribute's one name.
export const SHEN_ATTR = ['风', '雷', '冰', '时', '空']
export const SHEN_NAME = ['扶摇', '霹雳', '琉璃', '刹那', '须弥']
export const SHEN_COLOR = ['#3DBB8F', '#9B59B6', '#48C0E0', '#E0B84C', '#5566C8']
export const SHEN_RARE = [false, false, false, true, true]
