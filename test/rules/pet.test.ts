/*
 * Checks the four beasts on saves that differ from the default in their levels: how one is named
 * and shown, fed and favoured, and what its powers pay. Beasts are known by their index, 0 to 3
 * for 青龙, 白虎, 朱雀 and 玄武, in levels, skills and st alike. Bands of five levels run through the
 * whole, since name, food and the cap on a power's tier follow from them.
 */
import assert from 'node:assert/strict'
import { test } from 'node:test'
import { defaultSave } from '../../game/core/data'
import * as pet from '../../game/core/pet'
import { mulberry32, next, withSeed } from '../../game/core/random'

function withBeasts(levels: number[], petShow?: number) {
  const save = defaultSave()
  save.lingChong.levels = levels
  if (petShow !== undefined) save.petShow = petShow
  return save
}

test('a beast is named and pictured by its band', () => {
  // A band is the level divided by 5, rounded up: 5 is still in band 1, 6 opens band 2. From 46
  // on, the name is that of the god with its realm and the picture stays at 9; 75 is shown like
  // 70.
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
    assert.equal(pet.petName(type, level), name)
    assert.equal(pet.imgPath(type, level), `/images/lc_${picture}.png`)
  }
})

test('the main screen shows the favourite, else the strongest beast', () => {
  assert.deepEqual(pet.bestPet(withBeasts([10, 10, 3, 0])), {
    type: 0,
    level: 10,
    name: '青龙',
    fullName: '青虺 5阶',
    img: '/images/lc_a2.png',
  })
  // The tie at 10 goes to the lower index. A favourite counts while it has a level above 0;
  // otherwise the choice falls back to the strongest.
  const shown = (levels: number[], petShow?: number) => pet.bestPet(withBeasts(levels, petShow))?.type
  assert.equal(shown([10, 10, 3, 0], 2), 2)
  assert.equal(shown([10, 10, 3, 0], 3), 0, 'a favourite that is not bonded')
  assert.equal(shown([1, 10, 3, 0], 4), 1, 'a favourite that does not exist')
  assert.equal(shown([0, 0, 0, 0], 0), undefined)
  assert.equal(shown([]), undefined)
})

test('luck raises a quality with a percent for each level', () => {
  const seed = 1
  const first = mulberry32(seed)()
  // The draw succeeds from this level on: the percentage is at least the drawn number here and
  // below it one level lower. The bound of 70 keeps it within the levels a beast can have.
  const level = Math.ceil(first * 100)
  assert.ok(level > 1 && level <= 70, 'the seed serves the test')
  // What becomes of the code, and the draw that the caller makes next
  const luck = (lv: number, code = 'A10B2', upFn?: (code: string) => string) =>
    withSeed(seed, () => ({ code: pet.haoYun(withBeasts([0, lv, 0, 0]), code, 1, upFn), after: next() }))
  assert.equal(luck(level).code, 'A10B3')
  assert.equal(luck(level - 1).code, 'A10B2')
  assert.equal(luck(level, 'A10B2', () => 'raised').code, 'raised')
  assert.deepEqual(luck(0), { code: 'A10B2', after: first }, 'without a bond nothing is drawn')

  const raised = { A3A0: 'A3A1', B14B3: 'B14B4', C1D4: 'C1D4', D1A5: 'D1A5', Y0A1: 'Y0A1', xxxx: 'xxxx' }
  for (const [code, up] of Object.entries(raised)) assert.equal(pet.upgradeQuality(code), up)
})

test('a beast eats through the qualities of its band, and stays one level ahead of its owner at most', () => {
  // Levels 1 to 5 of a band ask for qualities 0, 1, 2, 3 and 3 of that tier; level 0 asks for the
  // same as level 1. So 45, the last of band 9, still needs 9/3, and 46 needs 10/0.
  const meals = [0, 1, 2, 3, 4, 5, 6, 45, 46, 69, 70].map(pet.materialReq).map(m => m && `${m.tier}/${m.qd}`)
  assert.deepEqual(meals, ['1/0', '1/0', '1/1', '1/2', '1/3', '1/3', '2/0', '9/3', '10/0', '14/3', null])

  const save = withBeasts([0, 0, 70, 50])
  const feed = (type: number, code?: string) => pet.upgrade(save, type, code).msg
  assert.equal(feed(2), '朱雀已达到最高等级...')
  assert.equal(feed(0), '缺少炼气期黄品材料，请先备齐...')
  Object.assign(save, { equipBag: 'A1B0,1;A1A0,1;A1A1,1', danCaiBag: 'F1A0,1;D1A0,2;D10A3,1;D11A0,1' })
  assert.deepEqual(
    pet.candidates(save, 0).map(item => item.code),
    ['A1A0', 'A1B0', 'D1A0'],
  )
  assert.equal(feed(0, 'D1A0'), '灵宠修为不能超过主人境界，需达到炼气期...')
  // Realm 10 allows food of tier 10, so beast 3 goes from 50 to 51. Its next meal is of tier 11
  // and has to wait for the owner, as the last card shows.
  save.xiuWei.acLev = 100
  assert.equal(feed(0, 'F1A0'), '请选择要喂养的物品...')
  assert.equal(feed(0, 'D1A0'), '缔结成功！青龙 → 碧鳞妖蛇 1阶')
  assert.equal(feed(3, 'D10A3'), '晋级成功！玄武 → 玄武（金仙境）')
  assert.deepEqual(save.lingChong, { levels: [1, 0, 70, 51], skills: [1, 0, 70, 51] })
  assert.equal(save.danCaiBag, 'F1A0,1;D1A0,1;D11A0,1')
  assert.deepEqual(
    pet
      .info(save)
      .map(card => [card.matName, card.matColor, card.canUp, card.limitMsg])
      .slice(1),
    [
      ['炼气期黄品材料', '#008000', true, ''],
      ['已满级', '#FFD700', false, ''],
      ['金仙境黄品材料', '#008000', false, '需主人达到金仙境'],
    ],
  )
})

test('the four beasts gather by their average level, and pass a gate only together', () => {
  assert.deepEqual(pet.juLing(withBeasts([0, 0, 0, 0])), { level: 0, tier: 0, pct: 0 })
  assert.deepEqual(pet.juLing(withBeasts([1, 0, 0, 0])), { level: 1, tier: 1, pct: 20 })
  // The average of 17.5 is rounded up to 18, which is tier 4, and the percentage is 20 for each
  // tier.
  assert.deepEqual(pet.juLing(withBeasts([70, 0, 0, 0])), { level: 18, tier: 4, pct: 80 })
  assert.deepEqual(pet.juLing(withBeasts([70, 70, 70, 70])), { level: 70, tier: 15, pct: 300 })
  assert.equal(pet.allAtLeast(withBeasts([50, 51, 50, 50]), 50), true)
  assert.equal(pet.allAtLeast(withBeasts([50, 51, 50, 49]), 50), false)
  // The list has three entries; the missing fourth fails even against 0.
  assert.equal(pet.allAtLeast(withBeasts([50, 50, 50]), 0), false)
})

test('only a bonded beast becomes the favourite', () => {
  const save = withBeasts([0, 3, 0, 0])
  assert.equal(pet.setShow(save, 4).msg, '灵宠不存在...')
  assert.equal(pet.setShow(save, 0).msg, '青龙尚未缔结，无法青睐...')
  assert.equal(pet.setShow(save, 1).msg, '白虎已获青睐，主界面将展示其形象')
  assert.equal(save.petShow, 1)
})

test('a power awakens from the second cycle on, tier by tier, with an immortal item of that realm', () => {
  const save = withBeasts([51, 20, 0, 5])
  const blocks = () => pet.info(save).map(({ tong }) => `${tong.state} ${tong.btn} ${tong.msg}`)
  assert.equal(blocks()[0], 'lock 需二周目 正式超脱后再入此道，方可觉醒神通')
  Object.assign(save, { transcend: { cycle: 2 }, equipBag: 'A4A5,1', danYaoBag: 'B5A4,1' })
  save.xiuWei.acLev = 100
  save.lingChong.st = [10, 3, 0, 2]
  // The cap is the level divided by 5, rounded up: 51 gives 11, 20 gives 4, 5 gives 1. The first
  // beast may still go to 11 but the owner stands at realm 10; the last holds 2 against a cap of 1
  // and counts as full.
  assert.deepEqual(blocks(), [
    'realm 需金仙境 需主人达到金仙境，方可觉醒第 11 阶',
    'ok 觉醒 缺少元婴期仙品材料，请先备齐...',
    'none 未缔结 朱雀尚未缔结，无法觉醒神通...',
    'max 已达上限 玄武 神通已达上限（1 阶），无需再觉醒',
  ])
  // Tier 4 takes a tier 4 item of quality 4 exactly; A4A5 has another quality and B5A4 another
  // tier.
  save.qiCaiBag = 'C4B4,1'
  assert.equal(pet.tongAwake(save, 1, 'A4A5').msg, '请选择要觉醒的物品...')
  assert.equal(pet.tongAwake(save, 1, 'C4B4').msg, '白虎 神通 3 → 4 阶')
  assert.deepEqual([save.lingChong.st, save.qiCaiBag], [[10, 4, 0, 2], ''])
})

test('the powers pay by their tier, whatever the level, and say what they pay', () => {
  const at = (tier: number) => {
    const save = withBeasts([0, 0, 0, 0])
    save.lingChong.st = [tier, tier, tier, tier]
    return save
  }
  const outlets = [
    [pet.tongLqPct],
    [pet.tongMatAdd, pet.tongMatQdAdd, pet.tongStoneAdd, pet.tongQdAdd],
    [pet.tongRateAdd, pet.tongPieceAdd, pet.tongWaterSub],
    [pet.tongGenUp, pet.tongSpUp, pet.tongRollsAdd, pet.tongTrialDaySub],
  ]
  const paid = (tier: number) => outlets.map(own => own.map(outlet => outlet(at(tier))).join(' ')).join(' | ')
  // A tier is held between 0 and 14: -1 pays nothing, 20 pays as 14.
  assert.deepEqual([-1, 1, 2, 5, 6, 11, 12, 20].map(paid), [
    '0 | 0 0 0 0 | 0 0 0 | 0 0 0 0',
    '1 | 0 0 0 0 | 0 0 0 | 0 0 0 0',
    '2 | 1 0 0 0 | 0.05 0 0 | 1 0 0 0',
    '5 | 1 1 0 0 | 0.1 0 0 | 1 1 0 0',
    '6 | 2 1 0 0 | 0.1 0 1 | 2 1 0 0',
    '11 | 2 2 0 0 | 0.1 1 1 | 2 2 0 0',
    '12 | 2 2 1 0 | 0.1 1 2 | 2 2 1 0',
    '14 | 2 2 1 1 | 0.1 1 3 | 2 2 1 1',
  ])
  const texts = (tier: number) => pet.info(at(tier)).map(card => card.tong.text)
  assert.deepEqual(texts(1), ['三类太虚灵契回收价 +1%', '未觉醒', '未觉醒', '未觉醒'])
  assert.deepEqual(texts(14).slice(1), [
    '掉落+2件 · 材料品质+2档 · 道纹玉+1块 · 玉品质+1档',
    '洞天每次培育 作物升1档品质的概率+10% · 每日首收+1件 · 培育次数−3',
    '候选弟子资质+2档 · 弟子体质+2档 · 招收+1次/日 · 六道试炼历时−1日',
  ])
  assert.deepEqual(pet.tongNotes(), [
    '灵宠「神通」：第 2 周目起，第 n 阶烧 1 件「第 n 境界 · 仙品」物品（装备 / 丹药 / 器材 / 丹材均可，已穿戴不可）；上限 = 灵宠等级 ÷ 5 向上取整，最高 14 阶；顶阶超主人境界时按钮标「需某境界」',
    '灵宠「青龙·布雨」：每阶 太虚灵契回收价 +1%（满 +14%）',
    '灵宠「白虎·兵主」：掉落 第 2 / 6 阶 +1 / +2 件/次；材料品质 第 4 / 8 阶 +1 / +2 档；道纹玉 第 12 阶 +1 块/次；道纹玉品质 第 14 阶 +1 档',
    '灵宠「朱雀·司丹」：作物每次培育升 1 档品质的概率 第 2 / 4 阶 +5 / +10%；每日首收 第 8 阶 +1 件；培育次数 第 6 / 12 / 14 阶 −1 / −2 / −3 次',
    '灵宠「玄武·守藏」：新候选弟子资质 第 2 / 6 阶 +1 / +2 档；弟子体质 第 4 / 8 阶 +1 / +2 档（无体质按 0 档起算）；招收次数 第 12 阶 +1 次/日；六道试炼历时 第 14 阶 −1 日',
  ])
})
