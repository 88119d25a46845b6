/*
 * Feeds saves with known equipment codes through the lookups that choose icons, names, colours and
 * figure layers, and compares the results literally. Cards and figure read the same list by
 * position, so the first entry supplies the jian picture in both and the third the guan picture.
 */
import assert from 'node:assert/strict'
import { test } from 'node:test'
import { paperDoll, slotVisual, visualTier } from '../../game/core/visual'
import { saveOf } from '../fixtures'

test('slot cards and the paper doll show what is worn', () => {
  const save = saveOf({ usingEquip: ['A3A3', 'A10B4', 'xxxx', 'E005'], xingBie: 1 })
  assert.deepEqual(
    [0, 1, 2, 3].map(slotDex => slotVisual(save, slotDex)),
    [
      {
        slot: 0,
        code: 'A3A3',
        icon: '/images/jian_a3.png',
        name: '太白莲台(金丹)',
        color: '#FF8000',
        bg: '#623517',
        border: '#bc6633',
      },
      {
        slot: 1,
        code: 'A10B4',
        icon: '/images/yi_a6.png',
        name: '太清羽仙袍(真仙)',
        color: '#FF0000',
        bg: '#63211c',
        border: '#c94446',
      },
      {
        slot: 2,
        code: 'xxxx',
        icon: '/images/guan_a1.png',
        name: '无',
        color: '#999999',
        bg: '#F5F5F5',
        border: '#D9D9D9',
      },
      {
        slot: 3,
        code: 'E005',
        icon: '/images/xie_a1.png',
        name: '昊天塔(神器)',
        color: '#99CCFF',
        bg: '#F5F5F5',
        border: '#D9D9D9',
      },
    ],
  )
  assert.deepEqual(paperDoll(save), {
    head: '/images/head1.png',
    putuan: '/images/putuan.png',
    jian: '/images/jian_b3.png',
    yi: '/images/yi_b6.png',
    guan: '',
  })
  // Bare slots differ by layer: jian and guan become empty paths, while yi falls back to its first
  // picture.
  assert.deepEqual(paperDoll(saveOf({ usingEquip: ['xxxx', 'xxxx', 'A0C5', 'A5D5'], xingBie: 0 })), {
    head: '/images/head0.png',
    putuan: '/images/putuan.png',
    jian: '',
    yi: '/images/yi_b1.png',
    guan: '/images/guan_b1.png',
  })
  // The number after the leading letter chooses the picture and is held between 1 and 6: A14
  // shares 6 with A6, while A0, an empty slot and undefined give 1.
  assert.deepEqual(['A14A5', 'A7A0', 'A6A0', 'A0A0', 'xxxx', undefined].map(visualTier), [6, 6, 6, 1, 1, 1])
})
