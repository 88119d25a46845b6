import { defaultSave } from '../game/core/data'
import { actionSeed, mulberry32 } from '../game/core/random'
import type { Disciple, Save } from '../game/core/save'
import { info, makeDisc } from '../game/core/zhutian'

/** 虎族 lends power, 人族 pace; 狐族 changes nothing but the mood's cap, so sums stay simple. */
export const FOX = 2

/** A player of that major realm with these disciples: personal ones of 黄阶 and 狐族, called d0, d1, ... */
export function master(djj: number, disciples: Partial<Disciple>[] = [], fruits: string[] = []): Save {
  const save = defaultSave()
  Object.assign(save, { seedDay: '20260301', seedStamp: 1772337600, transcend: { fruits } })
  save.xiuWei.acLev = djj * 10
  save.zhuTian.list = disciples.map((own, i) => ({
    ...makeDisc(save, { name: `弟子${i}`, gen: 0, race: FOX, sp: -1 }),
    id: `d${i}`,
    ...own,
  }))
  return save
}

export function disciple(own: Partial<Disciple> = {}): Disciple {
  return master(0, [own]).zhuTian.list[0]
}

/** Everybody's card, as the screen lists them. */
export function cardsOf(save: Save) {
  const { list, cardOf } = info(save)
  return list.map(cardOf)
}

/** Moves a salt counter on to an action whose first draws lie in these spans. */
export function aim(save: Save, counter: string, ...spans: [from: number, below: number][]): void {
  const hits = (salt: number) => {
    const draw = mulberry32(actionSeed(save, salt))
    return spans.every(([from, below]) => {
      const drawn = draw()
      return drawn >= from && drawn < below
    })
  }
  let salt = 0
  while (!hits(salt)) salt++
  save.stats[counter] = salt
}
