// The build itself.

/** Shown in the settings; raised with every release, together with package.json. */
export const version = '1.0.30'

/**
 * The cloud environment whose text check vets the names that players choose (mini-game host only).
 * Belongs to the deployment; empty = the built-in word lists judge alone.
 */
export const secCloudEnv: string = ''

/** Named in the privacy policy. Belongs to whoever publishes the build. */
export const publisher = { name: '栖梧问道录运营方', contact: 'privacy@veyra.example' }
