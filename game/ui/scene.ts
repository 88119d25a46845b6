// A scene is one full screen.
import type { Runtime } from './runtime'

export type Params = Record<string, unknown>

export interface Scene {
  name: string
  /** Called whenever the scene comes on top, also on the way back to it (then with an empty record). */
  onEnter(params: Params): void
  onExit(): void
  /** Draws one complete frame, its background included. */
  render(ctx: CanvasRenderingContext2D, G: Runtime): void
  /** A tap; `type` is always 'end'. */
  onTouch(type: string, x: number, y: number, G?: Runtime): void
  /** One step of a drag; positive when the finger moves up. */
  onScroll(dy: number): void
}

const nothing = () => {}

export function Scene(options: Partial<Scene> & { name: string }): Scene {
  return {
    onEnter: nothing,
    onExit: nothing,
    render: nothing,
    onTouch: nothing,
    onScroll: nothing,
    ...options,
  }
}
