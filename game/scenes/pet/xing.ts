// 四象化形: the beasts take human form, and names of their own.
import * as petXing from '../../core/petXing'
import type { Save } from '../../core/save'
import { num } from '../../core/unit'
import {
  AMBER,
  act,
  ask,
  askName,
  type Block,
  type Blocks,
  button,
  heading,
  INK,
  itemRow,
  list,
  note,
  tell,
} from '../../screen'
import { portraitOf } from './beasts'

function onXing(save: Save, type: number): void {
  // The preview and the cost come with a yes, so they are read after the refusal has returned. A
  // no carries the message to show.
  const check = petXing.canXing(save, type)
  if (!check.ok) {
    tell(check.msg, 2400)
    return
  }
  const { name, genName, jj } = check.preview
  ask({
    title: `四象化形 · ${name}`,
    content: `消耗 ${check.cost} 仙缘，将${name}化形为人（${genName} · ${jj}），化形后可于三十三天任职。`,
    okText: '化形',
    onOk: () => act(() => petXing.xing(save, type), { write: 'always', ms: 2600 }),
  })
}

function onPetRename(save: Save, type: number): void {
  const name = petXing.nameOf(save, type)
  askName({
    unless: [petXing.renameLeft(save, type) < 1 && `${name}今日已改名，明日再试...`],
    dialog: { title: '化形改名', placeholderText: '请输入新名字（2~6 字）', content: name },
    // The first argument goes unused; the rule works on the save that this row was drawn with.
    rule: (_, typed) => petXing.rename(save, type, typed),
    ms: 2400,
  })
}

function humanRow(save: Save, { type, name, genName, jj, renameLeft }: petXing.XingRow): Block {
  // The same limit as in onPetRename, which asks for renameLeft again at the tap and has the
  // reason ready.
  const greyed = renameLeft < 1
  return itemRow({
    picture: portraitOf(save, type),
    name,
    color: INK.amber,
    note: `${genName} · ${jj} · 可任职三十三天`,
    buttons: button(greyed ? '已改名' : '改名', () => onPetRename(save, type), {
      fill: INK.blue,
      small: true,
      greyed,
    }),
  })
}

function beastRow(save: Save, { type, typeName, level, genName, jj, canXing }: petXing.XingRow): Block {
  // canXing decides first. A beast of some level that may not change yet reads 需真仙, and one at
  // level 0 reads 未缔结; the tap leads to onXing in all three cases.
  const label = canXing ? '化形' : level > 0 ? '需真仙' : '未缔结'
  return itemRow({
    picture: portraitOf(save, type),
    name: typeName,
    note: level > 0 ? `化形后 ${genName} · ${jj}` : '尚未缔结',
    buttons: button(label, () => onXing(save, type), { ...AMBER, small: true, greyed: !canXing }),
  })
}

/** Nothing in the mortal world. */
export function humanForms(save: Save): Blocks {
  // While open is false, that false is returned in place of the blocks. Otherwise a row goes by
  // its xing flag to one of the two builders above.
  const { open, xian, rows } = petXing.info(save)
  return (
    open && [
      heading('四象化形', `仙缘 ${num(save, xian)}`),
      list(rows.map(row => (row.xing ? humanRow(save, row) : beastRow(save, row)))),
      note(
        `化形需灵宠达真仙境并消耗 ${petXing.COST_XIAN} 仙缘，化形后可于三十三天任职，每日各可改名一次。` +
          '境界与品质随灵宠等级（每境界 5 级对应 黄/玄/地/天/仙），加成与同资质弟子相同。',
      ),
    ]
  )
}
