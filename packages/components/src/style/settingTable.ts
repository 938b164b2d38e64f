/*
 * Tells for each setting which CSS properties it writes and how its value becomes CSS text.
 * `compileSettings` looks a setting up by name, calls its reader and writes the result under every
 * property listed with it. Readers resolve tokens through the colour, size and text modules and
 * hand on as text what they do not know, which is how `auto` or `50%` gets through. They refuse
 * nothing: the check for characters that would end a declaration comes afterwards, in
 * `compileSettings`.
 */
import { readColorToken } from './colorTokens'
import type { PlainTextSettings } from './settings'
import { readSizeToken } from './sizeTokens'
import { readFontFamily } from './textTokens'

/**
 * Takes strings and numbers only, as `compileSettings` skips values of other types before it calls
 * a reader. A result with a semicolon or a brace in it is dropped there without a word, so a
 * reader must not add any.
 */
type ReadValue = (value: string | number) => string

/** Colours are variables, so that a change of theme draws anew without rendering anything. */
const color: ReadValue = (value) => readColorToken(String(value)) ?? String(value)
/**
 * Every number gets `px`, also for `lineHeight`: 28 is a height of 28px there and not a multiple
 * of the font size.
 */
const length: ReadValue = (value) => {
  // A bare number is already in points and is not multiplied, while a token counts steps of four:
  // `4` gives `4px`, `$4` gives `16px` and `$-2.5` gives `-10px`.
  const points = typeof value === 'number' ? value : readSizeToken(value)
  // Compared with `undefined` because zero is a valid answer: `$0` has to become `0px`, and a test
  // for truth would write out the token itself.
  return points === undefined ? String(value) : `${points}px`
}
/**
 * Adds no unit, as `z-index: 2` or `opacity: 0.5` would be invalid with `px` behind the number.
 */
const plain: ReadValue = String
const family: ReadValue = (value) => readFontFamily(String(value)) ?? String(value)

/**
 * These are fixed colours and not variables, so a shadow looks the same in both themes.
 */
const shadows: Record<string, string> = {
  $raised: '0 1px 2px rgba(10, 20, 16, 0.06), 0 2px 8px rgba(10, 20, 16, 0.06)',
  $floating: '0 4px 12px rgba(10, 20, 16, 0.08), 0 16px 40px rgba(10, 20, 16, 0.16)',
}
/**
 * What is not a key above goes out as it is, such as `none` or a whole shadow written in CSS.
 */
const shadow: ReadValue = (value) => shadows[value] ?? String(value)

/**
 * Keep this in step with the keys of `shadows` by hand, since that record accepts any string as a
 * key. A token listed here alone would reach the CSS as its own name, which is no valid shadow.
 */
export type ShadowToken = '$raised' | '$floating'

/**
 * The reader comes first, then one or more properties that all get the same text: `mx: '$-2.5'`
 * writes `margin-left:-10px;margin-right:-10px;`. The properties are written in the order listed.
 */
type Setting = readonly [read: ReadValue, ...properties: string[]]

/** What each setting writes. Later settings win over earlier ones, also `px` over `p`. */
const settings = {
  display: [plain, 'display'],
  position: [plain, 'position'],
  inset: [length, 'inset'],
  top: [length, 'top'],
  right: [length, 'right'],
  bottom: [length, 'bottom'],
  left: [length, 'left'],
  zIndex: [plain, 'z-index'],

  flex: [plain, 'flex'],
  flexGrow: [plain, 'flex-grow'],
  flexShrink: [plain, 'flex-shrink'],
  flexBasis: [length, 'flex-basis'],
  flexDirection: [plain, 'flex-direction'],
  flexWrap: [plain, 'flex-wrap'],
  alignItems: [plain, 'align-items'],
  alignSelf: [plain, 'align-self'],
  alignContent: [plain, 'align-content'],
  justifyContent: [plain, 'justify-content'],
  gap: [length, 'gap'],
  rowGap: [length, 'row-gap'],
  columnGap: [length, 'column-gap'],

  width: [length, 'width'],
  w: [length, 'width'],
  height: [length, 'height'],
  h: [length, 'height'],
  minWidth: [length, 'min-width'],
  minHeight: [length, 'min-height'],
  maxWidth: [length, 'max-width'],
  maxHeight: [length, 'max-height'],
  aspectRatio: [plain, 'aspect-ratio'],
  containerType: [plain, 'container-type'],
  overflow: [plain, 'overflow'],
  overflowAnchor: [plain, 'overflow-anchor'],

  padding: [length, 'padding'],
  p: [length, 'padding'],
  paddingHorizontal: [length, 'padding-left', 'padding-right'],
  px: [length, 'padding-left', 'padding-right'],
  paddingVertical: [length, 'padding-top', 'padding-bottom'],
  py: [length, 'padding-top', 'padding-bottom'],
  paddingTop: [length, 'padding-top'],
  pt: [length, 'padding-top'],
  paddingRight: [length, 'padding-right'],
  pr: [length, 'padding-right'],
  paddingBottom: [length, 'padding-bottom'],
  pb: [length, 'padding-bottom'],
  paddingLeft: [length, 'padding-left'],
  pl: [length, 'padding-left'],

  margin: [length, 'margin'],
  m: [length, 'margin'],
  marginHorizontal: [length, 'margin-left', 'margin-right'],
  mx: [length, 'margin-left', 'margin-right'],
  marginVertical: [length, 'margin-top', 'margin-bottom'],
  my: [length, 'margin-top', 'margin-bottom'],
  marginTop: [length, 'margin-top'],
  mt: [length, 'margin-top'],
  marginRight: [length, 'margin-right'],
  mr: [length, 'margin-right'],
  marginBottom: [length, 'margin-bottom'],
  mb: [length, 'margin-bottom'],
  marginLeft: [length, 'margin-left'],
  ml: [length, 'margin-left'],

  backgroundColor: [color, 'background-color'],
  bg: [color, 'background-color'],
  backgroundImage: [plain, 'background-image'],
  // Safari up to version 17 knows it by the first name alone.
  backdropFilter: [plain, '-webkit-backdrop-filter', 'backdrop-filter'],
  filter: [plain, 'filter'],
  opacity: [plain, 'opacity'],
  borderColor: [color, 'border-color'],
  borderTopColor: [color, 'border-top-color'],
  borderRightColor: [color, 'border-right-color'],
  borderBottomColor: [color, 'border-bottom-color'],
  borderLeftColor: [color, 'border-left-color'],
  borderWidth: [length, 'border-width'],
  borderTopWidth: [length, 'border-top-width'],
  borderRightWidth: [length, 'border-right-width'],
  borderBottomWidth: [length, 'border-bottom-width'],
  borderLeftWidth: [length, 'border-left-width'],
  borderStyle: [plain, 'border-style'],
  borderRadius: [length, 'border-radius'],
  borderTopLeftRadius: [length, 'border-top-left-radius'],
  borderTopRightRadius: [length, 'border-top-right-radius'],
  borderBottomLeftRadius: [length, 'border-bottom-left-radius'],
  borderBottomRightRadius: [length, 'border-bottom-right-radius'],
  outlineWidth: [length, 'outline-width'],
  outlineStyle: [plain, 'outline-style'],
  outlineColor: [color, 'outline-color'],
  outlineOffset: [length, 'outline-offset'],
  boxShadow: [shadow, 'box-shadow'],
  transform: [plain, 'transform'],
  transformOrigin: [plain, 'transform-origin'],
  visibility: [plain, 'visibility'],
  contentVisibility: [plain, 'content-visibility'],
  cursor: [plain, 'cursor'],
  // Safari knows it by the first name alone.
  userSelect: [plain, '-webkit-user-select', 'user-select'],
  touchAction: [plain, 'touch-action'],

  color: [color, 'color'],
  fontFamily: [family, 'font-family'],
  fontSize: [length, 'font-size'],
  lineHeight: [length, 'line-height'],
  fontWeight: [plain, 'font-weight'],
  fontStyle: [plain, 'font-style'],
  letterSpacing: [length, 'letter-spacing'],
  fontVariant: [plain, 'font-variant-numeric'],
  textAlign: [plain, 'text-align'],
  textTransform: [plain, 'text-transform'],
  textDecorationLine: [plain, 'text-decoration-line'],
  textDecorationStyle: [plain, 'text-decoration-style'],
  textDecorationColor: [color, 'text-decoration-color'],
  whiteSpace: [plain, 'white-space'],
  textWrap: [plain, 'text-wrap'],
  wordBreak: [plain, 'word-break'],
  overflowWrap: [plain, 'overflow-wrap'],
  verticalAlign: [plain, 'vertical-align'],
  fieldSizing: [plain, 'field-sizing'],
} satisfies Record<Exclude<keyof PlainTextSettings, 'size'>, Setting>

/**
 * As a map it answers for any string, and a name it lacks gives `undefined`, which
 * `compileSettings` skips. The order of the entries does not decide which setting wins; that is up
 * to the order in which the caller gives them, so `{ px: '$1', p: '$2' }` ends with 8px on all
 * sides. `size` has no entry because it stands for several settings, which `compileSettings`
 * unfolds and looks up here one by one.
 */
export const settingTable: ReadonlyMap<string, Setting> = new Map(Object.entries(settings))
