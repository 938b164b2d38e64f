/*
 * Measures in both themes how well texts and outlines stand out from the surfaces beneath them,
 * with the contrast ratio of WCAG. Pairs that are too faint become lines of text and the expected
 * list is empty, so a failure names the pairs with their ratios.
 */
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

/** What shows where a control is, and in which state. */
const outlines: ColorName[] = [
  'borderStrong',
  'borderCritical',
  'focusRing',
  'focusRingCritical',
  'iconSubdued',
  'bgPrimary',
]

/**
 * Needs colours as `#rrggbb`: the offsets 1, 3 and 5 skip the `#` and take two digits each. Each
 * channel is made linear before weighting, so black gives 0 and white 1.
 */
function luminance(color: string) {
  const [red = 0, green = 0, blue = 0] = [1, 3, 5]
    .map((at) => Number.parseInt(color.slice(at, at + 2), 16) / 255)
    .map((part) => (part <= 0.04045 ? part / 12.92 : ((part + 0.055) / 1.055) ** 2.4))
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue
}

/**
 * Sorting makes the order of the arguments irrelevant. Black and white give 1.05 / 0.05 = 21, two
 * equal colours give 1.
 */
function contrast(one: string, other: string) {
  const [dark = 0, light = 0] = [luminance(one), luminance(other)].toSorted((a, b) => a - b)
  return (light + 0.05) / (dark + 0.05)
}

test.each<ThemeName>(['light', 'dark'])('texts and controls can be seen in the %s theme', (theme) => {
  const colors = themeColors[theme]
  // Returns one line for each surface on which the colour stays below `least`, and an empty list
  // if it passes on all of them.
  const findFaint = (color: ColorName, on: ColorName[], least: number) =>
    on.flatMap((surface) => {
      const ratio = contrast(colors[color], colors[surface])
      return ratio < least ? [`${color} on ${surface}: ${ratio.toFixed(2)}`] : []
    })
  // WCAG asks for 4.5 with text of normal size, and for 3 with the parts that make a control
  // recognisable, as checked next.
  expect(pairs.flatMap(([text, on]) => findFaint(text, on, 4.5))).toEqual([])
  expect(outlines.flatMap((color) => findFaint(color, ['bg', 'bgApp', 'bgSubdued'], 3))).toEqual([])
})
