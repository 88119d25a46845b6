// The rules make one game, and it can be won: the scripted player lives into the third cycle, and every day on the
// way leaves a sound save.
import assert from 'node:assert/strict'
import { before, describe, test } from 'node:test'
import { stat } from '../../game/core/achieve'
import { _levelStr, cycleOf, djjOf } from '../../game/core/config'
import { defaultSave } from '../../game/core/data'
import { dateStr } from '../../game/core/day'
import type { Save } from '../../game/core/save'
import { decode, encode, importSave } from '../../game/core/savecode'
import { pack } from '../../game/core/saveguard'
import { startGame } from '../host'
import { at, type Evening, live } from './life'
import { FIRST_START, threeLives } from './saves'
import { checkNoCheat, checkPower, checkSound, stored } from './sound'

const nameOf = ({ day, save }: Evening) => `day ${day}, cycle ${cycleOf(save)}, level ${save.xiuWei.acLev}`

function checkEvening(evening: Evening): void {
  assert.deepEqual(evening.faults, [], nameOf(evening))
  checkSound(evening.save, nameOf(evening))
  // The check runs with the clock at the time this day was played, since by now the real clock, or
  // that of a later evening, says something else.
  at(evening.now, () => checkNoCheat(evening.save, nameOf(evening)))
}

/**
 * Both sides of a comparison have to drop the same keys: a strict deepEqual tells an absent key
 * from one that is undefined.
 */
function without(save: Save, keys: (keyof Save)[]): Partial<Save> {
  const rest: Partial<Save> = stored(save)
  for (const key of keys) delete rest[key]
  return rest
}

/** Features by the achievements' number that shows their use. */
const COUNTED: Record<string, keyof ReturnType<typeof stat>> = {
  悟道: 'wudao',
  觅仙缘: 'xunbao',
  丹器房: 'craft',
  坊市: 'buy',
  回收: 'sell',
  渡劫: 'dujie',
  论剑斗法: 'pvpWin',
  讨伐妖魔: 'bossKill',
  异灵根: 'hasYlg',
  仙灵根: 'hasXlg',
  神意: 'yjShenN',
  洞天: 'dtMin',
  域外星空: 'palaceMax',
  宗门: 'zmLv',
  不死药: 'yaoCount',
  仙域探索: 'xyLayer',
  仙宝: 'xbMin',
  六道试炼: 'trialN',
  三十三天: 'xsjPosts',
}

/** The others, by what they leave in the save. What a gate asks for needs no row. */
const TRACED: Record<string, (save: Save) => unknown> = {
  成就: save => Object.values(save.achieves).some(({ got }) => got),
  天降神器: save => save.tianShenQi.code,
  上古传承: save => save.chuanCheng,
  // The chain gives the first zero length or else the last one, so all three lists must hold
  // something on the same evening: lengths 3, 2 and 0 count as unused.
  道纹: ({ daoWen }) => daoWen.benming.length && daoWen.fati.length && daoWen.yiJing.length,
  太虚灵契: save => save.lingQi.bought,
  道韵玉简: save => save.daoYunJian.bought,
  仙宝遗骸: save => save.lingQiXian.bought,
  天时: save => save.tianShiPick.key,
  先天灵宝: save => Object.keys(save.xianZhen?.gem ?? {}).length,
  五太丹: save => save.xianZhen?.takeSalt,
  化形: save => save.petXing.on.includes(true),
  有缘人: save => Object.keys(save.hiddenEv?.day ?? {}).length,
  道果: save => save.transcend?.fruits?.length,
  神通: save => save.lingChong.st?.every(tier => tier > 0),
  神炼: save => save.shenLian?.body && save.shenLian.destiny,
  真意: save => save.zhenYi?.acts,
}

describe('a player who comes every day', () => {
  let evenings: Evening[]
  before(() => {
    // The lives are played once and shared by the tests below, so a test must not change the saves
    // it reads from here.
    evenings = threeLives({ from: FIRST_START, watch: checkPower })
  })

  test('climbs through every realm twice, and begins a third life', t => {
    for (const cycle of [1, 2]) {
      const life = evenings.filter(({ save }) => cycleOf(save) === cycle)
      const realms = life.map(({ save }) => _levelStr[djjOf(save)])
      // A Set keeps the order of first appearance, so this checks the order of the realms as well
      // as that none is missing. It relies on playDay's limit of one major realm a day: a realm
      // entered and left between two evenings would not show.
      assert.deepEqual([...new Set(realms)], _levelStr.slice(1))
      const [immortal, last] = ['真仙境', '道祖境'].map(realm => realms.indexOf(realm) + 1)
      t.diagnostic(`cycle ${cycle}: 真仙境 on day ${immortal}, 道祖境 on day ${last}`)
    }
    assert.equal(cycleOf(evenings.at(-1)!.save), 3)
  })

  test('has a sound save every evening, and is never taken for a cheat', () => evenings.forEach(checkEvening))

  test('uses every feature', () => {
    const saves = evenings.map(({ save }) => stored(save))
    const metrics = saves.map(stat)
    // One evening that shows a feature is enough. The names are gathered first, so that a failure
    // lists all the unused features at once.
    const unused = [
      ...Object.keys(COUNTED).filter(name => !metrics.some(numbers => numbers[COUNTED[name]] > 0)),
      ...Object.keys(TRACED).filter(name => !saves.some(TRACED[name])),
    ]
    assert.deepEqual(unused, [])
  })

  test('finds the save as it was left, on a second start of the same day', () => {
    evenings.forEach((evening, i) => {
      const { save, now } = evening
      const again = startGame({ save: pack(JSON.stringify(save)), now: new Date(now).toISOString() }).saved()
      // The login time is copied over to keep it out of the comparison.
      again.realtime.lastLogin = save.realtime.lastLogin
      // What a new realm or a new life opens has its first day at the next start.
      const isNewRealm = djjOf(save) !== djjOf(evenings[i - 1]?.save)
      const opened: (keyof Save)[] = isNewRealm ? ['tianShenQi', 'tianShi', 'yjXianUp'] : []
      assert.deepEqual(without(again, opened), without(save, opened), nameOf(evening))
    })
  })

  test('can carry the save to another phone as a code', () => {
    for (const evening of evenings.filter(({ day, last }) => day % 10 === 0 || last)) {
      const read = decode(encode(evening.save))
      assert.ok(read.ok, nameOf(evening))
      assert.deepEqual(read.save, stored(evening.save), nameOf(evening))
      const other = defaultSave()
      assert.ok(at(evening.now, () => importSave(other, read.save)).ok, nameOf(evening))
      // The other phone keeps its own luck and its own count of imports; a new life's intents are repaired once.
      const own: (keyof Save)[] = ['seedStamp', 'saveKeyDay', 'yjXianUp']
      assert.deepEqual(without(other, own), without(evening.save, own), nameOf(evening))
    }
  })
})

test('a player who stays away for weeks and sets the clock back gains no day by it, and is not punished', () => {
  // Indexed by the day just played, so day 1 is followed by entry 1 and the first entry comes
  // after day 10. One round adds up to 28 days.
  const pauses = [1, 1, 23, -2, 1, 1, 1, 1, -9, 10]
  const days = new Set<string>()
  let latest = ''
  for (const evening of live({ from: '2027-12-20T23:30', pause: day => pauses[day % pauses.length] })) {
    checkEvening(evening)
    const today = dateStr(new Date(evening.now))
    // The latest date reached so far, which needs dates whose text sorts in time order. With the
    // clock 0, 1, 24, 22, 23, 24 and 25 days after the start, evenings 4 to 6 add no date: the set
    // stays at 3 and grows to 4 on the seventh.
    if (today > latest) latest = today
    days.add(latest)
    assert.equal(evening.save.stats.wudao, days.size, `${nameOf(evening)}: insights`)
    // The generator never ends by itself, so this is the way out of the loop.
    if (evening.day === 40) break
  }
  // Forty evenings must give fewer than forty dates, or the clock was never really set back and
  // the count above proved nothing about it.
  assert.ok(days.size < 40)
})
