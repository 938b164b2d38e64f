import { expect, test } from 'vitest'
import { themeColors, type ColorName, type ThemeName } from './colorTokens'

const surfaces: ColorName[] = ['bg', 'bgApp', 'bgSubdued', 'bgStrong', 'bgHover', 'bgActive']

/** Each text with the surfaces that it stands on. */
const pairs: [text: ColorName, on: ColorName[]][] = [
  ['text', [...surfaces, 'bgStrongActive', 'bgSuccess', 'bgInfo', 'bgCaution', 'bgCritical']],
  ['textSubdued', surfaces],
  ['textPlaceholder', ['bg', 'bgApp', 'bgSubdued']],
  ['textInteractive', surfaces],
  ['textOnColor', ['bgPrimary', 'bgPrimaryActive', 'bgCriticalStrong']],
  ['textInverse', ['bgInverse']],
  ['textSuccess', ['bg', 'bgApp', 'bgSubdued', 'bgSuccess']],
  ['textInfo', ['bg', 'bgApp', 'bgSubdued', 'bgInfo']],
  ['textCaution', ['bg', 'bgApp', 'bgSubdued', 'bgCaution']],
  ['textCautionStrong', ['bgCaution']],
  ['textCritical', ['bg', 'bgApp', 'bgSubdued', 'bgCritical']],
  ['textCriticalStrong', ['bgCritical']],
  ['green11', ['bg', 'bgApp', 'bgSubdued']],
  ['red11', ['bg', 'bgApp', 'bgSubdued']],
]

function luminance(color: string) {
  const [red = 0, green = 0, blue = 0] = [1, 3, 5]
    .map((at) => Number.parseInt(color.slice(at, at + 2), 16) / 255)
    .map((part) => (part <= 0.04045 ? part / 12.92 : ((part + 0.055) / 1.055) ** 2.4))
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue
}

function contrast(one: string, other: string) {
  const [dark = 0, light = 0] = [luminance(one), luminance(other)].toSorted((a, b) => a - b)
  return (light + 0.05) / (dark + 0.05)
}

test.each<ThemeName>(['light', 'dark'])('texts can be read on their surfaces in the %s theme', (theme) => {
  const colors = themeColors[theme]
  const faint = pairs.flatMap(([text, on]) =>
    on.flatMap((surface) => {
      const ratio = contrast(colors[text], colors[surface])
      return ratio < 4.5 ? [`${text} on ${surface}: ${ratio.toFixed(2)}`] : []
    }),
  )
  expect(faint).toEqual([])
})
