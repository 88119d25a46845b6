// Small builders and checks that the tests of many rules share.
import assert from 'node:assert/strict'
import { defaultSave } from '../game/core/data'
import { getGoods } from '../game/core/items'
import type { Save } from '../game/core/save'
import { LEGACY_SHEN_QI, SHEN_QI, XIAN_SHEN_QI } from '../game/core/tianShenQi'

/** A new player's save with these fields in place of its own, whole and unchecked: they may be damaged ones. */
export function saveOf(fields: object): Save {
  return Object.assign(defaultSave(), fields)
}

/** Loads a module as a new process would: `fresh('game/utils/storage')`. */
export function fresh<T>(name: string): T {
  const path = require.resolve(`../${name}`)
  delete require.cache[path]
  return require(path)
}

/** Loads a module for which another one hands out these values: `freshWith('game/core/config', { giftCode }, …)`. */
export function freshWith<T>(other: string, values: object, name: string): T {
  const module = require.cache[require.resolve(`../${other}`)]!
  const { exports } = module
  module.exports = { ...exports, ...values }
  try {
    return fresh(name)
  } finally {
    module.exports = exports
  }
}

/** The code of the heavenly artifact of a kind. */
export function artifact(kind: string): string {
  const found = [...SHEN_QI, ...XIAN_SHEN_QI, ...LEGACY_SHEN_QI].find(one => one.kind === kind)
  return found?.code ?? assert.fail(`no artifact of the kind ${kind}`)
}

export const nameOf = (code: string) => getGoods(code).name

/** `A1A0×2 B1A0×1` */
export function counted(rows: { code: string; count: number }[]): string {
  return rows.map(row => `${row.code}×${row.count}`).join(' ')
}

export function times<T>(count: number, value: T): T[] {
  return Array(count).fill(value)
}

/** Compares the fields that `expected` names. */
export function has(actual: object | null | undefined, expected: object, message?: string): void {
  const fields = Object.entries(actual ?? {}).filter(([key]) => key in expected)
  assert.deepEqual(Object.assign({}, ...fields.map(([key, value]) => ({ [key]: value }))), expected, message)
}
