// A treasure's card: what it is and gives, and the name and picture that the player may choose for it.
import { xianBaoNameMax, xianBaoNameMin } from '../../core/config'
import { range } from '../../core/numbers'
import { ICON_AUTO, NO_TREASURE, rename, setIcon, type TreasureCard } from '../../core/xianBao'
import {
  across,
  act,
  askName,
  type Block,
  button,
  card,
  cells,
  closeSheet,
  divider,
  GAP,
  GROUND,
  INK,
  ink,
  inset,
  link,
  note,
  onGround,
  openSheet,
  PLAIN,
  picture,
  RADIUS,
  SIZE,
  stack,
  text,
} from '../../screen'

/**
 * Draws the treasure's portrait, name, stars and bonuses, and opens the two dialogs that change
 * its looks. statusCard builds the card around head, whose links lead to askRename and pickIcon.
 * Both hand the treasure's index and the player's choice to a core rule and keep no state here.
 */
const iconPath = (icon: number) => `/images/qkBMFB${icon}.png`

/**
 * The present name is the starting text. The length limits are only shown here, and the typed text
 * goes to rename as it is.
 */
function askRename({ index, lv, name }: TreasureCard): void {
  askName({
    unless: [lv < 1 && NO_TREASURE],
    unlessMs: 1800,
    dialog: {
      title: '仙宝改名',
      placeholderText: `请输入新名称（${xianBaoNameMin}~${xianBaoNameMax} 字）`,
      content: name,
    },
    rule: (save, typed) => rename(save, index, typed),
    ms: 2400,
  })
}

/**
 * The mark compares with the stored choice, which can be ICON_AUTO. The portrait in head uses
 * iconIdx instead, the picture actually on show.
 */
function pickIcon({ index, icon: stored, iconMax }: TreasureCard): void {
  const choice = (icon: number) => ({
    ...(icon === ICON_AUTO ? { label: '随阶', bold: true } : { picture: iconPath(icon) }),
    chosen: icon === stored,
    fill: icon === stored ? GROUND.warm : GROUND.quiet,
    // The sheet closes first, whatever the rule then answers.
    onTap() {
      closeSheet()
      act(save => setIcon(save, index, icon), { write: 'always', ms: 1600 })
    },
  })
  openSheet(() => ({
    title: '仙宝图标（本命法宝样式 · 免费更换）',
    body: [
      cells([ICON_AUTO, ...range(iconMax, 1)].map(choice), { count: 4, pictureSize: 120, size: SIZE.title }),
      note('「随阶」= 图标随仙宝阶位自动变化；选定后固定（免费、不限次）', { align: 'center' }),
    ],
    buttons: button('关闭', closeSheet, PLAIN),
    closesOn: 'outside',
  }))
}

/**
 * With level 3 and cap 5 the row reads three full and two hollow stars. With level 7 and cap 5 it
 * stops at five full ones, while the number beside it still says 7.
 */
function head(treasure: TreasureCard): Block {
  const { name, lv, lvMax, iconIdx } = treasure
  const portrait = onGround(inset(picture(iconPath(iconIdx), 124), GAP.tight), {
    fill: lv > 0 ? GROUND.warm : GROUND.quiet,
    radius: RADIUS.control,
  })
  // A treasure of an earlier life may stand above the realm's cap.
  const stars = '★'.repeat(Math.min(lv, lvMax)).padEnd(lvMax, '☆')
  const words = [
    text(name, { size: SIZE.big, bold: true, color: INK.gold, fit: true }),
    text(`${stars}  ${lv} 阶`, { color: INK.amber, fit: true }),
  ]
  // At level 0 the rename link stays and answers with a refusal, while the icon link is left out.
  const links = [
    link('改名 ›', () => askRename(treasure)),
    lv > 0 && link('更换图标 ›', () => pickIcon(treasure)),
  ]
  // The links stand a finger apart.
  return across(portrait, stack(words, 2), stack(links, 30), GAP.apart)
}

/**
 * Without foundations the joined string is empty, which brings the placeholder and the weak
 * colour. Rounding is for display only: 12.34 reads 12.3 in the first line, and 7.6 reads 8 in the
 * second.
 */
export function statusCard(treasure: TreasureCard): Block {
  const { atk, hp, zl, dy, de, fr } = treasure.totals
  const bases = treasure.baseNames.join(' · ')
  return card({}, [
    head(treasure),
    divider,
    text([ink('道基：', INK.weak), bases || '（尚无道基）'], { size: 24, fit: true }),
    note(
      `攻 +${atk.toFixed(1)}% · 血 +${hp.toFixed(1)}% · 战力 +${zl.toFixed(1)}%\n` +
        `道韵 +${dy.toFixed(0)}% · 仙德 +${de.toFixed(0)}% · 碎片 +${fr.toFixed(0)}%`,
      { color: bases ? INK.good : INK.weak },
    ),
  ])
}
