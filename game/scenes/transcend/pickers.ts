// What the fruits take into the next life: the player picks a physique, a beast and treasures; the root picks itself.
import { WuXing } from '../../core/config'
import { wholePercent } from '../../core/numbers'
import type { Save } from '../../core/save'
import {
  type BodyOption,
  inheritedRoot,
  type MainLing,
  mainLingOf,
  type PetOption,
  pickBody,
  pickPet,
  pickXianBao,
  type TranscendInfo,
} from '../../core/transcend'
import { tierName } from '../../core/xianTi'
import {
  act,
  type Block,
  type Blocks,
  button,
  card,
  columns,
  INK,
  type Nothing,
  note,
  PLAIN,
  text,
} from '../../screen'
import { st } from './common'

/** An accepted pick is told for a little longer. */
const ms = ({ ok }: { ok: boolean }) => (ok ? 2200 : 2000)

function option(label: string, chosen: boolean, onTap: (() => void) | Nothing): Block {
  return button(label, onTap, { small: true, ...(chosen ? { fill: INK.good } : PLAIN) })
}

function takeBody({ id, name }: BodyOption): void {
  act(save => pickBody(save, id), {
    onDone: () => (st.bodyDrop = false),
    say: result => (result.ok ? `已选「${name}」：新世满 9 重随身` : result.msg),
    ms,
  })
}

function bodyChoice({ bodies, bodyId }: TranscendInfo): Blocks {
  if (bodies.length === 0)
    return button('本世无可择体质（先觉醒 / 自斩）', null, { small: true, greyed: true })
  const labelOf = ({ name, tier }: BodyOption) => `${name} · ${tierName(tier)}`
  const picked = bodies.find(({ id }) => id === bodyId)
  return [
    button(picked ? `已选：${labelOf(picked)}` : '点击选择体质 ›', () => (st.bodyDrop = !st.bodyDrop), {
      small: true,
    }),
    st.bodyDrop && bodies.map(body => option(labelOf(body), body === picked, () => takeBody(body))),
  ]
}

/** By the tier of 道体天成, from 1. */
const BODY_CARDS = [
  ['道体天成 · 择一继承', '新世开局即满 9 重持有所选体质；本世已觉醒与已自斩的体质皆可择。'],
  ['道体天成 · 元始初成', '新世继承元始道体·初成：天品与仙品本源按 50% 生效，不再另择随身体质。'],
  ['道体天成 · 元始大成', '新世继承元始道体·大成：本世已斩全部本源按 50% 生效，不再另择随身体质。'],
]

function bodyCard(info: TranscendInfo): Block {
  const [title, hint] = BODY_CARDS[info.bodyTier - 1]
  return card({ title }, [note(hint), info.bodyTier === 1 && bodyChoice(info)])
}

export function rootName({ kind, idx }: MainLing): string {
  return `${{ xian: '仙', yi: '异', wu: WuXing[idx] }[kind]}灵根`
}

function rootCard(save: Save, { lingRate }: TranscendInfo): Block {
  const root = mainLingOf(save)
  const share = `${wholePercent(lingRate)}%`
  return card(
    { title: `灵根天成 · 继承 ${share}` },
    text(`继承主灵根 ${share}：${rootName(root)} ${root.val} → 新世 ${inheritedRoot(save, root.val)}`),
  )
}

function takePet({ id, name, inherit }: PetOption): void {
  act(save => pickPet(save, id), {
    say: result => (result.ok ? `已选「${name}」：新世继承 Lv${inherit}` : result.msg),
    ms,
  })
}

function petCard({ pets, petId, petRate }: TranscendInfo): Block {
  const choices = pets.map(pet =>
    option(`${pet.name}  Lv${pet.level} → ${pet.inherit}`, pet.id === petId, () => takePet(pet)),
  )
  return card({ title: '灵宠伴生 · 择一继承' }, [
    note(`新世开局继承所选灵宠 ${wholePercent(petRate)}% 的等级（向下取整）；只带等级、不带技能。`),
    columns(choices, { count: 2 }),
  ])
}

function treasureCard({ xbTier: most, xbPick, xbSlots }: TranscendInfo): Block {
  const picked = `已选 ${xbPick.length} / ${most}`
  const toggle = (i: number) => act(save => pickXianBao(save, i), { ms: 2000 })
  return card({ title: '仙宝伴生 · 自选继承', right: picked }, [
    note(
      `${picked}（已得第 ${most} 档）：前 ${most} 槽无视仙职提前开启；超脱时最多带 ${most} 件，按勾选次序落进新世前 ${most} 槽，阶位与培养随身。`,
    ),
    xbSlots.length === 0 && text('本世尚无已获得的仙宝（得仙宝后即可勾选）', { color: INK.weak }),
    xbSlots.map(({ i, name, lv, picked }) =>
      option(`第 ${i + 1} 槽 · ${name}  Lv${lv}`, picked, () => toggle(i)),
    ),
  ])
}

export function pickers(save: Save, info: TranscendInfo): Blocks {
  return [
    info.bodyTier > 0 && bodyCard(info),
    info.lingRate > 0 && rootCard(save, info),
    info.petTier > 0 && petCard(info),
    info.xbTier > 0 && treasureCard(info),
  ]
}
