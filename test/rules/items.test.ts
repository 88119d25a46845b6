/*
 * Pins down the item codes and what is derived from them: names, notes, sort order, bag contents
 * and equipment power. A code is a category letter, a tier, a slot letter and a quality, and the
 * other helpers build on that reading, with neutral answers for codes that do not parse. Bags are
 * texts of code and count pairs, which are parsed, changed and written back whole. Power is worked
 * out from tier, slot and quality, then limited by the realm of the holder and formatted for
 * display.
 */
import assert from 'node:assert/strict'
import { test } from 'node:test'
import {
  addAllToBag,
  addToBag,
  bagKeyFor,
  bagToStr,
  bPillImplemented,
  countInBag,
  equipZhanLiCap,
  equipZhanLiOf,
  equipZhanLiRaw,
  filterEquipBySlot,
  fmtZl,
  getGoods,
  isUsablePill,
  parseBag,
  parseCode,
  qdOf,
  qdRank,
  removeAllFromBag,
  removeFromBag,
  slotOf,
  sortGoods,
} from '../../game/core/items'
import type { Save } from '../../game/core/save'
import { saveOf } from '../fixtures'

test('item codes parse as a whole or not at all', () => {
  // Parsing checks the form, not whether the item exists: tier 15 passes though the tables end at
  // 14. A leading zero is accepted, so A03A3 gives the same parts as A3A3 while remaining a
  // different text.
  const parsed: [string, string, number, string, number][] = [
    ['A3A3', 'A', 3, 'A', 3],
    ['A10A4', 'A', 10, 'A', 4],
    ['Y0C5', 'Y', 0, 'C', 5],
    ['H12Z4', 'H', 12, 'Z', 4],
    ['A1A10', 'A', 1, 'A', 10],
    ['A03A3', 'A', 3, 'A', 3],
    ['A15A2', 'A', 15, 'A', 2],
  ]
  for (const [code, cat, tier, slot, qd] of parsed) {
    assert.deepEqual(parseCode(code), { cat, tier, slot, qd }, code)
    assert.deepEqual([slotOf(code), qdOf(code)], [slot, qd], code)
  }
  // Case, blanks, a trailing line break and full-width digits each spoil a code. E005 names a real
  // item but has no slot, so it is refused here too.
  const refused = [
    undefined,
    '',
    'xxxx',
    'E005',
    'a1A3',
    'A1a3',
    'A1A',
    'A1A3 ',
    ' A1A3',
    'A1A3\n',
    'A-1A3',
    'A１A3',
  ]
  for (const code of refused) {
    assert.equal(parseCode(code), null, `${code}`)
    // The fallbacks are an empty slot and quality -1, which differs from the real quality 0.
    assert.deepEqual([slotOf(code), qdOf(code), isUsablePill(code)], ['', -1, false], `${code}`)
  }
  // Longer than any number: still no shorter, valid code.
  assert.ok(parseCode(`A${'9'.repeat(400)}A3`)!.tier > 14)
})

test('only real qualities have a rank and a pill besides the cultivation pill', () => {
  const qds = [-1, 0, 1, 2, 3, 4, 5, 6, 9]
  // Ranks are the quality plus one, which keeps 0 for anything that is not a quality.
  assert.deepEqual(qds.map(qdRank), [0, 1, 2, 3, 4, 5, 6, 0, 0])
  assert.deepEqual(
    qds.filter(qd => bPillImplemented(qd)),
    [0, 1, 2, 3, 4, 5],
  )
})

test('the storage ring lets the player take only the pills that work by themselves', () => {
  // The tier matters for the slot B pills: qualities 2 and 3 work from tier 10 to 14, while the
  // same pills of tier 9 or 15 are kept back. Quality 5 works at tier 3 as well.
  const usable = ['B0A0', 'B3A0', 'B14A5', 'B10B2', 'B10B3', 'B11B3', 'B14B3', 'B3B5', 'B10B5']
  const kept = [
    'B3B0',
    'B3B1',
    'B3B2',
    'B9B2',
    'B9B3',
    'B15B3',
    'B3B4',
    'B10B4',
    'B3C5',
    'H10X4',
    'A3A3',
    'D3A5',
  ]
  // The usable codes stand first in the joined list, so filtering must return exactly that list in
  // the same order.
  assert.deepEqual([...usable, ...kept].filter(isUsablePill), usable)
})

test('lists sort by realm, category, quality and slot; what does not parse comes last as it stood', () => {
  // Higher tiers come first, then the category, then the better quality, then the slot letter. So
  // A3B3 and A3C3 precede A3A0, whose quality is lower, and B precedes C at equal quality. F5A9
  // follows F5A2 because 9 is not a real quality and ranks as 0.
  const cases = [
    [
      'B3A2 A3A0 C3B4 A4D1 xxxx D3A5 A3C3 A3B3 Y0A5 E005',
      'A4D1 A3B3 A3C3 A3A0 B3A2 C3B4 D3A5 Y0A5 xxxx E005',
    ],
    ['D5A1 F5A9 H5X4 F5A2', 'H5X4 F5A2 F5A9 D5A1'],
  ]
  for (const [from, to] of cases) {
    const list = from.split(' ')
    assert.equal(sortGoods(list).join(' '), to)
    assert.equal(list.join(' '), from, 'the input keeps its order')
  }
  // Rows with the same code must keep their incoming order; n makes a swap visible.
  const rows = [1, 2, 3].map(n => ({ code: 'A1A1', n }))
  assert.deepEqual(sortGoods([...rows, { code: 'A2A1', n: 0 }]), [{ code: 'A2A1', n: 0 }, ...rows])
})

test('equipment is filtered by slot letter; any other index keeps every row', () => {
  const rows = ['A3A3', 'A10B4', 'E005', 'C1A0', 'A3D2'].map(code => ({ code }))
  // C1A0 passes for index 0 because the slot letter alone is compared, not the category.
  const codes = (slotDex: number) => filterEquipBySlot(rows, slotDex).map(row => row.code)
  assert.deepEqual(codes(0), ['A3A3', 'C1A0'])
  assert.deepEqual(codes(3), ['A3D2'])
  // With an index outside 0 to 3 even E005, which has no slot, stays in the list. The result is a
  // new array, so sorting it leaves the source alone.
  for (const slotDex of [-1, 4]) {
    assert.deepEqual(filterEquipBySlot(rows, slotDex), rows)
    assert.notEqual(filterEquipBySlot(rows, slotDex), rows, 'a list of its own')
  }
})

test('a bag text reads its sound pieces and writes them back plainly', () => {
  // Empty pieces, missing codes and counts that are absent, zero, negative or not numeric are
  // dropped. A count is read up to its first foreign character: 3x gives 3, and 08 gives 8 with
  // the further field ignored. Repeated codes remain separate entries.
  const cases: [string | undefined, string][] = [
    [undefined, ''],
    ['', ''],
    ['B1A0,3;;B1B2,0;B2A1,x;B3A2,5', 'B1A0,3;B3A2,5'],
    ['B1A0,3x;B1A1, +4;B1A2,-2;B1A3;,7;B1A4,08,9', 'B1A0,3;B1A1,4;B1A4,8'],
    ['B1A0,1;B1A0,2', 'B1A0,1;B1A0,2'],
  ]
  for (const [text, sound] of cases) assert.equal(bagToStr(parseBag(text)), sound, text)
})

test('pieces go into the bag of their category and come out of it', () => {
  // Equipment and E codes share one bag, B and H codes another. The last six, including texts that
  // are no codes at all, end up in danCaiBag, which serves as the fallback.
  const bags = ['A1A0', 'E001', 'B1A0', 'H10X4', 'C1A0', 'D1A0', 'F1A9', 'G1A0', 'Y0A0', 'xxxx', ''].map(
    bagKeyFor,
  )
  assert.deepEqual(bags, [
    ...['equipBag', 'equipBag', 'danYaoBag', 'danYaoBag', 'qiCaiBag'],
    ...['danCaiBag', 'danCaiBag', 'danCaiBag', 'danCaiBag', 'danCaiBag', 'danCaiBag'],
  ])

  const save = saveOf({ danYaoBag: 'B1A0,3;B3A2,5' })
  // A known code is raised in place and a new one is appended; an entry that reaches zero
  // disappears from the text.
  addToBag(save, 'B1A0', 2)
  assert.equal(save.danYaoBag, 'B1A0,5;B3A2,5')
  addToBag(save, 'B4A1', 1)
  assert.equal(save.danYaoBag, 'B1A0,5;B3A2,5;B4A1,1')
  assert.equal(removeFromBag(save, 'B3A2', 5), true)
  // Asking for 6 when 5 are held takes none, rather than as many as there are.
  assert.equal(removeFromBag(save, 'B1A0', 6), false)
  assert.equal(removeFromBag(save, 'B01A0', 1), false, 'another text is another entry')
  assert.equal(save.danYaoBag, 'B1A0,5;B4A1,1')
  assert.deepEqual([countInBag(save, 'B1A0'), countInBag(save, 'B3A2')], [5, 0])
  addToBag(save, 'A1A0', 7)
  assert.deepEqual([save.equipBag, save.qiCaiBag, save.danCaiBag], ['A1A0,7', '', ''])
})

test('a refused removal leaves even a damaged text alone; the next change cleans it', () => {
  // Two entries of the same code hold 3 and 4. A single removal looks at the first, so asking for
  // 4 fails although 7 are present.
  const damaged = 'B1A0,3;;B2A1,x;B1A0,4'
  const save = saveOf({ danYaoBag: damaged })
  assert.equal(removeFromBag(save, 'B1A0', 4), false, 'only the first of two entries counts')
  assert.equal(removeFromBag(save, 'B2A1', 1), false)
  assert.equal(save.danYaoBag, damaged)
  // The first entry grows from 3 to 4, and writing the text back drops the unreadable pieces.
  addToBag(save, 'B1A0', 1)
  assert.equal(save.danYaoBag, 'B1A0,4;B1A0,4')
})

test('a batch changes the bags as its pieces would one by one, and takes all or nothing', () => {
  const start = { equipBag: 'A1A0,2', danYaoBag: 'B1A0,1;B2A0,4;B1A0,3' }
  // A2A0 appears twice so that a batch must also merge with what it has just added, and the mix of
  // categories touches three bags.
  const pieces = ['A2A0', 'B1A0', 'A1A0', 'A2A0', 'D1A0', 'B1B0'].map(code => ({ code, count: 1 }))
  const batch = saveOf(start)
  const single = saveOf(start)
  addAllToBag(batch, pieces)
  for (const { code } of pieces) addToBag(single, code, 1)
  assert.deepEqual(batch, single)

  // The first row uses up the leading entry of B1A0, which holds 2 after the batch; its 3 others
  // come from the later entry. This differs from removeFromBag, which does not reach a second
  // entry.
  const taken = [
    { code: 'B1A0', count: 2 },
    { code: 'A1A0', count: 1 },
    { code: 'B1A0', count: 3 }, // from the second entry, once the first is used up
  ]
  // A shallow copy is enough, because the bags are texts and a change replaces them.
  const before = { ...batch }
  // One D1A0 is held and 2 are asked for. The earlier pieces could be served, yet none of them may
  // be taken.
  assert.equal(removeAllFromBag(batch, [...taken, { code: 'D1A0', count: 2 }]), false)
  assert.deepEqual(batch, before)
  assert.equal(removeAllFromBag(batch, taken), true)
  assert.deepEqual([batch.equipBag, batch.danYaoBag], ['A1A0,2;A2A0,2', 'B2A0,4;B1B0,1'])
})

test('goods records without a save', () => {
  const colors: Record<string, string> = { 地: '#A335EE', 天: '#FF8000', 仙: '#FF0000', 神: '#99CCFF' }
  // code | name | category | use | quality | power | note
  const table = `
    A3A3 | 太白莲台(金丹) | 装备 | 宝剑 | 天 | 53280 | 装备可提升战力5.3万
    A10A4 | 太清斩仙剑(真仙) | 装备 | 宝剑 | 仙 | 1066666666560 | 装备可提升战力1.07兆
    A3A5 | 紫极神剑(金丹) | 装备 | 宝剑 | 神 | 159840 | 装备可提升战力16.0万
    A0A3 | 蜕凡期宝剑(天) | 装备 | 宝剑 | 天 | 0 | 装备可提升战力0
    B3A2 | 流光丹(金丹) | 丹药 | 修为 | 地 | 0 | 服用可提升2880点修为
    B10A5 | 元始神丹(真仙) | 丹药 | 修为 | 神 | 0 | 服用可提升691200点修为
    B1B2 | 筑基丹 | 丹药 | 突破 | 地 | 0 | 突破至筑基期时，不消耗机缘且道龄门槛减半
    B10B2 | 道韵丹(真仙) | 丹药 | 突破 | 地 | 0 | 服用可得道韵 20
    B11B3 | 升仙丹(金仙) | 丹药 | 突破 | 天 | 0 | 服用后随机获得一道小周天星辰（已集齐则化为道韵）
    B3B4 | 异灵丹(金丹) | 丹药 | 突破 | 仙 | 0 | 服用后转为随机异灵根（90%~100%）
    B10B4 | 仙灵丹(真仙) | 丹药 | 突破 | 仙 | 0 | 50% 概率凝聚仙灵根，否则转异灵根（230%~240%）
    B3B5 | 太一洗伐丹(金丹) | 丹药 | 突破 | 神 | 0 | 道体五阶按序各进一级
    C3A2 | 金丹期剑材(地) | 器材 | 剑 | 地 | 0 | 可炼制金丹期地剑
    C5C5 | 化神期冠材(神) | 器材 | 冠 | 神 | 0 | 可炼制化神期神冠（炼器必得神品法宝）
    D3A5 | 金丹期丹材(神) | 丹材 | 修为 | 神 | 0 | 可炼制金丹期丹药（炼丹必得神品丹药）
    F0A3 | 剑胚(幼苗) | | | 灵 | 0 | 自然成长
    F3X2 | 灵材(发芽) | | | 灵 | 0 | 自然成长
    F3B9 | 金丹期衣丝(成长) | | | 灵 | 0 | 可灵泉浇灌
    F3E2 | 金丹期灵草(成熟) | | | 地 | 0 | 可神识孕育
    G5A0 | 天书残卷(化神) | | | 仙 | 0 | 可合成书页
    H12Z4 | 太始丹 | | | 仙 | 0 | 神器槽 +20 起，上限随境界
    H12A4 | 无极金丹 | | | 仙 | 0 | 仙坊珍品
    Y0C5 | 先天灵宝·玄冥归藏（神） | | | 神 | 0 | 可炼入于一件装备
    E005 | 昊天塔(神器) | | | 神 | 0 | 灵识孕育时，提升品质概率x5，与其他提升概率效果不叠加，冷却时间一天
    E021 | 未知神器 | | | 神 | 0 | 未知力量
    E5A3 | 未知神器 | | | 神 | 0 | 未知力量
    xxxx | xxxx | | | | 0 | 未知
    Z1A1 | xxxx | | | | 0 | 未知
    A1A | xxxx | | | | 0 | 未知`
  for (const line of table.trim().split('\n')) {
    const [code, name, fenlei, zuoyong, pinzhi, zhanli, note] = line.split('|').map(cell => cell.trim())
    // The realm is split off because the table has no column for it; the strict comparison then
    // also fails on an unexpected extra field.
    const { jingjie, ...goods } = getGoods(code)
    // 灵, and no quality at all, fall back to grey.
    const color = colors[pinzhi] ?? '#808080'
    assert.deepEqual(goods, { name, fenlei, zuoyong, pinzhi, zhanli: Number(zhanli), note, color }, code)
    assert.equal(jingjie !== '', fenlei !== '', `${code}: a realm belongs to the four categories`)
  }
  assert.equal(getGoods('A10A4').jingjie, '真仙境')
  // Compares identity: two calls must not hand out the same object.
  assert.notEqual(getGoods('xxxx'), getGoods('xxxx'), 'the caller may change its record')
})

test('names beyond the tables fall back to realm, use and quality', () => {
  // A03A3 shows that the special names go by the exact text: it has the parts of A3A3 but gets the
  // composed name. An unknown quality leaves empty brackets, and tier 15 simply loses its realm.
  const names: [string | undefined, string][] = [
    [undefined, 'xxxx'],
    ['A03A3', '金丹期宝剑(天)'],
    ['A3A9', '金丹期宝剑()'],
    ['A15A2', '宝剑(地)'],
    ['A15A5', '宝剑(神)'],
    ['A0D5', '元初神履(蜕凡)'],
    ['A14A5', '太素神剑(道祖)'],
    ['B0A3', '蜕凡期修为丹(天)'],
    ['B0B2', '炼气丹'],
    ['B9B2', '真仙丹'],
    ['B9B3', '升灵丹(渡劫)'],
    ['B15B0', '转灵丹()'],
    ['B3B1', '塑灵丹(金丹)'],
    ['B3B6', '金丹期丹药(未实装)'],
  ]
  for (const [code, name] of names) assert.equal(getGoods(code).name, name, code)
})

test('no two pieces of equipment or cultivation pills share a name', () => {
  // A set swallows repeated names, so its size falls short of 15 × 6 × 5 = 450 as soon as two
  // items agree.
  const names = new Set<string>()
  const kinds = ['A-A', 'A-B', 'A-C', 'A-D', 'B-A']
  for (let tier = 0; tier <= 14; tier++)
    for (let qd = 0; qd <= 5; qd++)
      for (const kind of kinds) names.add(getGoods(kind.replace('-', `${tier}`) + qd).name)
  assert.equal(names.size, 15 * 6 * kinds.length)
})

test('notes follow the life and the world that the player is in', () => {
  const note = (code: string, fields: Partial<Save>) => getGoods(code, saveOf(fields)).note
  // The second cycle raises the ranges of spirit roots by 50, so 90% to 100% becomes 140% to 150%.
  // The cap appears in the note of B3B1 but not in that of B2B1.
  const second = { transcend: { cycle: 2 } }
  assert.equal(note('B3B1', {}), '重塑极品灵根')
  assert.equal(note('B2B1', second), '重塑极品灵根')
  assert.equal(note('B3B1', second), '重塑极品灵根（上限170%·本世+50）')
  assert.equal(note('B3B4', second), '服用后转为随机异灵根（140%~150%·本世+50）')
  // In the immortal world cultivation is told in thousands, and refined void-qi adds to its pills: here 10%.
  const immortal = {
    xiuWei: { acLev: 100, xiuWei: 0, zhanLi: 0 },
    lingGen: { cur: [150, 0, 0, 0, 0], max: [0, 0, 0, 0, 0] },
  }
  // The base is 28800 points, shown as 28.8 in thousands; 10% more gives 31.68.
  assert.equal(note('B10A0', immortal), '服用可提升31.68点修为')
  // Unlike cultivation, equipment power is not told in thousands here: the text matches the one
  // without a save.
  assert.equal(note('A3A3', immortal), '装备可提升战力5.3万')
  // At the last realm cultivation has no further use.
  const last = { xiuWei: { acLev: 140, xiuWei: 0, zhanLi: 0 } }
  assert.equal(note('B9A4', last), '道祖境服用无产出，可回收')
  assert.equal(note('H14Y4', last), '道祖境改为道韵 +2~10 倍仙品道行丹')
  assert.equal(note('H13Y4', immortal), '道行 +2~10 倍仙品道行丹')
})

// The sword slot is worth 1.2 times another slot, and 天, 仙 and 神 are 8, 16 and 24 times 黄: at tier
// 3, 5550 becomes 6660 for a sword and 53280 for a sword of 天.
test('equipment power by tier, slot and quality', () => {
  // tier, then sword and other slot for 黄 天 仙 神
  const table: [number, ...[number, number][]][] = [
    [0, [0, 0], [0, 0], [0, 0], [0, 0]],
    [1, [60, 50], [480, 400], [960, 800], [1440, 1200]],
    [3, [6660, 5550], [53280, 44400], [106560, 88800], [159840, 133200]],
    [
      9,
      [6666666660, 5555555550],
      [53333333280, 44444444400],
      [106666666560, 88888888800],
      [159999999840, 133333333200],
    ],
    [
      14,
      [666666666666660, 555555555555550],
      [5333333333333280, 4444444444444400],
      [10666666666666560, 8888888888888800],
      [15999999999999840, 13333333333333200],
    ],
  ]
  for (const [tier, ...byQd] of table)
    byQd.forEach((powers, i) => {
      // The table leaves out qualities 1 and 2, so the column index has to be mapped to the real
      // quality.
      const qd = [0, 3, 4, 5][i]
      assert.deepEqual(
        [equipZhanLiRaw(tier, 0, qd), equipZhanLiRaw(tier, 2, qd)],
        powers,
        `tier ${tier} qd ${qd}`,
      )
    })
  // Tier 15 is treated as 14, and quality 2 is worth four times 黄: 4 × 666666666666660.
  assert.equal(equipZhanLiRaw(15, 0, 2), 2666666666666640, 'the last tier bounds the value')
  assert.equal(equipZhanLiRaw(1, -1, 9), 800, 'an unknown slot and quality count as a robe of 仙')
})

test('an item above its holder counts as one of his realm, doubled unless his realm is suppressed', () => {
  // For a holder of realm 3 the tier 5 sword counts as one of tier 3, 53280, and doubles to 106560
  // unless suppressed. A holder at or above the item's tier gets its full value without doubling,
  // and codes that are not equipment give 0.
  const cases: [string, number, number, number][] = [
    ['A5A3', 5, 5333280, 5333280],
    ['A5A3', 9, 5333280, 5333280],
    ['A5A3', 3, 106560, 53280],
    ['A5A3', 0, 0, 0],
    ...['B5A3', 'C5A3', 'Y0A5', 'E005', 'xxxx'].map((code): [string, number, number, number] => [
      code,
      9,
      0,
      0,
    ]),
  ]
  for (const [code, djj, normal, suppressed] of cases)
    assert.deepEqual(
      [equipZhanLiOf(code, djj), equipZhanLiCap(code, djj)],
      [normal, suppressed],
      `${code} ${djj}`,
    )
})

test('combat power is written in 万 亿 兆 京 垓, halves rounded up, never carried into the next unit', () => {
  // The unit is chosen before rounding, so 99999999 stays in 万 and shows 10000.0 instead of 1.0亿.
  // 万 and 亿 take one decimal, larger units two. From 1e41 the quotient by 1e20 reaches 1e21, where
  // JavaScript itself changes to exponent notation, hence the separate form with a power of ten.
  const cases: [number, string][] = [
    [0, '0'],
    [9999, '9999'],
    [10000, '1.0万'],
    [12499, '1.2万'],
    [12500, '1.3万'],
    [99994999, '9999.5万'],
    [99999999, '10000.0万'],
    [1e8, '1.0亿'],
    [123456789012, '1234.6亿'],
    [999999999999, '10000.0亿'],
    [1e12, '1.00兆'],
    [1066666666560, '1.07兆'],
    [1e16, '1.00京'],
    [15999999999999840, '1.60京'],
    [1e20, '1.00垓'],
    [1.23456e25, '123456.00垓'],
    [1e41, '1.00×10^21垓'],
    [1.234e45, '1.23×10^25垓'],
  ]
  for (const [zl, text] of cases) assert.equal(fmtZl(zl), text)
})
