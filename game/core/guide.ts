/** 大道启示: the guide to the whole game, and whether the main screen has offered it yet. */
import { artifacts } from './guide/artifacts'
import { basics, firstSteps, resources } from './guide/beginning'
import { features } from './guide/features'
import { fights } from './guide/fights'
import { gates } from './guide/gates'
import { transcendence } from './guide/transcendence'
import type { Save } from './save'

export { HEAD_MARK } from './guide/wording'

interface GuideTab {
  name: string
  /** Worded when they are read, with the rules' own numbers. The save only says in which unit fortune is told. */
  items(save: Save): string[]
}

export const TABS: readonly GuideTab[] = [
  { name: '起步建议', items: firstSteps },
  { name: '修行基础', items: basics },
  { name: '资源获取', items: resources },
  { name: '玩法简述', items: features },
  { name: '斗法说明', items: fights },
  { name: '天降神器', items: artifacts },
  { name: '突破条件', items: gates },
  { name: '超脱', items: transcendence },
]

export function shouldShow(save?: Save | null): boolean {
  return !save?.guideShown
}

export function markShown(save?: Save | null): void {
  if (save) save.guideShown = 1
}
