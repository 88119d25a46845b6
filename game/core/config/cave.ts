// What counts as full: the buildings of the cave (洞天) and the shrines of the starry sky's quadrants (道场).

export const dongTianCount = 5
export const dongTianFullLv = 10

export const palaceCount = 4
export const palaceFullLv = 3
