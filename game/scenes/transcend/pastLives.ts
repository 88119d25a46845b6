// 前尘: the cards of the lives that are over.
import { quanbing, WuXing, XianLingGen, YiLingGen } from '../../core/config'
import { dateStr } from '../../core/day'
import { EMPTY, fmtZl, getGoods } from '../../core/items'
import type { PastLife } from '../../core/save'
import { mainRoot, type TranscendInfo } from '../../core/transcend'
import { type Block, card, GAP, INK, ink, itemRow, NOTE, note, row, text } from '../../screen'
import { show } from './common'

const titleOf = ({ no, name }: PastLife) => `第 ${no} 世 · ${name}`

function equipName(code: string): string {
  const { name } = getGoods(code)
  return name === EMPTY ? '空' : name
}

function rootOf({ lingGen }: PastLife): string {
  const { kind, idx, val } = mainRoot(lingGen)
  const names = { xian: XianLingGen[idx] ?? '仙', yi: YiLingGen[idx] ?? '异', wu: WuXing[idx] }
  return `${names[kind]}灵根 ${val}%`
}

function postOf({ xianZhi: { lv, quan } }: PastLife): string {
  const names = quan.map(id => quanbing.find(each => each.id === id)?.name ?? id)
  return `${lv} 品${names.length > 0 ? `（权柄 ${names.join('、')}）` : ''}`
}

function factsOf(life: PastLife): string[][] {
  const { daoWen, disciple } = life
  return [
    ['境界', life.realm],
    ['战力', `${fmtZl(life.zhanLi)}（定档 ${life.tp} 因果 · 第 ${life.tier} 档）`],
    ['装备', life.equip.map(equipName).join('、')],
    ['灵根', rootOf(life)],
    ['意境', `装配 ${life.yiN} 位（含神意 ${life.shenN} 位）`],
    [
      '道纹',
      `${daoWen.n} 条 —— 战力 +${daoWen.zhanLi}%、攻击 +${daoWen.atk}%、血量 +${daoWen.hp}%、劫抗 +${daoWen.jk}%`,
    ],
    ['仙职', postOf(life)],
    ['弟子', `在门 ${disciple.inMen} 名 / 成仙 ${disciple.immortal} 名`],
    ['归于前尘', dateStr(new Date(life.ts)).replace(/(..)(..)$/, '-$1-$2')],
  ]
}

function lifeRow(life: PastLife): Block {
  const fact = ([label, value]: string[]) => text([ink(`${label} · `, INK.gold, true), value])
  return itemRow({
    name: titleOf(life),
    right: life.realm,
    rightColor: INK.gold,
    note: row(`战力 ${fmtZl(life.zhanLi)}`, `定档 ${life.tp} 因果`, NOTE),
    onTap: () => show(titleOf(life), factsOf(life).map(fact)),
  })
}

export function pastLives({ cards }: TranscendInfo): Block {
  if (cards.length > 0) return card({ title: `前尘（${cards.length} 卷 · 点阅）` }, cards.map(lifeRow))
  return card(
    { title: '前尘', gap: GAP.tight },
    note('尚无前尘 —— 待你做减求空时，当世种种尽封于此，可阅而不可改。'),
  )
}
