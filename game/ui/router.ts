// Scenes by name, and the stack of names whose top is on the screen.
import { guard, undo } from './guard'
import { opened } from './loop'
import { get } from './runtime'
import type { Params, Scene } from './scene'

const scenes = new Map<string, Scene>()
/** What loads a scene that has not been entered yet. */
const loaders = new Map<string, () => void>()
let stack: string[] = []

export function register(name: string, scene: Scene): void {
  scenes.set(name, scene)
}

/** Names a scene whose module waits until its first entry; `load` makes it register. */
export function announce(name: string, load: () => void): void {
  loaders.set(name, load)
}

function exists(name: string): boolean {
  if (!scenes.has(name)) loaders.get(name)?.()
  return scenes.has(name)
}

export function current(): Scene | undefined {
  return scenes.get(stack[stack.length - 1])
}

export function depth(): number {
  return stack.length
}

export function clear(): void {
  stack = []
}

function change(next: string[], params: Params): void {
  opened()
  current()?.onExit()
  stack = next
  const G = get()
  if (G) G.scene = stack[stack.length - 1]
  current()?.onEnter(params)
}

/** False when no such scene exists; then nothing has changed. */
export function replace(name: string, params: Params = {}): boolean {
  if (!exists(name)) return false
  change([name], params)
  return true
}

/** False when no such scene exists; then nothing has changed. */
export function push(name: string, params: Params = {}): boolean {
  if (!exists(name)) return false
  try {
    change([...stack, name], params)
  } catch (error) {
    // Nobody is left on a screen that could not be entered. The screen below may write the save on entry.
    undo()
    back()
    throw error
  }
  return true
}

/** False on the last scene, which is never left. */
export function back(): boolean {
  if (stack.length <= 1) return false
  // The shell's back key comes here without a tap around it, and an error would make it leave the game.
  guard(change)(stack.slice(0, -1), {})
  return true
}
