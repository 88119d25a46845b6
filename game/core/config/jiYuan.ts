// 机缘: fortune, the main currency.

/** The most that a player can own: gains end here, and a save that holds more has been tampered with. */
export const JY_MAX = 10_000_000_000
