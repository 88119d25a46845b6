/**
 * Once in the life of a save, every name that the player has chosen gives way to the one that the game would give:
 * such names may be older than the naming gate. What is chosen afterwards stays.
 */
import { isRecord, listOf, recordOf, textOf } from './repair'
import type { Save } from './save'
import { DEFAULT_NAME, FALLBACK } from './secCheck'
import { defaultNameAt } from './zhutian'

/** The save's field that says it has been done. */
const FLAG = 'nameReset'

/** Answers with a tag for each name that changed. Makes no record that is missing, and draws nothing. */
export function resetAll(save?: Save | null): string[] {
  if (!isRecord(save) || save[FLAG]) return []
  const tags: string[] = []
  const put = (owner: object, key: string | number, name: string, tag: string) => {
    if (Reflect.get(owner, key) === name) return
    Reflect.set(owner, key, name)
    tags.push(tag)
  }
  if (typeof save.userName === 'string') put(save, 'userName', DEFAULT_NAME, 'userName')
  listOf(save.zhuTian?.list).forEach((disciple, i) => {
    if (!isRecord(disciple)) return
    put(disciple, 'name', defaultNameAt(String(disciple.id || `#${i}`)), `disciple:${disciple.id || i}`)
  })
  listOf(save.petXing?.names).forEach((name, i, names) => {
    if (name) put(names, i, '', `pet:${i}`)
  })
  listOf(save.xianBao?.slots)
    .map(recordOf)
    .forEach((slot, i) => {
      if (textOf(slot.name)) put(slot, 'name', '', `xianBao:${i}`)
    })
  // A sect without a name has not been founded.
  if (textOf(save.zongMen?.name)) put(save.zongMen, 'name', FALLBACK.zongMen, 'zongMen')
  save[FLAG] = 1
  return tags
}
