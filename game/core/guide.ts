/** 大道启示: the guide to the whole game, and whether the main screen has offered it yet. */
import type { Save } from './save'

/** A line that begins with it heads a group of lines. */
export const HEAD_MARK = '◆'

export interface GuideTab {
  name: string
  /** Put into words when they are read: their numbers are the rules' own. */
  items(): string[]
}

export const TABS: readonly GuideTab[] = [
  '起步建议',
  '修行基础',
  '资源获取',
  '玩法简述',
  '斗法说明',
  '天降神器',
  '突破条件',
  '超脱',
].map(name => ({ name, items: () => [] }))

export function shouldShow(save?: Save | null): boolean {
  return !save?.guideShown
}

export function markShown(save?: Save | null): void {
  if (save) save.guideShown = 1
}
