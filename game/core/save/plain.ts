// What the records of all features are made of.

/** A local calendar day as `YYYYMMDD`; '' = not yet. Text order is time order. */
export type DateKey = string

/** Compact JSON text, '' = nothing stored; read with getJson, written with setJson. */
export type JsonText = string

/** `code,count;code,count`, changed through core/items only. */
export type BagText = string

/** An item code such as `A3A3`; 'xxxx' = an empty slot. */
export type ItemCode = string

/** A daily allowance: the count belongs to `date` and starts anew on another effective day. */
export interface DayCount {
  date: DateKey
  count: number
}

/** The same in the features' other spelling. */
export interface DayN {
  date: DateKey
  n: number
}
