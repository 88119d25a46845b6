/**
 * 仙职: the player's post at the immortal court, level 0 (none) to 13. From 仙君, level 10, on every level brings a
 * slot for an authority (权柄). The fourth authority, 气运, can raise the quality of whatever is found or made by
 * chance once more.
 */
export * from './xianZhi/authorities'
export * from './xianZhi/posts'
export * from './xianZhi/record'
