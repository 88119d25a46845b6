// What every notice is made of.
import { QD_SHEN, qualityColors, qualityNames } from '../config'
import { roundTo, wholePercent } from '../numbers'

export interface Cell {
  text: string
  /** '' = the panel's own text colour. */
  color: string
}

export interface Row {
  cells: Cell[]
  /** Drawn on a highlight band. */
  hl: boolean
}

/** A table; every column has the same width, and its texts never wrap: keep them short. */
export interface Section {
  name: string
  head: Cell[]
  rows: Row[]
}

export interface Notice {
  title: string
  sections: Section[]
  notes: string[]
}

/** Quality words by quality digit; the divine grade 神 stands outside this list. */
export const QD_NAME = qualityNames.slice(0, QD_SHEN)

export function cell(text: string, color = ''): Cell {
  return { text, color }
}

/** Cells in the panel's own colour. */
export function cells(...texts: string[]): Cell[] {
  return texts.map(text => cell(text))
}

export function row(cells: Cell[], hl = false): Row {
  return { cells, hl }
}

/** A table without colours. */
export function table(name: string, head: string[], rows: string[][]): Section {
  return { name, head: cells(...head), rows: rows.map(texts => row(cells(...texts))) }
}

/** A value that is already in percent points, with up to two decimals. */
export function pct(v: number): string {
  return `${roundTo(v, 2)}%`
}

/** A rate between 0 and 1, in whole percent. */
export function pctRate(v: number): string {
  return `${wholePercent(v)}%`
}

/** The colour of a quality digit 0..4, '' for any other. */
export function qc(qd: number): string {
  return qualityColors[QD_NAME[qd]] ?? ''
}

/** Head of a quality table: a blank cell, then the first `n` qualities. */
export function qdHead(n = 0): Cell[] {
  return [cell(''), ...QD_NAME.slice(0, n || QD_NAME.length).map((name, qd) => cell(name, qc(qd)))]
}

/** The indexes of a list by rarity: tier 0 first, and within a tier as they stand. */
export function tierOrder(list: readonly { tier: number }[], tiers: number): number[] {
  const order: number[] = []
  for (let tier = 0; tier < tiers; tier++) order.push(...[...list.keys()].filter(i => list[i].tier === tier))
  return order
}
