/**
 * Maps names of text styles and font families to concrete values: a size name to its metrics, a
 * family name to a list of fonts with fallbacks. The two lookups differ in who checks the name.
 * Sizes are looked up without a check, so an unknown value goes through the type guard first,
 * while the family lookup takes a plain string, checks it itself and may answer undefined.
 */
export type TextStyleValues = {
  fontSize: number
  lineHeight: number
  fontWeight: number
  letterSpacing: number
}

/**
 * Weight and spacing can be left out: `step(11, 16)` gives weight 400 and spacing 0.
 */
const step = (
  fontSize: number,
  lineHeight: number,
  fontWeight = 400,
  letterSpacing = 0,
): TextStyleValues => ({
  fontSize,
  lineHeight,
  fontWeight,
  letterSpacing,
})

const textSizes = {
  $bodyXs: step(11, 16),
  $bodyXsMedium: step(11, 16, 500),
  $bodySm: step(12, 16),
  $bodySmMedium: step(12, 16, 500),
  $bodyMd: step(14, 20),
  $bodyMdMedium: step(14, 20, 500),
  $bodyLg: step(16, 24),
  $bodyLgMedium: step(16, 24, 500),
  $headingXxs: step(11, 16, 600, 0.2),
  $headingXs: step(12, 16, 600, 0.1),
  $headingSm: step(14, 20, 600),
  $headingMd: step(16, 24, 600, -0.1),
  $headingLg: step(18, 26, 600, -0.2),
  $headingXl: step(20, 28, 600, -0.3),
  $heading2xl: step(24, 32, 600, -0.4),
  $heading3xl: step(28, 36, 600, -0.5),
  $heading4xl: step(32, 40, 600, -0.6),
  $heading5xl: step(40, 48, 600, -0.8),
}

/**
 * Derived from the table, so an entry added there is accepted by the type and the guard without
 * another edit.
 */
export type TextSizeToken = keyof typeof textSizes

export const isTextSizeToken = (token: unknown): token is TextSizeToken =>
  typeof token === 'string' && token in textSizes

export const textSizeValues = (token: TextSizeToken): TextStyleValues => textSizes[token]

const system =
  '"Geist", system-ui, -apple-system, Roboto, "Segoe UI", "Noto Sans", "Helvetica Neue", Arial, sans-serif'
const mono = 'ui-monospace, "Roboto Mono", "SF Mono", "DejaVu Sans Mono", Menlo, Consolas, monospace'

const fontFamilies = {
  $body: system,
  $heading: system,
  $monoRegular: `"GeistMono-Regular", ${mono}`,
  $monoMedium: `"GeistMono-Medium", ${mono}`,
}

export type FontFamilyToken = keyof typeof fontFamilies

const isFontFamilyToken = (token: string): token is FontFamilyToken => token in fontFamilies

export const readFontFamily = (token: string): string | undefined =>
  isFontFamilyToken(token) ? fontFamilies[token] : undefined
