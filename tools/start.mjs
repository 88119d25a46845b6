// Builds the game, serves it on this machine only, and builds again when a source changes.
//   /       the game, in a phone's frame where the window has room for one
//   /game/  the page as it ships
import { readdirSync, watch } from 'node:fs'
import { createServer } from 'node:http'
import { join } from 'node:path'
import { buildAll } from './build.mjs'
import { serveFiles } from './files.mjs'

const HOST = '127.0.0.1'
const PORT = 8080
const OUT = 'dist/start'

const frame = serveFiles('tools')
const game = serveFiles(join(OUT, 'web'))

/** Pages that wait to hear of a new build. */
const waiting = new Set()

function answer(request, response) {
  if (request.url === '/') {
    request.url = '/frame.html'
    frame(request, response)
  } else if (request.url === '/changes') {
    response.writeHead(200, { 'content-type': 'text/event-stream' }).flushHeaders()
    waiting.add(response)
    response.on('close', () => waiting.delete(response))
  } else if (request.url.startsWith('/game/')) {
    request.url = request.url.slice('/game'.length)
    game(request, response)
  } else {
    response.writeHead(404).end()
  }
}

function announce(port) {
  console.log(`The game is at http://${HOST}:${port}/ (Ctrl+C ends it)`)
  if (port === PORT) return
  console.log(
    `Port ${PORT} is taken. Each port has its own save: one made on ${PORT} is safe, but shows only there.`,
  )
}

function listen(port) {
  const server = createServer(answer)
  server.on('error', error => {
    if (error.code !== 'EADDRINUSE') throw error
    listen(port + 1)
  })
  server.listen(port, HOST, () => announce(port))
}

let timer
let building = false
let again = false
const watchers = []

function onChange() {
  clearTimeout(timer)
  timer = setTimeout(rebuild, 100)
}

function watchFolder(dir) {
  watchers.push(watch(dir, onChange).on('error', () => {})) // it is gone, as the folder above has noticed
  for (const entry of readdirSync(dir, { withFileTypes: true })) {
    if (entry.isDirectory()) watchFolder(join(dir, entry.name))
  }
}

function stopWatching() {
  for (const watcher of watchers.splice(0)) watcher.close()
}

/** Folder by folder: told to watch a whole tree, Node may lose a file that an editor replaces. */
function watchAnew() {
  stopWatching()
  try {
    watchFolder('game')
  } catch (error) {
    if (error.code === 'ENOENT') return // a folder went meanwhile: the one above it has noticed, and leads back here
    stopWatching()
    console.log(`Changes will not be noticed: ${error.message}`)
  }
}

async function rebuild() {
  again = building
  if (building) return
  building = true
  watchAnew() // there may be new folders
  try {
    await buildAll({ out: OUT })
    console.log(`Built anew at ${new Date().toLocaleTimeString()}`)
    for (const page of waiting) page.write('data: built\n\n')
  } catch (error) {
    // The compiler has told where; the last good build stays in place.
    console.error(`Not built: ${error.message.split('\n')[0]}`)
  }
  building = false
  if (again) rebuild()
}

await buildAll({ out: OUT })
listen(PORT)
watchAnew()
