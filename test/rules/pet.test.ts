import assert from 'node:assert/strict'
import { test } from 'node:test'
import { defaultSave } from '../../game/core/data'
import { bestPet, haoYun, imgPath, petName, upgradeQuality } from '../../game/core/pet'
import { mulberry32, next, withSeed } from '../../game/core/random'

function saveWith(levels: number[], petShow?: number) {
  const save = defaultSave()
  save.lingChong.levels = levels
  if (petShow !== undefined) save.petShow = petShow
  return save
}

test('a beast is named and pictured by its band', () => {
  const cases: [type: number, level: number, name: string, picture: string][] = [
    [0, 0, '凡蛇', 'a0'],
    [3, 0, '凡龟', 'd0'],
    [0, 1, '碧鳞妖蛇 1阶', 'a1'],
    [0, 5, '碧鳞妖蛇 5阶', 'a1'],
    [0, 6, '青虺 1阶', 'a2'],
    [1, 30, '庚金虎使 5阶', 'b5'], // looks as in the band before
    [2, 30, '煌羽雀使 5阶', 'c6'],
    [3, 45, '镇北玄武 5阶', 'd9'],
    [0, 46, '青龙（真仙境）', 'a9'],
    [2, 70, '朱雀（道祖境）', 'c9'],
    [2, 75, '朱雀（道祖境）', 'c9'],
  ]
  for (const [type, level, name, picture] of cases) {
    assert.equal(petName(type, level), name)
    assert.equal(imgPath(type, level), `/images/lc_${picture}.png`)
  }
})

test('the main screen shows the favourite, else the strongest beast', () => {
  assert.deepEqual(bestPet(saveWith([10, 10, 3, 0])), {
    type: 0,
    level: 10,
    name: '青龙',
    fullName: '青虺 5阶',
    img: '/images/lc_a2.png',
  })
  const shown = (levels: number[], petShow?: number) => bestPet(saveWith(levels, petShow))?.type
  assert.equal(shown([10, 10, 3, 0], 2), 2)
  assert.equal(shown([10, 10, 3, 0], 3), 0, 'a favourite that is not bonded')
  assert.equal(shown([1, 10, 3, 0], 4), 1, 'a favourite that does not exist')
  assert.equal(shown([0, 0, 0, 0], 0), undefined)
  assert.equal(shown([]), undefined)
})

test('luck raises a quality with a percent for each level', () => {
  const seed = 1
  const first = mulberry32(seed)()
  const level = Math.ceil(first * 100)
  assert.ok(level > 1 && level <= 70, 'the seed serves the test')
  // What becomes of the code, and the draw that the caller makes next
  const luck = (lv: number, code = 'A10B2', upFn?: (code: string) => string) =>
    withSeed(seed, () => ({ code: haoYun(saveWith([0, lv, 0, 0]), code, 1, upFn), after: next() }))
  assert.equal(luck(level).code, 'A10B3')
  assert.equal(luck(level - 1).code, 'A10B2')
  assert.equal(luck(level, 'A10B2', () => 'raised').code, 'raised')
  assert.deepEqual(luck(0), { code: 'A10B2', after: first }, 'without a bond nothing is drawn')

  const raised = { A3A0: 'A3A1', B14B3: 'B14B4', C1D4: 'C1D4', D1A5: 'D1A5', Y0A1: 'Y0A1', xxxx: 'xxxx' }
  for (const [code, up] of Object.entries(raised)) assert.equal(upgradeQuality(code), up)
})
