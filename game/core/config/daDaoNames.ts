// The names of the three thousand daos. The first hundred have names of their own; the others join every
// modifier with every root: 青木之道, 青火之道 ...

import { words } from './words'

/** 先天, the innate daos. */
export const daDaoXian = words(`
  天道 虚无 鸿蒙 混沌 时空 命运 因果 轮回 造化 毁灭
  创造 生命 死亡 愿望 太初 太素 太始 太极 无极 阴阳
  五行 生死 虚实 光暗 永恒 刹那 无尽 寂灭 天衍 归墟
  梦境 本心 神魂 执念 意志 真理 秩序 混乱 平衡 雷霆
  星辰 太虚 紫霄 太上 混元 乾坤 元始 婆娑 无常
`)

/** 后天, the acquired daos that have names of their own. */
export const daDaoHou = words(`
  剑道 刀道 枪道 弓道 拳道 掌道 指道 腿道 身法之道 御剑之道
  阵法之道 符道 丹道 炼器之道 铸道 傀儡之道 驭兽之道 御灵之道 医术之道 毒道
  琴道 棋道 书道 画道 诗道 乐道 舞道 酒道 茶道 香道
  遁术之道 隐匿之道 幻术之道 魅惑之道 咒道 血道 骨道 暗器之道 轻身之道 炼体之道
  火工之道 水工之道 土木之道 金工之道 商道 皇道 兵道 耕道 织道 星象之道
  卜筮之道
`)

export const daDaoModifiers = words(`
  青 赤 玄 紫 黄 白 幽 冥 太 元
  混 无 天 地 日 月 星 云 风 雨
  雪 霜 雷 电 山 河 海 林 岩 沙
  铁 玉 血 骨 魂 梦 影 光 暗 虚
  空 极 妙 微 真 灵 神 圣 仙 妖
`)

export const daDaoRoots = words(`
  木 火 土 金 水 炎 冰 雷 风 云
  雾 霜 雪 雨 露 霞 虹 石 岩 沙
  铁 玉 珠 贝 骨 血 魂 魄 心 神
  意 气 力 速 御 守 破 灭 生 死
  幻 梦 影 光 暗 音 律 弦 阵 符
  丹 炉 剑 刀 枪 弓 鞭 印
`)
