// What counts as full: the buildings of the cave (洞天) and the shrines of the starry sky's quadrants (道场).

export const dongTianCount = 5
export const dongTianFullLv = 10

/** What the cave is called as its buildings rise, and last once the small world is founded in it. */
export const dongTianStageNames = ['瓶中灵田', '掌中福地', '造化洞天', '三十三天']

export const palaceCount = 4
export const palaceFullLv = 3
