/**
 * 三十三天: a small world (小世界) of the player's own, founded in the immortal world from a fully built cave. It rises
 * with its prosperity (繁荣度), takes immortal disciples and transformed beasts as staff (执事), and yields dao-yun,
 * virtue, treasure fragments and alchemy materials once a day.
 */
export * from './xiaoShiJie/growth'
export * from './xiaoShiJie/output'
export * from './xiaoShiJie/pillHall'
export * from './xiaoShiJie/posts'
export * from './xiaoShiJie/record'
export * from './xiaoShiJie/staff'
export * from './xiaoShiJie/view'
