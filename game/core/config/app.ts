// The build itself.

/** Shown in the settings; raised with every release, together with package.json. */
export const version = '1.0.30'

/**
 * The cloud environment whose text check vets the names that players choose (mini-game host only).
 * Belongs to the deployment; empty = the built-in word lists judge alone.
 */
export const secCloudEnv: string = ''

/** 天道密文, which gives the ready-made save: nine letters, a hyphen, four digits. Empty = no code is accepted. */
export const giftCode: string = 'SuHuiXing-3721'

/** Named in the privacy policy. Belongs to whoever publishes the build. */
export const publisher = { name: '栖梧问道录运营方', contact: 'privacy@veyra.example' }
