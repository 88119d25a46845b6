/**
 * 本命法宝: the natal treasure. Each major realm from 炼气期 on adds a row to it: the five elements refined in layers
 * (重) of 0 to 9, and the share of the row's combat power that has been brought out.
 */
export * from './destiny/power'
export * from './destiny/record'
export * from './destiny/refine'
