// The mini-game's package, as its host gets it.
import assert from 'node:assert/strict'
import { execFileSync } from 'node:child_process'
import { mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs'
import { dirname, join } from 'node:path'
import { test } from 'node:test'
import { lifeSave } from '../life/saves'
import { startGame } from './index'
import { BUILT } from './realm'

// Recursive listing also yields folders, and the pattern that wants an ending drops those without
// one. Pictures are let through only below images, with either path separator, so a stray picture
// at the top would show up in the list.
test('the package is one script beside its pictures, and plays on a host without a module system', () => {
  const files = readdirSync(join(BUILT, 'minigame'), { recursive: true, encoding: 'utf8' })
  const others = files.filter(file => /\.\w+$/.test(file) && !/images[\\/].+\.(png|jpg)$/.test(file))
  assert.deepEqual(others.sort(), ['game.js', 'game.js.map', 'game.json'])

  const first = startGame({ host: 'package' })
  first.passGreetings()
  first.tap('每日悟道')
  first.sees('岚道友', '蜕凡期')
  assert.equal(first.saved().xiuWei.acLev, 0)

  const late = startGame({ host: 'package', save: lifeSave('圆满') })
  late.enter('鸿蒙悟道')
  late.tap('概率公示')
  late.sees('每日入定次数')
  // A missing picture is noted only when its delayed load comes due, so the check stands after
  // both games have shown their scenes.
  assert.deepEqual([...first.phone.missing, ...late.phone.missing], [])
})

test('a new build leaves what the host’s developer tool keeps in the folder, and no picture of the old one', () => {
  const DIST = join(BUILT, 'rebuilt')
  const dir = join(DIST, 'minigame')
  const kept = ['project.config.json', 'cloudfunctions/secCheck/index.js']
  for (const name of [...kept, 'images/old.png']) {
    mkdirSync(dirname(join(dir, name)), { recursive: true })
    writeFileSync(join(dir, name), `the old ${name}`)
  }
  // DIST sends this build to a folder of its own, because other tests read the one in BUILT. A
  // build that exits with an error throws here.
  execFileSync(process.execPath, ['tools/build.mjs'], { env: { ...process.env, DIST } })
  for (const name of kept) assert.equal(readFileSync(join(dir, name), 'utf8'), `the old ${name}`)
  // Equal listings prove two things at once: old.png is gone, and the rebuild has brought every
  // picture of the ordinary build.
  assert.deepEqual(readdirSync(join(dir, 'images')), readdirSync(join(BUILT, 'minigame', 'images')))
})
