// Turns every TypeScript module of a folder into one script of its own, so that modules keep their keys,
// their single instances and their order of first use on every host.
import { readdir } from 'node:fs/promises'
import { join } from 'node:path'
import { build } from 'esbuild'

/** The TypeScript files below a folder, declarations left out. */
export async function sources(dir) {
  const names = await readdir(dir, { recursive: true })
  return names
    .filter(name => name.endsWith('.ts') && !name.endsWith('.d.ts'))
    .map(name => join(dir, name))
    .sort()
}

/** Compiles files module by module; returns esbuild's output files (path, text) without writing them. */
export async function compile(files, { outbase, outdir, minify = false, sourcemap = 'linked' }) {
  const result = await build({
    entryPoints: files,
    outbase,
    outdir,
    bundle: false,
    format: 'cjs',
    target: 'es2017',
    charset: 'utf8',
    minify,
    sourcemap,
    sourcesContent: true,
    write: false,
    logLevel: 'warning',
    // Test files use top-level imports only; the same settings serve the game and its tests.
    supported: { 'dynamic-import': true },
  })
  return result.outputFiles
}
