/**
 * 命名: the gate that every name a player chooses passes before it is stored. Built-in word lists judge first; the
 * host's text check judges too where there is one. Three refused names in a day close all naming until the next.
 * The player never learns which word was found.
 */
import { secCloudEnv } from './config'
import { effDay } from './day'
import { squeeze } from './names'
import { listOf, recordOf, strictAmount, textOf } from './repair'
import type { Save } from './save'
import {
  type Category,
  FANJIAN,
  LATIN,
  POL_GIVEN,
  POL_LATIN,
  POL_NAMES,
  POL_SIM,
  POL_SURNAME,
  POL_TITLES,
  WORDS,
} from './secWords'

/** The dao name of a new save. */
export const DEFAULT_NAME = '岚道友'
/** What stands in for a stored name that has to go. */
export const FALLBACK = { disciple: '无名弟子', xianBao: '无名仙宝', zongMen: '无名宗' }
const BAD_LIMIT = 3
export const PEN_MSG = `今日提交不合规名称已达 ${BAD_LIMIT} 次，命名功能今日已停用`

const CLOUD_FN = 'secCheck'
const CLOUD_MS = 1400
/** The host's number for texts of a profile. */
const SCENE_PROFILE = 1

/** `cat` and `word` serve diagnostics only. */
type LocalResult = { ok: true } | { ok: false; cat: Category; word: string }

interface CloudResult {
  ok: boolean
  suggest?: string
  label?: unknown
  skipped?: string // why there is no verdict
}

/** `msg` tells the player why a name is refused, and is empty when it passes. */
type OnVerdict = (ok: boolean, msg: string) => void

type Checked =
  | { ok: false; locked: true; n: number }
  | { ok: false; local: true; cat: Category; n: number; locked: boolean }
  | { ok: true; local: false }
  | { ok: true; pending: true }

const PASS: LocalResult = { ok: true }
const hit = (cat: Category, word: string): LocalResult => ({ ok: false, cat, word })
const asText = (value: unknown) => String(value ?? '')

// ---- Texts brought to one form

function norm(text: unknown): string {
  return asText(text)
    .replace(/[！-～]/g, wide => String.fromCharCode(wide.charCodeAt(0) - 0xfee0))
    .replace(/[^\u4e00-\u9fa5a-zA-Z0-9]/g, '')
    .toLowerCase()
}

/** The Chinese characters alone, simplified. */
function hanRaw(text: unknown): string {
  return asText(text)
    .replace(/[^\u4e00-\u9fa5]/g, '')
    .replace(/./g, char => FANJIAN[char] ?? char)
}

const SIM_IDX = new Map<string, string>()
for (const group of POL_SIM) {
  for (const char of group) if (!SIM_IDX.has(char)) SIM_IDX.set(char, group[0])
}

const fold = (han: string) => han.replace(/./g, char => SIM_IDX.get(char) ?? char)

/** The same with look-alike characters folded into one. */
function polNorm(text: unknown): string {
  return fold(hanRaw(text))
}

// The lists in the form in which they are looked up.
const NAMES = POL_NAMES.map(polNorm).filter(name => name.length >= 2)
const GIVEN = POL_GIVEN.map(polNorm).filter(name => name.length >= 2)
const ENTRIES: { cat: Category; word: string; form: string }[] = []
for (const cat of Object.keys(WORDS) as Category[]) {
  for (const word of WORDS[cat]) {
    const form = norm(word)
    if (form) ENTRIES.push({ cat, word, form })
  }
}

// ---- The word lists

/** Insertions, deletions and substitutions between two texts; 2 when their lengths alone are that far apart. */
export function editDist(a: string, b: string): number {
  if (Math.abs(a.length - b.length) > 1) return 2
  let above = Array.from({ length: b.length + 1 }, (_, j) => j)
  for (let i = 1; i <= a.length; i++) {
    const row = [i]
    for (let j = 1; j <= b.length; j++) {
      const swap = above[j - 1] + (a[i - 1] === b[j - 1] ? 0 : 1)
      row.push(Math.min(swap, above[j] + 1, row[j - 1] + 1))
    }
    above = row
  }
  return above[b.length]
}

/** Two-character names are left out: one character off, they are just any name. */
function nearName(text: string, name: string): boolean {
  if (name.length < 3) return false
  for (let at = text.indexOf(name[0]); at >= 0; at = text.indexOf(name[0], at + 1)) {
    const part = text.slice(at, at + name.length)
    if (part.length === name.length && editDist(part, name) <= 1) return true
  }
  return false
}

function holdsTitle(text: string): boolean {
  if (POL_TITLES.strong.some(title => text.includes(title))) return true
  return POL_TITLES.weak.some(title => POL_SURNAME.some(surname => text.includes(surname + title)))
}

/** Posing as somebody who holds a high office. */
export function polHit(text: unknown): LocalResult {
  const letters = asText(text)
    .toLowerCase()
    .replace(/[^a-z]/g, '')
  if (POL_LATIN.some(name => name.length >= 4 && letters.includes(name))) return hit('pol', '#latin')
  const han = hanRaw(text)
  if (holdsTitle(han)) return hit('pol', '#title')
  const folded = fold(han)
  for (const name of NAMES) {
    if (folded.includes(name)) return hit('pol', '#name')
    if (nearName(folded, name)) return hit('pol', '#near')
  }
  return GIVEN.some(name => folded.includes(name)) ? hit('pol', '#given') : PASS
}

const isLetter = (char: string) => /[a-z0-9]/.test(char)

function holdsWord(text: string, word: string): boolean {
  for (let at = text.indexOf(word); at >= 0; at = text.indexOf(word, at + 1)) {
    if (!isLetter(text.charAt(at - 1)) && !isLetter(text.charAt(at + word.length))) return true
  }
  return false
}

export function latinHit(text: unknown): LocalResult {
  const lower = asText(text).toLowerCase()
  const word = LATIN.find(entry =>
    entry.length >= 4 ? lower.includes(entry) : entry && holdsWord(lower, entry),
  )
  return word ? hit('abuse', word) : PASS
}

export function localHit(text: unknown): LocalResult {
  const political = polHit(text)
  if (!political.ok) return political
  const latin = latinHit(text)
  if (!latin.ok) return latin
  const form = norm(text)
  const entry = ENTRIES.find(listed => form.includes(listed.form))
  return entry ? hit(entry.cat, entry.word) : PASS
}

/** The name as typed and, since most features store it so, without white space: "s b" would be a word there. */
function judge(name: unknown): LocalResult {
  const typed = asText(name)
  const result = localHit(typed)
  return result.ok && /\s/.test(typed) ? localHit(squeeze(typed)) : result
}

// ---- Refused names of the day

type Pen = NonNullable<Save['secPen']>

/** Without a save the record is a throwaway: then nothing is counted. */
function pen(save: Save | undefined): Pen {
  const stored = recordOf(save?.secPen)
  const day = effDay(textOf(stored.day))
  const record = Object.assign(stored, { day, n: stored.day === day ? strictAmount(stored.n) : 0 })
  if (save) save.secPen = record
  return record
}

export function penUsed(save: Save | undefined): number {
  return pen(save).n
}

export function penLeft(save: Save | undefined): number {
  return Math.max(0, BAD_LIMIT - penUsed(save))
}

/** Ask before opening an input for a name; when true, show PEN_MSG instead. */
export function penLocked(save: Save | undefined): boolean {
  return penLeft(save) === 0
}

function strike(save: Save | undefined): number {
  return ++pen(save).n
}

function penTip(n: number, cloud = false): string {
  if (n >= BAD_LIMIT) return PEN_MSG
  const head = cloud ? '名称未通过内容安全检测' : '名称含不当内容'
  return `${head}，请更换后再试（今日第 ${n}/${BAD_LIMIT} 次）`
}

// ---- The host's text check

function cloudReady(): boolean {
  return secCloudEnv !== '' && typeof wx !== 'undefined' && typeof wx.cloud?.callFunction === 'function'
}

let cloudUp = false

/** Once per run; after a failure the next call tries again. */
function initCloud(): boolean {
  if (cloudUp || !cloudReady()) return cloudUp
  try {
    wx.cloud!.init({ env: secCloudEnv, traceUser: false })
    cloudUp = true
  } catch {}
  return cloudUp
}

/** The function's answer, or the host's own inside it, carries the verdict; a missing one lets the name pass. */
function readAnswer(result: unknown): CloudResult {
  const outer = recordOf(result)
  const inner = recordOf(outer.result)
  const suggest = textOf(inner.suggest) || textOf(outer.suggest)
  if (!suggest) return { ok: true, skipped: `errcode:${outer.errcode ?? 'n/a'}` }
  return suggest === 'pass'
    ? { ok: true, suggest }
    : { ok: false, suggest, label: inner.label ?? outer.label }
}

/** Answers exactly once, after CLOUD_MS at the latest: a slow or missing service never holds a name up. */
function checkCloud(text: unknown, cb: (result: CloudResult) => void): void {
  let answered = false
  const answer = (result: CloudResult) => {
    if (answered) return
    answered = true
    clearTimeout(timer)
    cb(result)
  }
  const timer = setTimeout(() => answer({ ok: true, skipped: 'timeout' }), CLOUD_MS)
  initCloud()
  try {
    wx.cloud!.callFunction({
      name: CLOUD_FN,
      data: { content: asText(text), scene: SCENE_PROFILE },
      success: reply => answer(readAnswer(reply.result)),
      fail: () => answer({ ok: true, skipped: 'fail' }),
    })
  } catch {
    answer({ ok: true, skipped: 'throw' })
  }
}

// ---- The gate

/**
 * Judges a name; the caller stores it only after `cb` said ok, and writes the save after a refusal, which counts.
 * `cb` runs once: before this returns, or later when the host's text check is asked.
 */
export function check(save: Save | undefined, text: string, cb: OnVerdict): Checked
/** Without a save nothing is counted and nothing locks. */
export function check(text: string, cb: OnVerdict): Checked
export function check(
  first: Save | string | undefined,
  second: string | OnVerdict,
  third?: OnVerdict,
): Checked {
  const bare = typeof first === 'string' || typeof second === 'function'
  const save = bare ? undefined : first
  const text = bare ? first : second
  const cb = typeof second === 'function' ? second : third!

  if (penLocked(save)) {
    cb(false, PEN_MSG)
    return { ok: false, locked: true, n: penUsed(save) }
  }
  const local = judge(text)
  if (!local.ok) {
    const n = strike(save)
    cb(false, penTip(n))
    return { ok: false, local: true, cat: local.cat, n, locked: n >= BAD_LIMIT }
  }
  if (!cloudReady()) {
    cb(true, '')
    return { ok: true, local: false }
  }
  checkCloud(text, result => {
    if (result.ok) cb(true, '')
    else cb(false, penTip(strike(save), true))
  })
  return { ok: true, pending: true }
}

// ---- Names already stored

/** Replaces every stored name that the word lists refuse; returns a tag for each. */
export function cleanNames(save: Save): string[] {
  const tags: string[] = []
  const clean = (owner: object, key: string | number, instead: string, tag: string) => {
    if (judge(textOf(Reflect.get(owner, key))).ok) return
    Reflect.set(owner, key, instead)
    tags.push(tag)
  }
  clean(save, 'userName', DEFAULT_NAME, 'userName')
  listOf(recordOf(save.zhuTian).list).forEach((disciple, i) => {
    clean(recordOf(disciple), 'name', FALLBACK.disciple, `disciple:${i}`)
  })
  const pets = listOf(recordOf(save.petXing).names)
  pets.forEach((_, i) => {
    clean(pets, i, '', `pet:${i}`)
  })
  listOf(recordOf(save.xianBao).slots).forEach((slot, i) => {
    clean(recordOf(slot), 'name', FALLBACK.xianBao, `xianBao:${i}`)
  })
  clean(recordOf(save.zongMen), 'name', FALLBACK.zongMen, 'zongMen')
  return tags
}

/**
 * The start-up's look at all stored names. `cb` learns whether names were replaced that the caller has yet to write:
 * at once, or later when the host's text check is asked about the dao name.
 */
export function audit(save: Save | undefined, cb: (reset: boolean, fixed: string[]) => void): boolean {
  if (!save) {
    cb(false, [])
    return false
  }
  const fixed = cleanNames(save)
  if (!cloudReady() || fixed.includes('userName')) {
    cb(fixed.length > 0, fixed)
    return fixed.length > 0
  }
  checkCloud(save.userName, result => {
    if (!result.ok) {
      save.userName = DEFAULT_NAME
      fixed.push('userName:cloud')
    }
    cb(!result.ok, fixed)
  })
  return false
}
