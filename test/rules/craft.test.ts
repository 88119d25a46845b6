/*
 * Checks the rules of the furnace: crafting one piece, a batch or everything held, and recasting
 * items with pills. A test builds a save from bag texts such as 'D2A1,30', calls the craft
 * functions on it, then reads the message and the changed save. These functions work directly on
 * the save they are given, so outcomes are compared between separately built saves. A refused call
 * has to leave the save as it was.
 */
import assert from 'node:assert/strict'
import { test } from 'node:test'
import { countInBag, parseBag, qdOf } from '../../game/core/items'
import { range, sum } from '../../game/core/numbers'
import * as craft from '../../game/pkgPlay/core/craft'
import { onDraws } from '../draws'
import { artifact, counted } from '../fixtures'
import { saveWith } from '../host'

const holding = (kind: string) => ({ code: artifact(kind) })

test('a batch makes what as many single crafts would, and leaves the shared stream alone', () => {
  const alchemist = () =>
    saveWith({
      danCaiBag: 'D2A1,30;D3A2,20',
      stats: { craft: 7 },
      lingChong: { levels: [0, 0, 30, 0] },
      tianShenQi: holding('dan'),
      transcend: { quan: [4] },
    })
  const [single, batch, all] = range(3).map(alchemist)
  onDraws([], () => {
    // The singles take D3A2 before D2A1, as the two batches below do, because the pill bags are
    // later compared as text.
    for (const _ of range(20)) craft.craftOne(single, 'D3A2', 0)
    for (const _ of range(30)) craft.craftOne(single, 'D2A1', 0)
    craft.craftBatch(batch, 'D3A2', 0)
    craft.craftBatch(batch, 'D2A1', 0)
    assert.match(craft.craftAll(all, 0).msg, /^全部炼制 2 种 50 件：.*（朱雀·好运显灵、神器显灵）$/)
  })
  assert.ok(parseBag(single.danYaoBag).length > 6, 'each piece has its own luck')
  // The starting 7 plus 20 and 30 pieces makes 57. A material used to its last piece leaves no
  // entry behind, hence ''.
  assert.deepEqual([single.danCaiBag, single.stats.craft], ['', 57])
  for (const save of [batch, all])
    assert.deepEqual([save.danYaoBag, save.stats], [single.danYaoBag, single.stats])
})

test('a divine material spares the artifact, an immortal one spends it for nothing', () => {
  const save = saveWith({ qiCaiBag: 'C3B5,1;C3B4,1', tianShenQi: holding('qi') })
  assert.equal(craft.craftOne(save, 'C3B5', 1).msg, '炼器获得 紫极神袍(金丹)')
  assert.notEqual(save.tianShenQi.code, '')
  assert.equal(craft.craftOne(save, 'C3B4', 1).msg, '炼器获得 真凰焚天衣(金丹)')
  // C3B5 becomes A3B5: realm, kind and quality carry over. The second craft empties the artifact's
  // code although its product stays at quality 4, and bestQd keeps 5 because a lesser piece does
  // not lower it.
  assert.deepEqual([save.tianShenQi.code, save.equipBag, save.stats.bestQd], ['', 'A3B5,1;A3B4,1', 5])
})

test('a craft names who helped, and a batch its products from the finest down', () => {
  const smith = saveWith({
    qiCaiBag: 'C1A0,1',
    lingChong: { levels: [0, 100, 0, 0] },
    tianShenQi: holding('qi'),
  })
  // The draws are not fixed here, so the pattern admits either product.
  assert.match(
    craft.craftOne(smith, 'C1A0', 1).msg,
    /^白虎·好运显灵，神器显灵，炼器获得 (御风梭|破云刺)\(炼气\)$/,
  )
  // The order follows quality, not the bag: C1A5 is listed second but its product is named first.
  assert.deepEqual(craft.craftAll(saveWith({ qiCaiBag: 'C3A4,2;C1A5,1' }), 1), {
    ok: true,
    msg: '全部炼制 2 种 3 件：神品 1、仙品 2',
    line: '全部炼制 ×3：神1仙2',
    color: '#99CCFF',
  })
})

test('only materials that are held go into the furnace: an old plant makes no divine pill', () => {
  const save = saveWith({ danCaiBag: 'F3A9,2;C3B0,1', qiCaiBag: 'C3A0,1' })
  const before = JSON.stringify(save)
  // C3A0 is held, but in the bag of furnace 1, so furnace 0 treats it as no choice at all. D3A0 is
  // a proper code for furnace 0 that is merely not held, and gets the other refusal.
  assert.deepEqual(craft.materialList(save, 0), [])
  for (const work of [craft.craftOne, craft.craftBatch]) {
    assert.equal(work(save, 'F3A9', 0).msg, '未选择需要炼制的材料...')
    assert.equal(work(save, 'C3A0', 0).msg, '未选择需要炼制的材料...')
    assert.equal(work(save, 'D3A0', 0).msg, '材料不足...')
  }
  assert.equal(craft.craftAll(save, 0).msg, '材料不足...')
  assert.equal(JSON.stringify(save), before)
})

test('thousands of pieces write each bag once', () => {
  const writes: PropertyKey[] = []
  const save = new Proxy(saveWith({ qiCaiBag: 'C3A1,3000;C2B3,2000' }), {
    // push returns the new length, which is above 0, so the value is always stored. The trap sees
    // assignments to the save itself, not those inside nested records such as stats.
    set: (target, key, value) => writes.push(key) > 0 && Reflect.set(target, key, value),
  })
  const batch = craft.lianZhiBatchAll(save, 1)
  assert.deepEqual(writes, ['qiCaiBag', 'equipBag'])
  const made = (qd: number) =>
    sum(parseBag(save.equipBag).map(({ code, count }) => (qdOf(code) === qd ? count : 0)))
  assert.deepEqual(batch.ok && [batch.n, batch.byQd, batch.topQd], [5000, range(6).map(made), 4])
})

/**
 * A code with a gem must keep one piece back: of six A2A1 five are free, of the single A2B1 none.
 */
const recaster = () =>
  saveWith({
    xiuWei: { acLev: 30 },
    equipBag: 'A2A1,6;A2B1,1;A1A5,1;A3A4,1;A4A0,1',
    danYaoBag: 'B2B0,3;B3B3,2;B4B3,1;B10B3,1;B3A0,1',
    xianZhen: { gem: { A2A1: ['Y0A0'], A2B1: ['Y0A0'] } },
  })

test('recasting lists what can be worked on, and the pills that serve', () => {
  const save = recaster()
  assert.equal(
    counted(craft.zhuanLingCandidates(save, 'shengling')),
    'A4A0×1 A3A4×1 B3A0×1 A2A1×5 B2B0×3 A1A5×1',
  )
  assert.ok(!craft.zhuanLingCandidates(save, 'zhuanling').some(row => row.code === 'B2B0'))
  // B2B0 shares realm 2 with A2A1 and is offered for it, but not while no item is chosen.
  assert.equal(counted(craft.recastPills(save, 'A2A1')), 'B4B3×1 B3B3×2 B2B0×3')
  assert.equal(counted(craft.recastPills(save, '')), 'B4B3×1 B3B3×2')
  const options = (code: string) => craft.zhuanLingOptions(code).map(option => option.code)
  // An option keeps realm and quality and changes the kind letter.
  assert.deepEqual(['A2B1', 'B3B3', 'B2B0', 'C2A0'].map(options), [
    ['A2A1', 'A2C1', 'A2D1'],
    ['B3A3'],
    [],
    [],
  ])
})

test('a type transfer is refused in order, and a batch goes as far as the pills do', () => {
  const save = recaster()
  // Several rows leave the target empty to show that their refusal comes before the one for a
  // missing target. In the last row item and pill fit, and A2B2 fails because it would change the
  // quality.
  const refusals = [
    ['C2A0', 'B2B0', '', '未选择需要转灵的装备或丹药，转灵失败！'],
    ['A2C0', 'B2B0', '', '背包中没有该宝物...'],
    ['A2B1', 'B2B0', 'A2A1', '该装备已炼入先天灵宝，需留 1 件底材（可先剥离取回灵宝）！'],
    ['B2B0', 'B2B0', 'B2A0', '转灵丹不可用于转灵转灵丹...'],
    ['A2A1', 'B3B3', '', '未选择转灵丹，转灵失败！'],
    ['A3A4', 'B2B0', '', '当前装备丹药为金丹期，请选择金丹期的转灵丹！'],
    ['A3A4', 'B3B0', '', '转灵丹不足，请重新选择...'],
    ['A2A1', 'B2B0', 'A2B2', '请选择转灵结果...'],
  ]
  for (const [code, pill, target, msg] of refusals) {
    assert.equal(craft.zhuanLing(save, code, pill, target).msg, msg)
    assert.equal(craft.zhuanLingBatch(save, code, pill, target).msg, msg)
  }
  assert.deepEqual(save, recaster())
  assert.equal(craft.zhuanLing(save, 'A2A1', 'B2B0', 'A2C1').msg, '获得一件化元簪(筑基)！')
  // Two pills remain against four free A2A1, so the batch stops at 2. In all three pieces have
  // changed: 6 - 3 = 3.
  assert.equal(craft.zhuanLingBatch(save, 'A2A1', 'B2B0', 'A2C1').msg, '批量转灵 2 件，获得 化元簪(筑基)')
  assert.deepEqual(
    ['A2A1', 'A2C1', 'B2B0'].map(code => countInBag(save, code)),
    [3, 3, 0],
  )
})

test("a spirit raise lifts to the pill's realm, or there to 天", () => {
  // B3B3 lifts A1A5 from realm 1 to 3, while B3A0 is already there and gains quality instead. B4B3
  // lies above the realm 3 that acLev 30 stands for.
  const cases = [
    ['A1A5', 'B3B3', '重铸成功！获得一件紫极神剑(金丹)'],
    ['B3A0', 'B3B3', '重铸成功！获得一颗冰焰丹(金丹)'],
    ['A3A4', 'B3B3', '原宝物已是仙品，无法再升灵...'],
    ['A4A0', 'B3B3', '原宝物境界高于升灵丹，无法升灵...'],
    ['B3B3', 'B3B3', '升灵丹不可用于提升升灵丹...'],
    ['A1A5', 'B4B3', '升灵丹境界高于自身境界，无法使用...'],
    ['B3B3', 'B10B3', '升仙丹不可用于升灵...'],
    ['A1A5', 'B2B0', '未选择升灵丹，重铸失败！'],
    ['A1A5', 'B2B3', '升灵丹不足，请重新选择...'],
  ]
  for (const [code, pill, msg] of cases) {
    // Each row needs its own save: the two successes would use up both B3B3.
    const save = recaster()
    const raised = craft.shengLing(save, code, pill)
    assert.equal(raised.msg, msg)
    if (raised.ok)
      assert.deepEqual(
        [code, pill, raised.code].map(held => countInBag(save, held)),
        [0, 1, 1],
      )
    else assert.deepEqual(save, recaster())
  }
})
