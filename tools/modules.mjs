// Turns every TypeScript module of a folder into one script of its own, so that modules keep their keys,
// their single instances and their order of first use on every host.
import { existsSync } from 'node:fs'
import { readdir } from 'node:fs/promises'
import { dirname, join, relative, resolve, sep } from 'node:path'
import { build } from 'esbuild'

/** The TypeScript files below a folder, declarations left out. */
export async function sources(dir) {
  const names = await readdir(dir, { recursive: true })
  return names
    .filter(name => name.endsWith('.ts') && !name.endsWith('.d.ts'))
    .map(name => join(dir, name))
    .sort()
}

/** The module that a file belongs to: a folder beside a module of its name holds that module's rooms. */
export function moduleOf(file) {
  let module = file
  for (let dir = dirname(file); dir !== dirname(dir); dir = dirname(dir)) {
    if (existsSync(`${dir}.ts`)) module = `${dir}.ts`
  }
  return module
}

/** Packs a module with its rooms; every other module stays a request by path. */
const rooms = {
  name: 'rooms',
  setup({ onResolve }) {
    onResolve({ filter: /^\./ }, ({ path, importer, resolveDir, kind }) => {
      if (kind === 'entry-point') return undefined
      const file = `${resolve(resolveDir, path)}.ts`
      // The types do not look into a `require`.
      if (kind === 'require-call' && !existsSync(file)) {
        return { errors: [{ text: `there is no module ${path}` }] }
      }
      const from = moduleOf(importer)
      if (moduleOf(file) === from) return { path: file }
      if (moduleOf(file) !== file) {
        return { errors: [{ text: `${path} is a room of another module: ask ${moduleOf(file)}` }] }
      }
      const request = relative(dirname(from), file).split(sep).join('/').replace(/\.ts$/, '')
      return { path: request.startsWith('.') ? request : `./${request}`, external: true }
    })
  },
}

/**
 * Compiles files to scripts and returns esbuild's output files (path, text) without writing them. With `pack` the
 * rooms of a module become one script with it.
 */
export async function compile(files, { outbase, outdir, pack = false, sourcemap }) {
  const result = await build({
    entryPoints: files,
    outbase,
    outdir,
    bundle: pack,
    plugins: pack ? [rooms] : [],
    packages: 'external',
    format: 'cjs',
    target: 'es2018',
    charset: 'utf8',
    sourcemap,
    write: false,
    logLevel: 'warning',
  })
  return result.outputFiles
}
