// The arena, the hunt, the legacy trials and the life zones on the simulated phone.
import assert from 'node:assert/strict'
import { test } from 'node:test'
import { getGoods } from '../../game/core/items'
import type { Save } from '../../game/core/save'
import { DAY, type Game, type Part, type StartOptions, startOn, TODAY } from '../host'
import { middle } from '../host/canvas'

/** So high that the whole page is in sight. */
const TALL = { display: { height: 4000 } }

/**
 * A level inside `more` replaces `acLev`, as it is spread later. Passing any options at all, even
 * `{}`, drops `TALL` and its height, which the tests that scroll depend on.
 */
function enter(scene: string, acLev: number, more: Part<Save> = {}, options: StartOptions = TALL): Game {
  return startOn(scene, { save: { xiuWei: { acLev }, ...more }, ...options })
}

/**
 * The ladder is kept as a JSON string inside the save. It is dated `TODAY`, so that the duels
 * given in `today` count against the present day: `ladder(101, 10)` is a player with 101 stars and
 * no duel left.
 */
const ladder = (star: number, today = 0) => ({ yiJingPaiWei: JSON.stringify({ star, date: TODAY, today }) })
/**
 * Keeps the texts that hold a realm and end in a dot and one of the five elements. The lists are
 * compared as they stand, so order matters too.
 */
const candidates = (game: Game) => game.texts().filter(text => /期.*·[金木水火土]$/.test(text))

test('a duel is counted and stored, and shows its foe until the arena is entered again', () => {
  const game = enter('pvp', 15)
  game.sees('论剑斗法', '青铜Ⅲ', '0星　胜0 负0　今日剩余 10/10')
  game.seesNot('道题', '对手灵根')
  game.tap('点击挑战')
  game.seesNot('换一批')
  // While the message is up it hides the page, which is why 换一批 was not seen. This first step back
  // closes the message and stays on the screen; the `back()` below really leaves it.
  game.tap('‹ 返回') // only takes the message away
  game.sees('今日剩余 9/10', /^[胜负]　/, '对手灵根', '对手炼体', '5号位')
  assert.equal(JSON.parse(game.saved().yiJingPaiWei).today, 1)
  game.back()
  game.open('pvp')
  game.seesNot('对手灵根')
})

test('at the cap a duel is refused and the candidates stay, 换一批 still works, and midnight lifts the cap', () => {
  const game = enter('pvp', 85, ladder(101, 10))
  game.sees('王者1★', '今日剩余 0/10')
  const before = candidates(game)
  assert.equal(before.length, 3)
  // `writes` tells whether anything was stored while its callback ran. The refused duel and the
  // new set of candidates are measured together, so neither may touch the save.
  const wrote = game.writes(() => {
    game.play('点击挑战', '今日论剑已达 10 次上限...')
    assert.deepEqual(candidates(game), before)
    game.tap('换一批')
  })
  assert.ok(!wrote)
  assert.notDeepEqual(candidates(game), before)
  // The ten duels belong to the day that has now passed. The new day starts from 10, and the one
  // duel fought next leaves 9/10.
  game.wait(DAY)
  game.play('越境挑战（奖励×2）', '（越境·奖励×2）')
  game.sees('今日剩余 9/10', /^[胜负]（越境）/)
})

test('on the ascension platform the chosen topic counts and outlives the visit', () => {
  const game = enter('pvp', 100, ladder(101))
  // The same 101 stars read 王者1★ at level 85 and 大道1★ here: the level decides which ladder is
  // shown.
  game.sees('升仙道台', '大道1★', '已选道题：力证（常规印证，奖励×1）', '强敌·论道（奖励×2）')
  game.tap('险证')
  game.sees('已选道题：险证（对手血量×2、战力×0.9，奖励×1.6）')
  game.tap('逆证')
  // 逆证 has replaced 险证 by now. Leaving and opening again shows that the last choice is kept, and
  // the fight after it must name that topic.
  game.back()
  game.open('pvp')
  game.sees('已选道题：逆证（对手战力×1.25、我攻+15%，奖励×2.2）')
  game.play('超境·论道（奖励×3，胜得仙宝碎片）', '道题·逆证')
  game.sees(/^[胜负]（超境）/)
})

test('the hunt stores its record when a day begins, and not at every entry', () => {
  const game = enter('boss', 5)
  game.sees('讨伐妖魔', '暂无可讨伐的妖魔（需先提升境界）')
  assert.equal(JSON.parse(game.saved().boss).date, TODAY)
  // The way out lies outside `writes`, so that only the opening of the screen is measured.
  const reenter = () => {
    game.back()
    return game.writes(() => game.open('boss'))
  }
  assert.ok(!reenter())
  // Midnight passes while the screen is open, and that alone stores the new day's record. The next
  // entry finds it in place and writes nothing.
  assert.ok(game.writes(() => game.wait(DAY)))
  assert.ok(!reenter())
})

test('a mortal is told of the next realm’s demons as long as there are any', () => {
  // Level 85 still has a mortal realm ahead of it. Level 95 is in 渡劫期, the last one before the
  // immortal world, so the hint goes.
  enter('boss', 85).sees('自身大圆满后可提前讨伐下一境界')
  enter('boss', 95).seesNot('下一境界')
})

test('an attack returns the list to its top; a refusal neither does that nor writes', () => {
  // The empty options give the default display instead of the tall one. Otherwise the list would
  // not need to move, and its return to the top could not be observed.
  const game = enter('boss', 39, {}, {})
  game.sees('今日剩余讨伐 3 / 3 次', '（越境）', '元婴期大圆满')
  for (const left of [2, 1, 0]) {
    // Down to the end first: the counter stands at the top of the list, so seeing it after the
    // attack proves that the list went back.
    game.scroll(5000)
    game.play('土属性 · 炼气期大圆满', '！击杀奖励')
    game.sees(`今日剩余讨伐 ${left} / 3 次`)
  }
  game.scroll(5000)
  // Three attacks have used up the day and marked the card 已击杀 3 次. The card must still be in
  // sight after the refusal, which it would not be if the list had jumped.
  assert.ok(!game.writes(() => game.tap('已击杀 3 次')))
  game.told('今日讨伐次数已用完...')
  game.sees('已击杀 3 次')
})

test('a drag, however short, moves the list and attacks nobody', () => {
  const game = enter('boss', 39, {}, {})
  const { top } = game.find('今日剩余讨伐')
  assert.ok(!game.writes(() => game.scroll(4)))
  // A drag of 4 must move the text up by the same 4. Rounding takes away fractions left by the
  // layout.
  assert.equal(Math.round(top - game.find('今日剩余讨伐').top), 4)
})

test("a remnant's card names its layer and cost, and shows the week's damage", () => {
  const game = enter('boss', 100)
  game.sees('镇压劫余', '（劫域·1层）', '按伤害占比得仙德')
  game.play('（劫域·5层·耗2次）', '未能镇压')
  game.sees(/本周累计伤害 [1-9]/)
  // `findIndex(Boolean)` gives the first entry with any damage. Index 59 therefore also proves
  // that nothing was booked to an earlier entry, such as one of a lower layer.
  assert.equal(JSON.parse(game.saved().boss).dmg.findIndex(Boolean), 59)
})

test('a waiting youth shows only on the screen whose deed has brought him', () => {
  // Each row names the deed, the screen it belongs to and the other one. The visit begins on the
  // wrong screen, where the youth must stay hidden although he is already in the save.
  for (const [src, own, other] of [
    ['duel', 'pvp', 'boss'],
    ['boss', 'boss', 'pvp'],
  ] as const) {
    const game = enter(other, 100, { zhuTian: { orphan: { src, name: '阿青', gen: 4, race: 0, sp: -1 } } })
    game.seesNot('阿青')
    game.back()
    game.open(own)
    game.play('收入门下', '已收【阿青】为记名弟子')
    game.seesNot('收入门下')
  }
})

test('a steady thumb that goes on hunting does not answer a youth whom nobody has seen yet', () => {
  const save = { xiuWei: { acLev: 100 } }
  // A first start serves only to obtain a complete hunt record for this level, which is then
  // altered instead of being written out by hand.
  const hunt = JSON.parse(startOn('boss', { save }).saved().boss)
  const boss = JSON.stringify({ ...hunt, dmg: hunt.dmg.map(() => 1e99) }) // whatever is attacked falls
  // Whether a youth comes depends on the counter `hidEv`, so values are tried from 0 until one
  // brings him. The limit of 60 turns an endless search into a failure.
  for (let hidEv = 0; ; hidEv++) {
    assert.ok(hidEv < 60, 'nobody came')
    const game = startOn('boss', { save: { ...save, boss, stats: { hidEv } } })
    // The spot is measured before the first attack and then reused without looking again, as a
    // resting thumb would do.
    const { x, y } = middle(game.seen().find(({ text }) => text.startsWith('战力'))!)
    game.tapAt(x, y, 4, 250)
    // No visit was recorded for this counter value, so the next one is tried with a new game.
    if (!game.saved().hiddenEv?.day?.boss) continue
    // The button is still there although taps went on at the same spot: none of them was taken as
    // an answer.
    game.sees('收入门下')
    game.tapAt(x, y)
    game.seesNot('收入门下') // his card has indeed come under the thumb
    break
  }
})

test('a youth who is thanked and sent away is gone for good, without a message', () => {
  const orphan = { src: 'duel', name: '阿青', gen: 4, race: 0, sp: -1 } as const
  const game = enter('pvp', 100, { zhuTian: { orphan } })
  game.tap('婉言相谢')
  // A message would hide 换一批, as in the first duel, so seeing it at once shows that there was
  // none.
  game.sees('换一批')
  game.seesNot('阿青')
  assert.ok(!game.saved().zhuTian.orphan)
})

/** A root that tips the even fight against the first ancient. */
const ARMED = { lingGen: { cur: [100, 0, 0, 0, 0] } }

/**
 * Needs a chosen trial. It fights until the button for giving up appears, which happens only with
 * a won reward waiting. If one is waiting already, it does nothing; after 20 lost fights the test
 * fails.
 */
function winTrial(game: Game): void {
  for (let tries = 0; !game.shows('放弃本次挑战'); tries++) {
    assert.ok(tries < 20)
    game.wait(3000)
    game.tap('挑战（胜后可自选奖励）')
  }
}

test('a rank of the legacy counts once its reward is taken, and not when it is given up or left', () => {
  const game = enter('legacy', 20, ARMED, { host: 'shell' })
  game.tap('上古传承·炼气期')
  const wrote = game.writes(() => {
    winTrial(game)
    game.sees('挑战成功！战胜上古修士，领取炼气期·黄传承宝物（择一）')
    // A tap in the corner must not close the reward. If it did, the button for giving up could not
    // be tapped next.
    game.tapAt(2, 2)
    game.play('放弃本次挑战', '已放弃本次挑战')
    winTrial(game)
  })
  assert.ok(!wrote)
  // The second win is still unclaimed here. After the return no trial is chosen and neither button
  // shows, so that win is lost.
  game.back()
  game.open('legacy')
  game.seesNot('放弃本次挑战', '挑战（胜后可自选奖励）')

  game.tap('上古传承·炼气期')
  winTrial(game)
  game.wait(DAY) // what is won waits overnight
  // The name is looked up by its code, so the test follows the item table if the treasure is
  // renamed.
  const { name } = getGoods('A1B0')
  game.play(name, `获得传承${name}！`)
  const { chuanCheng, equipBag } = game.saved()
  // One rank is counted in the first realm and one treasure lies in the bag. Of the three wins,
  // only the one whose reward was taken has left a trace.
  assert.deepEqual([chuanCheng, equipBag], ['[1]', 'A1B0,1'])
  game.tap('战力不足')
  game.sees('压制境界后战力不足')
})

test('choosing a trial brings its button into view on a small phone, and the list keeps its place', () => {
  const game = enter('legacy', 95, { chuanCheng: '[10]' }, { display: { width: 320, height: 568 } })
  game.seesNot('上古传承·渡劫期')
  game.tap('上古传承·炼气期')
  // The chosen trial's name also heads the panel. Its own card has scrolled away by now, so the
  // text that is found lies below the last card.
  assert.ok(
    game.find('上古传承·炼气期').top > game.find('上古传承·渡劫期').top,
    'the panel follows the last card',
  )
  game.play('已通关', '该境界传承已通关...')
  game.back()
  game.open('legacy')
  // This card was out of sight on the first entry. Seeing it straight after opening means that the
  // list came back where it was left.
  game.sees('上古传承·渡劫期')
  game.tap('压制战力说明')
  game.sees('压制战力 = 下列四部分相加')
})

test('a clan is fought after a question; to draw back costs nothing, and the lords wait for 合体期', () => {
  // Level 69 is the last before 合体期, which begins at 70, so the lords are shown but refuse the
  // fight.
  const game = enter('shengming', 69)
  game.sees('天心印记（合体期解锁）', '今日挑战 3/3')
  game.seesNot('挑战女帝', '炼制')
  const wrote = game.writes(() => {
    game.play('挑战大帝', '需晋升合体期方可挑战禁区之主...')
    game.tap('探索禁地')
    game.sees('探索禁地·荒古禁地', '是否迎战？')
    game.seesNot('今日挑战', '连战全部')
    game.tap('退避')
  })
  assert.ok(!wrote)
  game.tap('探索禁地')
  // Either result is accepted, as the fight may go both ways. What counts is that the answer 迎战
  // spends one of the three fights.
  game.play('迎战', /击败古族|不敌古族/)
  game.sees('今日挑战 2/3')
  assert.equal(game.saved().shengMing.daily.count, 1)
})

test('连战全部 spends the day; midnight brings the fights back', () => {
  const game = enter('shengming', 99)
  game.tap('挑战大帝')
  game.sees('得此禁区天心碎片。', '消耗今日剩余 9 次')
  game.play('连战全部', '连战荒古禁地 ×9：胜 9 / 负 0')
  // Nine wins bring only one fragment of this zone. The separate allowance of 3/3 is not touched
  // by them.
  game.sees('天心碎片 1/7', '天心碎片 ✓ 已得', '今日挑战 0/9', '每日 3/3 次（独立）')
  game.play('再战大帝', '今日挑战已达 9 次')
  game.wait(DAY)
  game.sees('今日挑战 9/9')
  // With the fragment already owned, the offer for the same lord changes to jade.
  game.tap('再战大帝')
  game.sees('得 1 块随机品质道纹玉。')
})

test('the empress and the heavenly emperor have fights of their own', () => {
  const game = enter('shengming', 100)
  game.sees('胜 1 块「神品」道纹玉 · 仙印 +1')
  game.tap('挑战荒天帝')
  game.sees('（固定真仙境）', '，另得仙印 1 枚。')
  game.play('挑战一次', '不敌独断万古·荒天帝')

  // With this seal count in the save, the prize text loses its 仙印 part, while the jade stays.
  const sealed = enter('shengming', 100, { xianYu: { seal: 3 } })
  sealed.sees('胜 1 块「神品」道纹玉')
  sealed.tap('挑战荒天帝')
  sealed.sees('得 1 块「神品」道纹玉。')
  sealed.seesNot('仙印')

  // Back to the first game, where the one fight with 荒天帝 is spent. Five more against 女帝 empty her
  // own count, and the common 9/9 stays full.
  game.tap('挑战女帝')
  game.play('连战全部', '无名女帝 ×5')
  game.sees('每日 0/5 次（独立）', '每日 0/1 次（独立）', '今日挑战 9/9')
})

test('the seventh elixir opens the exchange, and seven fragments make the seal', () => {
  // Only the first elixir is missing, and all eight fragments are of its kind. That is enough for
  // 合成, but not for an exchange that asks for one of each of seven kinds.
  const shengMing = { pian: [8, 0, 0, 0, 0, 0, 0], buSiYao: [0, 1, 1, 1, 1, 1, 1], tianXin: Array(7).fill(1) }
  const game = enter('shengming', 70, { shengMing })
  game.seesNot('炼制')
  game.play('合成', '炼成「轮回不死药」！')
  assert.ok(!game.writes(() => game.tap('炼制')))
  game.told('需七种碎片各 1 片')
  // Several rows carry a button with the same label 炼制. The tap therefore takes its column from
  // the button and its height from the text of the wanted row.
  game.tapAt(game.find('炼制').left, game.find('任意 1 片 → 地品丹材（炼虚期）').top)
  game.told('得地品丹材')
  assert.equal(game.saved().danCaiBag, 'D6A2,1')
  game.play('合成天心印记（7/7）', '天心印记成！')
  game.sees('天心印记 已成（+25%）', '天心碎片 ✓ 已合入印记', '加成合计 +60%')
  game.seesNot('天心碎片 0/7')
})
