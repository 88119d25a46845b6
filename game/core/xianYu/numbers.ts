// What the exploration pays and asks. Gains are those of the first layer; costs never grow with the layer.

/** From layer to layer, gains are multiplied by the first and the gate asks for the second more. */
export const LAYER_MUL_STEP = 2
export const SEAL_STEP = 1

// 遇仙, the meeting with an immortal, and the duel that may come of it
export const YU_DAOYUN = 12
export const YU_DE = 5
export const YU_DUEL_CHANCE = 0.7
export const DUEL_DE = 8
export const DUEL_DAOYUN = 10

// 洞府, the grotto
export const DONG_JIYUAN_MUL = 20 // doubles with every major realm
export const DONG_FRAG = 3
export const DONG_FRAG_LV4 = 2 // more, from this post level on:
export const DONG_LV = 4

// 劫余, what a tribulation left behind, and the duel with its shadow
export const JIE_DAILY_MAX = 1
export const JIE_DAO_LIN = 10 // years of dao age
export const JIE_LAP_MUL = 2 // on those years, once the layer is cleared
export const JIE_DAOYUN = 30
export const JIE_SHADOW_CHANCE = 0.7
export const SHADOW_DE = 12
export const SHADOW_DAOYUN = 20

// 仙碑, the stele: each stack raises the dao-yun of the immortal world's features
export const BEI_BUFF = 0.05
export const BEI_MAX = 3
export const BEI_KEEP = 1 // stacks taken into the next layer

// 仙脉, the vein: a fourth destination, which comes with one more journey
export const MAI_LV = 8 // post level
export const MAI_DAILY_MAX = 2
export const MAI_DAOYUN = 40
export const MAI_FRAG = 5

// 仙市, the fair of the second layer
export const SHI_PICKS = ['daoyun', 'mat', 'bei'] as const
export type FairPick = (typeof SHI_PICKS)[number]
export const SHI_PICK_NAME: Record<FairPick, string> = { daoyun: '兑·道韵', mat: '换·仙材', bei: '续·仙碑' }
export const SHI_DE_COST = 20
export const SHI_DAOYUN = 40
export const SHI_FRAG_COST = 5
export const SHI_BEI_DE = 40

// 天劫, the tribulation that strikes at some nodes of the third layer
export const JIE_THREAT_NODES = [2, 4, 6]
export const JIE_THREAT_COST = 30 // years of dao age
export const JIE_THREAT_DAOYUN = 60

// A foe's power against the player's; in the fourth layer the foe is the player's mirror image
export const FOE_MUL = 1
export const MIRROR_FOE_MUL = 1.25
export const MIRROR_WIN_MUL = 1.5 // on all that a journey pays when the mirror image is beaten

// 巡天: what every opening of a gate pays
export const LAP_JIYUAN_MUL = 20 // doubles with every major realm
export const LAP_DE = 5

// 终局试炼, the trial at the last gate
export const TRIAL_FOE_NAME = '守界道祖'
export const TRIAL_FOE_MUL = 1.2
export const TRIAL_HP_MUL = 3
export const TRIAL_LG = 150 // a thunder root
export const TRIAL_YJ = 120
export const TRIAL_JIYUAN_MUL = 3 // on the fortune of an opening
export const TRIAL_DAOYUN = 250
export const TRIAL_DE = 40
