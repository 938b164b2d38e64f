/**
 * The palette. Surfaces are quiet and slightly green, and one accent, a deep green, marks what can be done.
 * Texts keep a contrast of 4.5:1 on the surfaces they are made for, and the outlines of controls one of 3:1;
 * colorTokens.test.ts knows the pairs.
 */
const lightColors = {
  bg: '#ffffff',
  bgApp: '#ffffff',
  bgAppLight: '#ffffff',
  bgAppDark: '#0f1311',
  bgSubdued: '#f6f8f7',
  bgStrong: '#eef1ef',
  bgStrongActive: '#e1e6e3',
  bgHover: '#f1f4f2',
  bgActive: '#e7ebe9',
  bgDisabled: '#f3f5f4',
  bgPrimary: '#1f6f5c',
  bgPrimaryActive: '#185848',
  bgSuccess: '#e3f4ea',
  bgInfo: '#e6f0fb',
  bgCaution: '#fdf1d8',
  bgCritical: '#fdebe9',
  bgCriticalStrong: '#c4352c',
  /** What is chosen among what lies on `bgStrong`. */
  bgSelected: '#ffffff',
  /** What slides in a track while that is off. */
  bgThumb: '#ffffff',
  bgInverse: '#1a211e',

  border: '#e3e8e5',
  borderColor: '#e3e8e5',
  borderLight: '#f1f4f2',
  borderSubdued: '#ecf0ee',
  borderStrong: '#86928b',
  borderDisabled: '#ecf0ee',
  borderCritical: '#d9574d',
  focusRing: '#3d9c84',
  focusRingCritical: '#d9695f',

  icon: '#25302b',
  iconActive: '#16201c',
  iconHover: '#3c4a44',
  iconSubdued: '#68766f',
  iconSuccess: '#1b7f4b',
  iconCaution: '#a56a00',
  iconCritical: '#c4352c',

  text: '#16201c',
  textSubdued: '#5a6862',
  textPlaceholder: '#66746d',
  textDisabled: '#98a39e',
  textDark: '#16201c',
  textOnColor: '#ffffff',
  textInverse: '#f4f7f5',
  textInteractive: '#1f6f5c',
  textSuccess: '#17693e',
  textInfo: '#1d5fa8',
  textCaution: '#855300',
  textCautionStrong: '#693f00',
  textCritical: '#b42d25',
  textCriticalStrong: '#8f1f18',

  neutral3: '#eaeeec',
  neutral4: '#e0e5e2',
  neutral5: '#d3dad6',
  success10: '#23915a',
  critical10: '#d04339',
  green6: '#aadcc0',
  green7: '#83c9a2',
  green8: '#4fae7b',
  green11: '#17693e',
  red6: '#f6c4bf',
  red7: '#eda49d',
  red8: '#e07b72',
  red11: '#b42d25',
  brand11: '#1f6f5c',
  whiteA10: 'rgba(255, 255, 255, 0.72)',
  overlay: 'rgba(15, 22, 19, 0.42)',
  transparent: 'transparent',
}

/**
 * The keys of the light palette are the list of names that all else here is built on. A name added
 * there is at once a valid token, is demanded of `darkColors` by the type checker, and is found by
 * `isColorName` at run time.
 */
export type ColorName = keyof typeof lightColors
/**
 * The dollar sign sets a token apart from a colour written out, such as `#fff`, and
 * `readColorToken` cuts it off again. As the names are spelled out in the type, `$bgNowhere` fails
 * the type check where a `ColorValue` is asked for.
 */
export type ColorToken = `$${ColorName}`
export type ThemeName = 'light' | 'dark'

/**
 * The `Record` type makes a missing or a surplus name a type error, so both themes define the same
 * variables. `bgAppLight`, `bgAppDark`, `textDark` and `whiteA10` have the same value in both, for
 * what must not follow the theme. The accents turn round: `bgPrimary` is light here and
 * `textOnColor` dark, so change one only with a look at the other.
 */
const darkColors: Record<ColorName, string> = {
  bg: '#171c1a',
  bgApp: '#0f1311',
  bgAppLight: '#ffffff',
  bgAppDark: '#0f1311',
  bgSubdued: '#151a18',
  bgStrong: '#222927',
  bgStrongActive: '#2e3633',
  bgHover: '#1d2421',
  bgActive: '#272f2b',
  bgDisabled: '#1a201d',
  bgPrimary: '#62c4aa',
  bgPrimaryActive: '#82d6bf',
  bgSuccess: '#143325',
  bgInfo: '#152c45',
  bgCaution: '#3a2a0d',
  bgCritical: '#421d1a',
  bgCriticalStrong: '#f08b82',
  bgSelected: '#3a4440',
  bgThumb: '#dfe6e3',
  bgInverse: '#eef2f0',

  border: '#28302d',
  borderColor: '#28302d',
  borderLight: '#1d2421',
  borderSubdued: '#212825',
  borderStrong: '#626e69',
  borderDisabled: '#212825',
  borderCritical: '#d9675e',
  focusRing: '#4fae95',
  focusRingCritical: '#c85f56',

  icon: '#dfe6e3',
  iconActive: '#f2f6f4',
  iconHover: '#c3ccc8',
  iconSubdued: '#8b9993',
  iconSuccess: '#5fcf92',
  iconCaution: '#e6ae4a',
  iconCritical: '#f08b82',

  text: '#eff4f1',
  textSubdued: '#a0ada7',
  textPlaceholder: '#8b9993',
  textDisabled: '#5f6b66',
  textDark: '#16201c',
  textOnColor: '#0a1c17',
  textInverse: '#16201c',
  textInteractive: '#70cfb6',
  textSuccess: '#6fd79e',
  textInfo: '#86b9f2',
  textCaution: '#ebb95f',
  textCautionStrong: '#f5d08d',
  textCritical: '#f4978f',
  textCriticalStrong: '#f9bab4',

  neutral3: '#202724',
  neutral4: '#29312e',
  neutral5: '#353f3b',
  success10: '#4cc184',
  critical10: '#ea7369',
  green6: '#1f553b',
  green7: '#296d4c',
  green8: '#358a61',
  green11: '#6fd79e',
  red6: '#632e29',
  red7: '#7f3b35',
  red8: '#a44f47',
  red11: '#f4978f',
  brand11: '#70cfb6',
  whiteA10: 'rgba(255, 255, 255, 0.72)',
  overlay: 'rgba(0, 0, 0, 0.6)',
  transparent: 'transparent',
}

/**
 * The rules for forced colours take their variable names from the keys of `light`. They sort names
 * by pattern, and one that fits no pattern there gets the ink colour: a new surface whose name
 * does not start with `bg` would be drawn like text.
 */
export const themeColors: Record<ThemeName, Record<ColorName, string>> = {
  light: lightColors,
  dark: darkColors,
}

/**
 * Looks at the light palette alone, which is enough because the dark one has the same keys by its
 * type. It expects the name without its dollar sign.
 */
const isColorName = (name: string): name is ColorName => name in lightColors

/** `$bgApp` becomes `var(--bgApp)`, which follows the theme by itself; a missing answer means that it is no token. */
export const readColorToken = (token: string): `var(--${string})` | undefined =>
  token.startsWith('$') && isColorName(token.slice(1)) ? `var(--${token.slice(1)})` : undefined
