// The heaviest actions, from the tap that confirms them to the frame that tells what came of them.
import { timeTap } from './shared/answer.mjs'
import { median, ms } from './shared/figures.mjs'

/** Every kind of a sort from the last five realms, so many of each. */
const hoard = (sort, count) =>
  [10, 11, 12, 13, 14]
    .flatMap(tier =>
      [...'ABCD'].flatMap(kind => [0, 1, 2, 3, 4].map(qd => `${sort}${tier}${kind}${qd},${count}`)),
    )
    .join(';')

const RECYCLE = {
  screen: 'market',
  taps: ['仙坊回收', '黄', '玄', '地', '天', '仙', /^批量回收$/, '确认回收'],
}
const CRAFT = { screen: 'craft', taps: ['炼器', /×\d/, '批量炼制', /^全部炼制$/] }
const THOUSANDS = 'below 300 ms'

/** As many disciples as the roster ever remembers, all of them with a body still to be raised. */
const ROLL = {
  screen: 'zhutian',
  changes({ zhuTian }) {
    const immortal = zhuTian.list.find(({ ti }) => ti === 2)
    const everybody = Array.from({ length: 250 }, (_, i) => ({ ...immortal, id: `d${i}`, bt: 0 }))
    for (const departed of everybody.slice(200)) departed.ti = 4
    return { zhuTian: { ...zhuTian, trial: { rows: {} }, list: everybody } }
  },
  fortune: 2e7,
}

/** The last tap is the one that is timed; `told` shows that it did its work. */
const ACTIONS = [
  { what: 'recycle all', ...RECYCLE, told: '批量回收成功' },
  {
    what: 'recycle 8,000 pieces',
    ...RECYCLE,
    changes: { equipBag: hoard('A', 40), qiCaiBag: hoard('C', 40) },
    told: '批量回收成功',
    goal: THOUSANDS,
  },
  { what: 'craft all', ...CRAFT, told: '全部炼制' },
  {
    what: 'craft 4,000 pieces',
    ...CRAFT,
    changes: { qiCaiBag: hoard('C', 40) },
    told: '4000 件',
    goal: THOUSANDS,
  },
  {
    what: 'raise all disciples',
    screen: 'zhutian',
    fortune: 2e7,
    taps: ['弟子仙录', '成仙', '批量培养', '全部培养'],
    told: /已培养 \d\d 人/,
  },
  { what: 'list 200 immortals', ...ROLL, taps: ['弟子仙录', '成仙'], told: '可培养' },
  { what: 'open the sheet of one', ...ROLL, taps: ['弟子仙录', '成仙', '可培养'], told: /^提升道体/ },
  {
    what: 'raise that one',
    ...ROLL,
    taps: ['弟子仙录', '成仙', '可培养', /^提升道体/],
    told: '培养成功',
  },
  { what: 'export the save', screen: 'settings', taps: ['导出存档'], told: '已复制' },
  { what: 'open the first probability notice', screen: 'treasure', taps: ['概率公示'], told: '关闭' },
]

/** Runs ahead of the game: as much of the shell as an export needs. */
function shell() {
  window.AndroidBridge = { setClipboard() {} }
}

async function timeOnce(open, { screen, changes, fortune, taps, told }) {
  const game = await open({ changes, fortune, before: shell })
  const last = taps[taps.length - 1]
  await game.open(screen)
  for (const text of taps.slice(0, -1)) await game.tap(text)
  await game.scrollTo(last)
  const time = await timeTap(game, last)
  await game.find(told)
  await game.page.context().close()
  return time
}

export async function measure(open) {
  const rows = []
  for (const action of ACTIONS) {
    const times = []
    for (let i = 0; i < 3; i++) times.push(await timeOnce(open, action))
    rows.push({ what: action.what, value: ms(median(times)), goal: action.goal ?? 'below 100 ms' })
  }
  return rows
}
