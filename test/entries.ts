// The thirty screens, and what a player taps on the main screen to reach each of them.
import { dongTianStageNames } from '../game/core/config'

/** An entry may go by several names in the course of a life. */
const named = (...names: string[]) => new RegExp(`^(${names.join('|')})$`)

export const ENTRIES: Record<string, RegExp> = {
  xianbao: /^(\d阶·.+道基|点击获得)$/, // a treasure’s card
  bag: named('储物戒'),
  treasure: named('觅仙缘'),
  craft: named('丹器房'),
  market: named('万宝商会', '万宝仙坊'),
  zongmen: named('开宗立派', '开辟仙府'),
  spiritroot: named('灵根感悟'),
  body: named('道体修炼', '道体觉醒'),
  pet: named('灵宠培养'),
  destiny: named('本命法宝'),
  yijing: named('元神意境', '道韵炼神'),
  pvp: named('论剑斗法', '升仙道台'),
  boss: named('讨伐妖魔', '镇压劫余'),
  legacy: named('上古传承'),
  lingqi: named('太虚灵契'),
  star: named(...dongTianStageNames),
  xingkong: named('域外星空', '三界四洲'),
  shengming: named('生命禁区'),
  daowen: named('道纹铭刻'),
  xianyu: named('仙域探索'),
  xianzhi: named('洪荒仙庭'),
  jinxing: named('参悟金性', '周天星炼'),
  zhutian: named('诸天传道'),
  dadao: named('鸿蒙悟道'),
  transcend: named('做减求空'),
  achieve: named('成就一览'),
  ledger: named('机缘流水', '仙缘流水'),
  settings: named('设置'),
  about: named('协议与声明'),
}

export const SCREENS = ['index', ...Object.keys(ENTRIES)]
