// What screens, notices and the guide say of a rule, where the words could easily say something else.
import assert from 'node:assert/strict'
import { test } from 'node:test'
import { TABS } from '../../game/core/guide'
import { build } from '../../game/core/probnote'
import { swap } from '../../game/core/unit'
import { saveWith, startOn } from '../host'

/**
 * One level from each world, as the wording depends on the world the player is in.
 */
const [MORTAL, IMMORTAL] = [50, 100]

const pageOf = (scene: string, acLev: number) =>
  startOn(scene, { save: { xiuWei: { acLev } }, display: { height: 4000 } })

/**
 * The notes pass through swap with the same save, so they are compared in the terms that this
 * player would read.
 */
function notesOf(key: string, acLev: number, extra?: unknown): string {
  const save = saveWith({ xiuWei: { acLev } })
  return swap(save, build(key, save, extra)?.notes.join('\n'))
}

test('milestones name all that shares their pool, and the treasures are not among it', () => {
  // The spaces around the slashes are optional, so that one pattern fits both the page and the
  // notice.
  const withDaos = /产出加成与周天星炼 ?\/ ?道域共鸣 ?\/ ?天赋体质同池/
  pageOf('dadao', IMMORTAL).sees(withDaos)
  assert.match(notesOf('daDao', IMMORTAL), withDaos)
  assert.match(notesOf('zhouTian', IMMORTAL), /产出加成与大道里程碑 \/ 道域共鸣 \/ 天赋体质同池/)
})

test("resistance to tribulations is said to ward off a remnant's blows too", () => {
  // A dot does not match a line break and the notes are joined by one, so both halves must stand
  // in the same note.
  const wards = /劫抗」?作用于.*对阵劫余时其 ?50% ?也算作减伤/
  const page = pageOf('daowen', IMMORTAL)
  page.sees(wards)
  page.seesNot('仅作用于')
  assert.match(notesOf('daowen', IMMORTAL), wards)
})

test('the guide leads to the tab on which the trials stand', () => {
  const tabs = pageOf('zhutian', IMMORTAL).texts()
  // Counts how far the tab stands from the first: a distance of 2 gives 三. This relies on the tabs
  // following one another in the drawn texts.
  const ordinal = '一二三四'[tabs.indexOf('六道试炼') - tabs.indexOf('诸天仙缘')]
  const lines = TABS.flatMap(({ items }) => items(saveWith()))
  assert.ok(lines.includes(`◆六道试炼（诸天传道第${ordinal}页）`))
})

test('what disciples cost and bring reads true in both worlds', () => {
  pageOf('zhutian', MORTAL).sees('培养耗机缘（')
  pageOf('zhutian', IMMORTAL).sees('培养耗仙缘（')
  const [mortal, immortal] = [MORTAL, IMMORTAL].map(acLev => notesOf('zhutian', acLev, { trial: true }))
  // The price changes its unit with the world, while the rate of 1000 is given in both.
  assert.match(mortal, /：机缘 \d+×（1\+境界） .*（1 仙缘按凡界单位计为 1000）/)
  assert.match(immortal, /：仙缘 \d+×（1\+境界）（按凡界单位计）.*（1 仙缘按凡界单位计为 1000）/)
})
