// The small print under the sect's cards, by world and by whether it is founded.
import type { SectInfo } from '../../core/zongMen'
import { type Block, notes } from '../../screen'

/**
 * The figures in these lines are plain text, not read from the core, so a change to the level cap
 * or the daily yield there does not reach them.
 */
function beforeFounding({ xian }: SectInfo): string[] {
  return xian
    ? ['等级越高，每日产出道韵 · 仙德越多。', '开府后可在信息卡点「改名」改仙府名。']
    : [
        '宗门等级上限 = 自身境界 × 10（金丹 30 级）；等级越高，每日产出机缘越多（金丹 1000~5000/天）。',
        '立宗后可在信息卡点「改名」改宗门名。',
      ]
}

/**
 * Here the hours, task names and building steps do come from the sect's information: hours of 2
 * and 4 read as 2 档, then both names, then 2/4 小时. Each hour is also the key of its task's name.
 */
function afterFounding({ xian, hours, taskNames, build }: SectInfo): string[] {
  const tasks = `${hours.length} 档（${hours.map(h => taskNames[h]).join(' / ')}）· ${hours.join('/')} 小时，离线推进`
  const rising = `随等级自动提升（每 ${build.step} 级 +${build.add} 级 · 封顶 ${build.max}），不消耗经验`
  return xian
    ? [
        `仙府事务 ${tasks}，完成后领仙府经验。`,
        '经验用于升仙府等级；满级后新经验按事务小时折算为道韵。',
        `仙府建筑${rising}；藏经殿增道韵、聚仙阁增仙德、引雷台减劫伤、仙坊阁增天机宝匣灵宝品质与回收价、凝宝阁增仙宝碎片获取，道藏阁决定产出积存上限。`,
      ]
    : [
        `宗门事务 ${tasks}，完成后领宗门经验。`,
        '经验用于升宗门等级（上限 = 自身境界 × 10）；满级后新经验按 1:1 转化为机缘。',
        `宗门建筑与珍宝库${rising}；等级越高万宝商会加成越强，珍宝库决定产出积存上限。`,
      ]
}

export function rulesText(sect: SectInfo): Block {
  const lines = sect.founded ? afterFounding(sect) : beforeFounding(sect)
  return notes(lines.map(line => `· ${line}`))
}
