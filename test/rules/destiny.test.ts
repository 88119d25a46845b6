import assert from 'node:assert/strict'
import { test } from 'node:test'
import { fromStr, MAX_JING_JIE, rows, summary } from '../../game/core/destiny'

test('the rows of a natal treasure tell its layers, shares and power', () => {
  const natal = fromStr('1000,59,59,59,59,59;5000,5000')
  assert.deepEqual(rows(natal), [
    {
      jj: 1,
      name: '炼气期',
      wxs: [9, 9, 9, 9, 9],
      min: 9,
      max: 9,
      per: 5000,
      perStr: '50.00%',
      chongStr: ['九重', '九重', '九重', '九重', '九重'],
      acZl: 2160,
      zl: 1080,
    },
    {
      jj: 2,
      name: '筑基期',
      wxs: [5, 5, 5, 5, 5],
      min: 5,
      max: 5,
      per: 5000,
      perStr: '50.00%',
      chongStr: ['五重', '五重', '五重', '五重', '五重'],
      acZl: 13200,
      zl: 6600,
    },
  ])
})

test('texts of every kind are read', () => {
  type Sums = [jj: number, xjj: number, zhanLi: number, zhanLiTotal: number]
  const cases: [text: string | undefined, shares: string[], sums: Sums][] = [
    [undefined, [], [0, 0, 0, 0]],
    ['', [], [0, 0, 0, 0]],
    ['damaged', [], [0, 0, 0, 0]],
    ['0,1,0,0,0,0', ['0.00%'], [0, 0, 0, 0]],
    ['1000,11,11,11,11,11', ['10.00%', '10.00%'], [2, 1, 288, 2880]],
    ['1000,101,101,101,101,101', ['10.00%'], [1, 1, 24, 240]], // a realm without layers ends the rows
    ['1000,111,101,111,111,111', ['10.00%', '0.00%', '10.00%'], [3, 1, 2688, 26880]], // 筑基期 lacks wood
    ['20000,1,1,1,1,1', ['0.01%'], [1, 1, 0, 240]],
    ['1000,11,11,11,11,11;x,1537', ['10.00%', '15.37%'], [2, 1, 429, 2880]],
    [' +1000x,1,1,1,1,1;0;rest', ['10.00%'], [1, 1, 24, 240]],
  ]
  for (const [text, shares, [jj, xjj, zhanLi, zhanLiTotal]] of cases) {
    const { rows: all, ...sums } = summary(fromStr(text))
    const shown = all.map(row => row.perStr)
    assert.deepEqual(shown, shares, text)
    assert.deepEqual(sums, { count: shares.length, jj, xjj, zhanLi, zhanLiTotal }, text)
  }
})

test('each realm is measured by its plainest sword, up to the last one without loss', () => {
  const nines = '9'.repeat(MAX_JING_JIE + 1) // the digit beyond the last realm is not read
  const all = rows(fromStr(`10000,${Array(5).fill(nines).join()}`))
  assert.equal(all.length, MAX_JING_JIE)
  for (const { jj, acZl } of all) assert.equal(acZl, 36 * Number('6'.repeat(jj) + '0'))
  assert.equal(all[MAX_JING_JIE - 1].zl, 36 * 666666666666660)
})
