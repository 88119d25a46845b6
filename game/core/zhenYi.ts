/**
 * 真意感悟: true intent. From the third life on a holder of 气运 burns divine pills and pill materials, a few for each
 * major realm. The player chooses the fuel only, and nothing is drawn: the first acts of a life bless the reshaping
 * of roots, the next raise one of nine axes each, the late ones all nine, and the very last perfects the roots.
 * Every axis gives a bonus that grows with its level and with its root.
 */
export * from './zhenYi/act'
export * from './zhenYi/axes'
export * from './zhenYi/course'
export * from './zhenYi/info'
export * from './zhenYi/outlets'
export * from './zhenYi/record'
