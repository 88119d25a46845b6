// Builds both hosts' folders from the one source in game/:
//   dist/minigame  for the mini-game host: its settings file, all modules and their loader in one script, the pictures
//   dist/web       for the Android shell and browsers: the page, the platform layer, all modules in one script
import { cp, mkdir, readFile, rm, writeFile } from 'node:fs/promises'
import { dirname, join, relative, sep } from 'node:path'
import { pathToFileURL } from 'node:url'
import { build, transform } from 'esbuild'
import { compile, moduleOf, sources } from './modules.mjs'

/** Where everything built goes. Two runs side by side each name a folder of their own. */
export const DIST = process.env.DIST || 'dist'

const SHIM = join('game', 'wx-shim.ts')
const SHIM_PARTS = join('game', 'host') + sep
const LOADER = join('game', 'host', 'loader.ts')
const ENTRY = 'game.js'
const SETTINGS = 'game/core/config/app.ts'
const PICTURES = ['images', 'pkgPlay/images']

async function write(path, text) {
  await mkdir(dirname(path), { recursive: true })
  await writeFile(path, text)
}

async function copyPictures(out) {
  for (const dir of PICTURES) await cp(join('game', dir), join(out, dir), { recursive: true })
}

/** The name by which a module asks for others. No tool of a host takes it for the host's own `require`. */
const REQUEST = '__request'

/** What the page gives the game's script as global names. */
const OWN_NAMES =
  'var {defineModule:__wxDefineModule,load:require,root:module}=loader,exports=module.exports;'

/**
 * Joins the modules into one script. Each registers under its key and runs at its first request; the entry runs last,
 * as a plain script. A page has loaded the loader before; elsewhere the script brings it along, and is a world of its
 * own. The source map is an index of the parts' own maps.
 */
function pack(modules, loader) {
  const lines = []
  const sections = []
  const add = (before, { code, map }, after) => {
    sections.push({ offset: { line: lines.length, column: before.length }, map: JSON.parse(map) })
    lines.push(...(before + code + after).split('\n'))
  }
  if (loader) add('(function(){', loader, `\n${OWN_NAMES}`)
  for (const module of modules) {
    if (module.key === ENTRY) continue
    const key = JSON.stringify(module.key)
    // In brackets a function is compiled while the script is first read, and not read a second time when it runs.
    add(
      `__wxDefineModule(${key},(function(module,exports,${REQUEST},__filename,__dirname){`,
      module,
      '\n}));',
    )
  }
  add(
    `(function(module,exports,${REQUEST}){`,
    modules.find(({ key }) => key === ENTRY),
    '\n})(module,exports,require);',
  )
  if (loader) lines.push('})();')
  return { code: lines.join('\n'), map: JSON.stringify({ version: 3, sections }) }
}

async function writeScript(out, name, { code, map }) {
  await write(join(out, name), `${code}\n//# sourceMappingURL=${name}.map\n`)
  await write(join(out, `${name}.map`), map)
}

const clear = path => rm(path, { recursive: true, force: true, maxRetries: 5 })

/** The host's developer tool opens this folder, and keeps its settings and the cloud functions in it: they stay. */
async function buildMiniGame(modules, loader, out) {
  for (const dir of PICTURES) await clear(join(out, dir))
  await writeScript(out, ENTRY, pack(modules, loader))
  await cp('game/game.json', join(out, 'game.json'))
  await copyPictures(out)
}

async function buildWeb(modules, shim, out) {
  await clear(out)
  await writeScript(out, ENTRY, pack(modules))
  await writeScript(out, 'wx-shim.js', shim)
  await cp('game/index.html', join(out, 'index.html'))
  await copyPictures(out)
}

/**
 * The compiler copies a module's exports once for itself and once more for every `import * as`, each time as getters
 * of the getters, so that foreign modules would fit in. The game has none, and the copies cost a tenth of its start.
 */
const copier = name => new RegExp(`^var ${name} = .*(?:\\n[ )].*)*`, 'm')

/** Lines keep their numbers, for the source map. */
const withoutCopier = name => code =>
  code.replace(copier(name), old => `var ${name} = (mod) => mod;${old.replace(/.+/g, '')}`)

/** The compiler's list of a module's exports, a getter a line, and one of its lines. */
const EXPORTS = /^var (\w+) = \{\};(\n__export\(\1, \{\n[^}]*\}\);)/gm
const GETTER = /^ {2}(\w+): \(\) => (\w+),?$/gm

/** A function is there before its module runs, and never changes: it needs no getter, to be made, compiled and called. */
const withPlainFunctions = code =>
  code.replace(EXPORTS, (_, record, list) => {
    const plain = []
    const others = list.replace(GETTER, (line, key, name) => {
      if (!code.includes(`\nfunction ${name}(`)) return line
      plain.push(`${key}: ${name}`)
      return ''
    })
    return `var ${record} = {${plain}};${others}`
  })

/** By the compiler's helper that each is about. */
const REWRITINGS = {
  __toCommonJS: withoutCopier('__toCommonJS'),
  __toESM: withoutCopier('__toESM'),
  __export: withPlainFunctions,
}

/** Another version of the compiler may write otherwise; unnoticed, the game would only start more slowly. */
function rewrite(codes) {
  return Object.entries(REWRITINGS).reduce((before, [helper, change]) => {
    const after = before.map(change)
    if (after.some((code, i) => code !== before[i])) return after
    throw new Error(
      `esbuild no longer writes ${helper} as tools/build.mjs expects: adapt its rewriting there`,
    )
  }, codes)
}

/** The compiled modules as { key, code, map }, a key being the module's path below the game's root folder. */
async function compileAll(files, minify) {
  const output = await compile(files, { outbase: 'game', outdir: 'dist', pack: true, sourcemap: 'inline' })
  const options = {
    format: 'cjs',
    target: 'es2018',
    charset: 'utf8',
    treeShaking: true,
    sourcemap: true,
    define: { require: REQUEST },
  }
  const codes = rewrite(output.map(({ text }) => text))
  return Promise.all(
    output.map(async ({ path }, i) => {
      const { code, map } = await transform(codes[i], { ...options, minify })
      return { key: relative('dist', path).split(sep).join('/'), code: code.trimEnd(), map }
    }),
  )
}

/** A module with all that it imports, as a plain script; `globalName` then holds its exports. */
async function bundle(entry, { minify, globalName }) {
  const { outputFiles } = await build({
    entryPoints: [entry],
    outfile: 'script.js',
    bundle: true,
    format: 'iife',
    globalName,
    target: 'es2018',
    charset: 'utf8',
    minify,
    sourcemap: 'external',
    write: false,
    logLevel: 'warning',
  })
  const [map, code] = outputFiles.map(file => file.text)
  return { code: code.trimEnd(), map }
}

export async function buildAll({ minify = true, out = DIST } = {}) {
  const files = (await sources('game')).filter(
    file => moduleOf(file) === file && file !== SHIM && !file.startsWith(SHIM_PARTS),
  )
  const [modules, shim, loader] = await Promise.all([
    compileAll(files, minify),
    bundle(SHIM, { minify }),
    bundle(LOADER, { minify, globalName: 'loader' }),
  ])
  await buildMiniGame(modules, loader, join(out, 'minigame'))
  await buildWeb(modules, shim, join(out, 'web'))
}

if (import.meta.url === pathToFileURL(process.argv[1]).href) {
  const { version } = JSON.parse(await readFile('package.json', 'utf8'))
  if (!(await readFile(SETTINGS, 'utf8')).includes(`export const version = '${version}'`)) {
    console.error(`package.json says version ${version}, and ${SETTINGS} another one: a release raises both.`)
    process.exit(1)
  }
  await buildAll()
  console.log(`Built ${version}: ${DIST}/minigame (mini-game host), ${DIST}/web (Android shell and browsers)`)
}
