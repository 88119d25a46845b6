/**
 * 周天星炼: the 365 circuit stars, which the player senses by chance (感星) or draws in for dao-yun (引星). Their
 * milestones raise the income of the immortal world, in one capped pool with the like bonuses of other features.
 */
export * from './zhouTian/pool'
export * from './zhouTian/sky'
export * from './zhouTian/stars'
