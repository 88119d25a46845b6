// The game draws its whole screen in every frame, and nearly every frame is the one before. Painting it again would
// only heat the phone. So the page's canvas follows a frame's calls along those of the last frame, and begins to paint
// at the first that differs. This rests on one promise of the game: a frame covers all that the frames before it left.
//
// A frame is whatever is drawn until the page's script next comes to rest.

type Context = CanvasRenderingContext2D
type Method = (...args: unknown[]) => unknown
/** Does a noted call on the real context. */
type Stroke = (args: unknown[]) => void

/** Operations that answer something: all that came before them has to be done. */
const ASKS = /^(get|is|measure|create)/
const MAKES_GRADIENT = /^create\w+Gradient$/

/** The last frame's calls, as far as the running frame has not yet written over them. */
const calls: { stroke: Stroke; args: unknown[] }[] = []
/** Calls of the running frame so far. */
let made = 0
let frame: 'none' | 'same' | 'painting' = 'none'
/** The same calls would no longer give what the canvas shows. */
let outdated = false

/** How each gradient was made: the game may make the same one anew for every frame. */
const recipes = new WeakMap<object, string>()
/** Pictures and canvases that tell when they change. */
const watched = new WeakSet<object>()

function alike(a: unknown, b: unknown): boolean {
  if (typeof a !== 'object' || typeof b !== 'object' || !a || !b) return a === b
  if (watched.has(a)) return a === b
  // Of a list the game may have changed the very one that was noted: `keep` holds a copy.
  if (Array.isArray(a) && Array.isArray(b)) return allAlike(a, b)
  return recipes.has(a) && recipes.get(a) === recipes.get(b)
}

function allAlike(a: unknown[], b: unknown[]): boolean {
  if (a.length !== b.length) return false
  for (let i = 0; i < a.length; i++) if (!alike(a[i], b[i])) return false
  return true
}

function keep(args: unknown[]): unknown[] {
  for (let i = 0; i < args.length; i++) {
    const arg = args[i]
    if (Array.isArray(arg)) args[i] = arg.slice()
  }
  return args
}

/** Paints what the running frame has been spared so far; the rest of it is painted as it comes. */
function catchUp(): void {
  if (frame !== 'same') return
  frame = 'painting'
  for (let i = 0; i < made; i++) calls[i].stroke(calls[i].args)
}

function endFrame(): void {
  if (made < calls.length) catchUp()
  calls.length = made
  frame = 'none'
}

function note(stroke: Stroke, args: unknown[]): void {
  if (frame === 'none') {
    frame = outdated ? 'painting' : 'same'
    outdated = false
    made = 0
    Promise.resolve().then(endFrame)
  }
  if (frame === 'same') {
    const last = calls[made]
    if (last?.stroke === stroke && allAlike(last.args, args)) {
      made++
      return
    }
    catchUp()
  }
  stroke(args)
  calls[made++] = { stroke, args: keep(args) }
}

/** To be called before a change that the calls do not show. */
function outdate(): void {
  catchUp()
  outdated = true
}

/** A stop that comes after the gradient's first use changes what has been noted with it. */
const used = new WeakSet<object>()

function withRecipe(gradient: CanvasGradient, recipe: string): CanvasGradient {
  recipes.set(gradient, recipe)
  gradient.addColorStop = (at, color) => {
    if (used.has(gradient)) outdate()
    CanvasGradient.prototype.addColorStop.call(gradient, at, color)
    recipes.set(gradient, `${recipes.get(gradient)};${at} ${color}`)
  }
  return gradient
}

function noting(real: Context, name: string, method: Method): Method {
  if (MAKES_GRADIENT.test(name)) {
    return (...args) => withRecipe(method.apply(real, args) as CanvasGradient, `${name} ${args}`)
  }
  if (ASKS.test(name)) {
    return (...args) => {
      catchUp()
      return method.apply(real, args)
    }
  }
  const stroke: Stroke = args => method.apply(real, args)
  return (...args) => note(stroke, args)
}

/** A context with all that the browser's own has. */
function standIn(real: Context): Context {
  const members: PropertyDescriptorMap = {}
  for (const [name, { value, get, set }] of Object.entries(
    Object.getOwnPropertyDescriptors(CanvasRenderingContext2D.prototype),
  )) {
    if (name === 'canvas') members[name] = { value: real.canvas }
    else if (get && set) {
      const stroke: Stroke = args => set.call(real, args[0])
      members[name] = {
        get: noting(real, 'get', get),
        set(style) {
          if (typeof style === 'object' && style) used.add(style)
          note(stroke, [style])
        },
      }
    } else if (typeof value === 'function') members[name] = { value: noting(real, name, value) }
  }
  return Object.create(null, members)
}

/** Setting a canvas's size empties it, also when the size stays. */
function watchSize(canvas: HTMLCanvasElement): void {
  for (const side of ['width', 'height']) {
    const { get, set } = Object.getOwnPropertyDescriptor(HTMLCanvasElement.prototype, side)!
    Object.defineProperty(canvas, side, {
      get,
      set(pixels) {
        outdate()
        set!.call(canvas, pixels)
      },
    })
  }
}

function handOut(canvas: HTMLCanvasElement, dress: (real: Context) => Context): void {
  const getContext = canvas.getContext.bind(canvas)
  let context: Context | undefined
  watchSize(canvas)
  Object.assign(canvas, { getContext: () => (context ??= dress(getContext('2d')!)) })
}

/** A page that does not tell what its contexts can do is painted in every frame. */
const possible = typeof CanvasRenderingContext2D === 'function'

/** For the canvas on the page. */
export function paintChangesOnly(canvas: HTMLCanvasElement, pixelRatio: () => number): void {
  if (!possible) return
  handOut(canvas, real => {
    const context = standIn(real)
    // The system may take a canvas's memory away. It comes back empty, and without the game's standing scale.
    canvas.addEventListener('contextrestored', () => {
      outdate()
      real.setTransform(pixelRatio(), 0, 0, pixelRatio(), 0, 0)
    })
    // Older web views tell of no such loss; it happens while the game is out of sight.
    document.addEventListener('visibilitychange', outdate)
    return context
  })
}

/** For a canvas off the page: whatever is done with it may change the frames that show it. */
export function watchCanvas(canvas: HTMLCanvasElement): void {
  if (!possible) return
  watched.add(canvas)
  // One that has lost its memory comes back without a size: so its owner sees that it must be drawn anew.
  canvas.addEventListener('contextrestored', () => (canvas.width = 0))
  handOut(
    canvas,
    real =>
      new Proxy(real, {
        get(_, name) {
          outdate()
          const member = Reflect.get(real, name)
          return typeof member === 'function' ? member.bind(real) : member
        },
        set: (_, name, value) => Reflect.set(real, name, value),
      }),
  )
}

export function watchPicture(picture: HTMLImageElement): void {
  if (!possible) return
  watched.add(picture)
  picture.addEventListener('load', outdate)
}
