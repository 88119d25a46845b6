// What the update notice and the guide have in common: pages of paragraphs in a sheet that keeps its size.
import { type Block, INK, ink, text } from '../../screen'

export const READING = { width: 690, height: 1080 }

/** Where a paragraph opens with its topic and a colon. */
const TOPIC = /^[^，。；：]{1,16}：/

/** The topic stands out, so that the eye finds its way down a long page. */
export function bullet(paragraph: string): Block {
  const [topic = ''] = TOPIC.exec(paragraph) ?? []
  return text([ink(`· ${topic}`, INK.text, true), paragraph.slice(topic.length)], { leading: 1.55 })
}
