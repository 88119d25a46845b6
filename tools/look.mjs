// A picture of any screen on any save:
//   npm run look -- treasure '{"xiuWei":{"acLev":35},"usedPoint":-9000}'
// writes dist/look.png. Without a screen it is the main one; the save names what differs from a new one.
import { buildAll, DIST } from './build.mjs'
import { GOOD_PHONE, startPhone } from './phone.mjs'

const OUT = `${DIST}/look`
const [scene = 'index', part = '{}'] = process.argv.slice(2)

await buildAll({ out: OUT })
const phone = await startPhone(OUT, GOOD_PHONE)
try {
  const page = await phone.open({ part: JSON.parse(part) })
  const shown = await page.evaluate(
    name => name === 'index' || window.__wxRequire('ui/router.js').push(name),
    scene,
  )
  if (!shown) throw new Error(`There is no screen named ${scene}`)
  await page.waitForTimeout(500) // pictures arrive
  await page.screenshot({ path: `${OUT}.png` })
  console.log(`${OUT}.png shows ${scene}`)
} finally {
  await phone.close()
}
