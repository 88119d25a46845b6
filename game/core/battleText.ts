// The phrases that open the result of a duel or a hunt, so that it reads as a small story. Each ends with a
// comma, for the caller's sentence to follow.
import { pickOne } from './draws'

export const POOL: Record<string, readonly string[]> = {
  // Mortal world: duels, then the demon hunt.
  duelWin: [
    '剑光如练，你觑得破绽，',
    '五行相济，你稳占上风，',
    '斗法台上风雷激荡，你身形如电，',
    '几番试探，你抓住对手空门，',
    '意境灵光流转，你气势如虹，',
    '对手攻势虽猛，你却后发先至，',
  ],
  duelLose: [
    '对手剑势沉稳，你渐落下风，',
    '几度交锋，你气力不济，',
    '对手主灵根大盛，你攻势受挫，',
    '你竭尽全力，仍被对手寻得空隙，',
    '斗法台上灵气激荡，你终是力有不逮，',
    '对手意境深厚，你招架不住，',
  ],
  bossKill: [
    '你尽显绝世之姿，',
    '你随意出手，妖魔便疲于奔命，',
    '你略微出手，妖魔便毫无抵抗之力，',
    '你抓住机会直取妖魔要害，',
    '你与妖魔大战三百回合，',
    '你冲破妖魔护体妖气，',
  ],
  bossMiss: [
    '你拼尽全力，仍被妖魔盯上，',
    '妖魔妖气滔天，你未能破其护体，',
    '你与妖魔缠斗良久，',
    '你还未看清妖魔身影，便被战场余波扫中，',
    '你全力抵挡依然不敌，',
    '妖魔凭妖躯硬抗，你攻势受阻，',
  ],
  // Immortal world: the ascension platform, then the suppression of remnants.
  xianDuelWin: [
    '道韵流转，你一念破其法，',
    '仙光交错，你的道法更胜一筹，',
    '升仙道台上祥云翻涌，你从容印证，',
    '你以力证道，对手道基为之一颤，',
    '仙音渺渺，你已看清对手道之破绽，',
    '你道心澄明，后发而先至，',
  ],
  xianDuelLose: [
    '对手道法圆融，你的道韵渐散，',
    '几番印证，你道基稍显滞涩，',
    '对手仙光凌厉，你攻势为之所阻，',
    '你已倾尽道法，仍被对手觅得空隙，',
    '仙光激荡，你终是道行略逊，',
    '对手道境更深，你未能承其锋芒，',
  ],
  xianBossKill: [
    '你仙光一照，劫余便烟消云散，',
    '你随手一拂，异种便再难成形，',
    '你道韵压下，劫余如雪见烈阳，',
    '你直取劫余本源，一击而镇之，',
    '你与劫余周旋数合，终镇其形，',
    '你破开劫余障气，反手镇压，',
  ],
  xianBossMiss: [
    '劫余障气翻涌，你未能镇下，',
    '你倾尽全力，仍被劫余余波扫中，',
    '你与异种缠斗良久，未能破其本源，',
    '劫余借天劫余威硬撑，你攻势受阻，',
    '你道韵虽盛，一时难压其势，',
    '你强压劫气，仍被其挣脱，',
  ],
}

/** One phrase of a pool, for one draw; a pool without phrases gives the empty text and draws nothing. */
export function pick(key: string): string {
  const phrases = POOL[key]
  return phrases?.length ? pickOne(phrases) : ''
}
