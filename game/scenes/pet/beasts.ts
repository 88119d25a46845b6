// A beast's card: feeding it, awakening its power, making it the favourite.
import { type BagEntry, getGoods } from '../../core/items'
import * as pet from '../../core/pet'
import * as petXing from '../../core/petXing'
import type { ItemCode, Save } from '../../core/save'
import {
  AMBER,
  across,
  act,
  type Block,
  button,
  card,
  columns,
  divider,
  GAP,
  INK,
  type Item,
  ink,
  levelWith,
  note,
  PLAIN,
  pickFrom,
  picture,
  row,
  SIZE,
  spring,
  stack,
  TITLE,
  tell,
  text,
} from '../../screen'

const SMALL = { size: SIZE.small }
const STRONG = { size: SIZE.note, bold: true }

/** The beast's picture, in human form once it has one. */
export function portraitOf(save: Save, type: number): string {
  // The flag for human form is tested first, as that picture goes by type alone; the beast's
  // picture depends on its level too. The rows in xing.ts draw from here as well, so both places
  // change together.
  return petXing.state(save).on[type] ? petXing.imgPath(type) : pet.imgPath(type, pet.levelOf(save, type))
}

function itemOf({ code, count }: BagEntry, asFuel: boolean): Item {
  const { name, color, fenlei } = getGoods(code)
  // Empty parts are dropped before joining, so no double gap appears. An item with fenlei 丹药,
  // three of it held and offered as fuel, reads 丹药, 仙品 and 持有 3.
  return { name, color, note: [fenlei, asFuel && '仙品', `持有 ${count}`].filter(Boolean).join('\u3000') }
}

function openPick(save: Save, { type, typeName, level }: pet.PetCard): void {
  // Falsy at the top level: an empty list is then explained by the level reached, and otherwise by
  // the fodder that is lacking.
  const fodder = pet.materialReq(level)
  pickFrom({
    title: `选择喂养物品（${typeName}）`,
    items: pet.candidates(save, level),
    row: item => itemOf(item, false),
    onPick: ({ code }) => act(() => pet.upgrade(save, type, code), { write: 'always', ms: 2500 }),
    empty: fodder ? pet.fodderLack(fodder) : `${typeName}已达到最高等级...`,
    ms: 2500,
  })
}

function awaken(type: number, code: ItemCode): void {
  act(save => pet.tongAwake(save, type, code), {
    // The cost is added to the message here, after success alone; a refusal shows the bare
    // message, and for a shorter time.
    say: ({ ok, msg }) => (ok ? `${msg}，消耗${getGoods(code).name} ×1` : msg),
    ms: ({ ok }) => (ok ? 2600 : 2200),
  })
}

function openTong(save: Save, { type, typeName }: pet.PetCard): void {
  // Asked before the picker opens, because the target tier and the list of fuel come with a yes. A
  // no carries the message to show.
  const check = pet.tongCanAwake(save, type)
  if (!check.ok) {
    tell(check.msg, 2400)
    return
  }
  pickFrom({
    title: `选择神通薪材（${typeName} · 第 ${check.target} 阶）`,
    subtitle: `消耗 1 件${pet.tongMatName(check.target)}，选后即觉醒`,
    items: check.list,
    row: item => itemOf(item, true),
    onPick: ({ code }) => awaken(type, code),
  })
}

function head(save: Save, { type, typeName, level, name, maxed, matName, matColor }: pet.PetCard): Block {
  const words = [
    row(text(typeName, { ...TITLE, color: INK.amber }), note(`Lv.${level}`)),
    text(name, { size: SIZE.note, fit: true }),
    text(matName, { size: SIZE.note, color: maxed ? INK.gold : matColor, fit: true }),
  ]
  return across(picture(portraitOf(save, type), 110), stack(words, 2))
}

/**
 * Draws the first skill alone and needs it to exist: an empty list would fail at skill.name.
 */
function luck({ skills: [skill], limitMsg }: pet.PetCard): Block {
  const lines = [
    row(skill.name, ink(`${skill.value}${skill.unit}`, INK.bad), STRONG),
    note(skill.desc, SMALL),
    limitMsg && text(limitMsg, { ...SMALL, color: INK.bad }),
  ]
  return stack(lines, 2)
}

function power({ tong }: pet.PetCard): Block {
  const locked = tong.state === 'lock'
  // Spread after the usual look, so that it overrides the teal of the tier count; when the power
  // is unlocked it is empty and changes nothing.
  const red = locked ? { color: INK.bad } : {}
  const tiers = text(`${tong.level}/${tong.cap}`, { ...STRONG, color: INK.teal, ...red })
  const lines = [
    row(`神通 · ${tong.name}`, tiers, { ...STRONG, ...red }),
    note(locked ? tong.msg : tong.text, { ...SMALL, ...red, fit: locked }),
  ]
  return stack(lines, 2)
}

function actions(save: Save, beast: pet.PetCard): Block {
  const { type, level, maxed, canUp, tong } = beast
  const look = { small: true, size: SIZE.note }
  // The top level is tested first, then level 0, where the first feeding forms the bond. Bonding
  // and advancing go through the same picker and the same rule.
  const feed = maxed ? '已满级' : level === 0 ? '缔结灵宠' : '晋级'
  // The favourite's own button keeps this handler too, so tapping it sets the same beast again.
  const favour = () => act(() => pet.setShow(save, type), { write: 'always' })
  return columns(
    [
      button(feed, () => openPick(save, beast), { ...look, ...AMBER, greyed: !canUp }),
      button(tong.btn, () => openTong(save, beast), { ...look, fill: INK.teal, greyed: !tong.can }),
      pet.showOf(save) === type
        ? button('青睐中', favour, { ...look, ...AMBER })
        : button('青睐', favour, { ...look, ...PLAIN }),
    ],
    { gap: GAP.tight },
  )
}

/** The power of each of `all` gets the same room, so that the cards' parts stand in line. */
export function beastCard(save: Save, beast: pet.PetCard, all: pet.PetCard[]): Block {
  return card({ pad: 14 }, [
    head(save, beast),
    luck(beast),
    spring,
    divider,
    levelWith(power(beast), all.map(power)),
    actions(save, beast),
  ])
}
