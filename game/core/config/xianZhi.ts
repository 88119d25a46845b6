// 仙职: the immortal post. Its thirteen levels rise with virtue (仙德), which is compared and never spent.

interface Post {
  name: string
  de: number // virtue gathered in all
}

const POSTS: Post[] = [
  { name: '九品仙', de: 20 },
  { name: '八品仙', de: 50 },
  { name: '七品仙', de: 95 },
  { name: '六品仙', de: 160 },
  { name: '五品仙', de: 250 },
  { name: '四品仙', de: 340 },
  { name: '三品仙', de: 480 },
  { name: '二品仙', de: 660 },
  { name: '天仙', de: 880 },
  { name: '仙君', de: 1100 },
  { name: '仙尊', de: 1400 },
  { name: '仙帝', de: 1800 },
  { name: '鸿蒙仙尊', de: 2300 },
]

// By level - 1
export const xianZhiName = POSTS.map(post => post.name)
export const xianZhiDe = POSTS.map(post => post.de)

export const xianZhiMax = POSTS.length

/** The highest level at 真仙境 and at 金仙境. */
export const xianZhiCapZhenXian = 6
export const xianZhiCapJinXian = 9

/** From this level on the post is part of the player's displayed name. */
export const xianZhiTitleFrom = 9

/** 点卯: roll-calls a day, and the virtue of each. */
export const xianZhiDai = 1
export const xianZhiDaiDe = 12

/** At the highest level virtue has no more use: each point turns into this much dao-yun. */
export const xianDeToDaoYun = 10
