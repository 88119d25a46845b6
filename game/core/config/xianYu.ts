// 仙域探索: the exploration of the immortal world: journeys (游历) along the nodes of five layers.

/** The first major realm of the immortal world, 真仙境. Below it everything is mortal. */
export const xianYuOpenDjj = 10

/** Journeys a day: before bonuses, and at most. */
export const xianYuYouliBase = 3
export const xianYuYouliMax = 6

/** Destinations that a journey offers. */
export const xianYuPickCount = 3

/** Seals (仙印) that the gate of the first layer asks for; each deeper layer asks for one more. */
export const xianYuSealNeed = 3
