// Builds the game, serves it on this machine only, and builds again when a source changes.
//   /       the game in a phone's frame
//   /game/  the page as it ships
import { watch } from 'node:fs'
import { readFile } from 'node:fs/promises'
import { createServer } from 'node:http'
import { extname, join, resolve, sep } from 'node:path'
import { buildAll } from './build.mjs'

const HOST = '127.0.0.1'
const ROOT = resolve('dist/web')
const TYPES = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.map': 'application/json',
  '.png': 'image/png',
  '.jpg': 'image/jpeg',
}

/** Pages that wait to hear of a new build. */
const waiting = new Set()

/** The file behind an address, or null when it lies outside the built page. */
function fileOf(address) {
  const path = decodeURIComponent(new URL(address, `http://${HOST}`).pathname)
  if (path === '/') return resolve('tools/frame.html')
  if (!path.startsWith('/game/')) return null
  const file = join(ROOT, path.slice('/game/'.length) || 'index.html')
  return file.startsWith(ROOT + sep) ? file : null
}

async function answer(request, response) {
  if (request.url === '/changes') {
    response.writeHead(200, { 'content-type': 'text/event-stream' }).flushHeaders()
    waiting.add(response)
    response.on('close', () => waiting.delete(response))
    return
  }
  try {
    const file = fileOf(request.url)
    const body = await readFile(file)
    const type = TYPES[extname(file)] ?? 'application/octet-stream'
    response.writeHead(200, { 'content-type': type, 'cache-control': 'no-store' }).end(body)
  } catch {
    response.writeHead(404).end()
  }
}

function listen(port) {
  const server = createServer(answer)
  server.on('error', error => {
    if (error.code !== 'EADDRINUSE') throw error
    listen(port + 1)
  })
  server.listen(port, HOST, () => console.log(`The game is at http://${HOST}:${port}/ (Ctrl+C ends it)`))
}

let timer
let building = false
let again = false

async function rebuild() {
  again = building
  if (building) return
  building = true
  try {
    await buildAll()
    console.log(`Built anew at ${new Date().toLocaleTimeString()}`)
    for (const page of waiting) page.write('data: built\n\n')
  } catch (error) {
    // The compiler has told where; the last good build stays in place.
    console.error(`Not built: ${error.message.split('\n')[0]}`)
  }
  building = false
  if (again) rebuild()
}

await buildAll()
listen(8080)
watch('game', { recursive: true }, () => {
  clearTimeout(timer)
  timer = setTimeout(rebuild, 100)
})
