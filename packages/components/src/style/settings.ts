import type { ColorToken } from './colorTokens'
import type { MediaName } from './mediaQueries'
import type { ShadowToken } from './settingTable'
import type { RadiusToken, SizeToken, SpaceToken } from './sizeTokens'
import type { FontFamilyToken, TextSizeToken } from './textTokens'

/** A token, or a colour that comes from data, such as a network's own. */
export type ColorValue =
  | ColorToken
  | 'transparent'
  | 'inherit'
  | 'currentColor'
  | `#${string}`
  | `rgb${string}`
  | `hsl${string}`
  | `var(--${string}`

type Computed =
  | `${number}%`
  | `${number}vh`
  | `${number}dvh`
  | `${number}vw`
  | `calc(${string}`
  | `env(${string}`

export type SpaceValue = SpaceToken | number | 'auto' | Computed
export type SizeValue = SizeToken | number | 'auto' | 'fit-content' | 'max-content' | 'min-content' | Computed
export type RadiusValue = RadiusToken | number | `${number}%`
type Align = 'flex-start' | 'center' | 'flex-end' | 'stretch' | 'baseline'
type Distribute = 'flex-start' | 'center' | 'flex-end' | 'space-between' | 'space-around' | 'space-evenly'

type SpaceName =
  | 'inset'
  | 'top'
  | 'right'
  | 'bottom'
  | 'left'
  | 'gap'
  | 'rowGap'
  | 'columnGap'
  | MarginName
  | PaddingName
type PaddingName =
  | 'padding'
  | 'paddingHorizontal'
  | 'paddingVertical'
  | 'paddingTop'
  | 'paddingRight'
  | 'paddingBottom'
  | 'paddingLeft'
  | 'p'
  | 'px'
  | 'py'
  | 'pt'
  | 'pr'
  | 'pb'
  | 'pl'
type MarginName =
  | 'margin'
  | 'marginHorizontal'
  | 'marginVertical'
  | 'marginTop'
  | 'marginRight'
  | 'marginBottom'
  | 'marginLeft'
  | 'm'
  | 'mx'
  | 'my'
  | 'mt'
  | 'mr'
  | 'mb'
  | 'ml'
type SizeName = 'width' | 'w' | 'height' | 'h' | 'minWidth' | 'minHeight' | 'maxWidth' | 'maxHeight'
type ColorName =
  | 'backgroundColor'
  | 'bg'
  | 'borderColor'
  | 'borderTopColor'
  | 'borderRightColor'
  | 'borderBottomColor'
  | 'borderLeftColor'
  | 'outlineColor'
type WidthName =
  | 'borderWidth'
  | 'borderTopWidth'
  | 'borderRightWidth'
  | 'borderBottomWidth'
  | 'borderLeftWidth'
  | 'outlineWidth'
  | 'outlineOffset'
type RadiusName =
  | 'borderRadius'
  | 'borderTopLeftRadius'
  | 'borderTopRightRadius'
  | 'borderBottomLeftRadius'
  | 'borderBottomRightRadius'

/** The look and place of a box. */
export type PlainBoxSettings = { [Name in SpaceName]?: SpaceValue } & { [Name in SizeName]?: SizeValue } & {
  [Name in ColorName]?: ColorValue
} & { [Name in WidthName]?: SizeToken | number } & { [Name in RadiusName]?: RadiusValue } & {
  display?: 'flex' | 'inline-flex' | 'block' | 'none' | 'contents' | 'grid'
  position?: 'absolute' | 'relative' | 'fixed' | 'sticky' | 'static'
  zIndex?: number | 'auto'
  flex?: number
  flexGrow?: number
  flexShrink?: number
  /** Also whatever else CSS takes there, for widths that come as texts. */
  flexBasis?: SizeValue | (string & {})
  flexDirection?: 'row' | 'column' | 'row-reverse' | 'column-reverse'
  flexWrap?: 'wrap' | 'nowrap' | 'wrap-reverse'
  alignItems?: Align
  alignSelf?: Align | 'auto'
  alignContent?: Distribute | 'stretch'
  justifyContent?: Distribute
  aspectRatio?: number
  /** Lets what it holds measure itself by the box's width, in `cqi`. The box needs a width of its own. */
  containerType?: 'inline-size'
  overflow?: 'visible' | 'hidden' | 'scroll' | 'auto' | 'clip'
  /** Whether the browser scrolls along with what changes its place inside. */
  overflowAnchor?: 'auto' | 'none'
  opacity?: number
  backgroundImage?: `linear-gradient(${string}` | `repeating-linear-gradient(${string}`
  backdropFilter?: `blur(${string}`
  filter?: `blur(${string}`
  borderStyle?: 'solid' | 'dashed' | 'dotted'
  outlineStyle?: 'solid' | 'dashed' | 'dotted' | 'none'
  boxShadow?: ShadowToken | 'none' | (string & {})
  transform?: string
  transformOrigin?: string
  visibility?: 'visible' | 'hidden'
  /** Hidden, the box keeps its place and its children their state, but none of them is drawn. */
  contentVisibility?: 'visible' | 'hidden'
  cursor?:
    | 'auto'
    | 'default'
    | 'pointer'
    | 'text'
    | 'not-allowed'
    | 'grab'
    | 'grabbing'
    | 'ew-resize'
    | 'help'
  userSelect?: 'auto' | 'none' | 'text' | 'all'
  touchAction?: 'auto' | 'none' | 'pan-x' | 'pan-y' | 'manipulation'
}

export type PlainTextSettings = PlainBoxSettings & {
  /** Font size, line height, weight and letter spacing in one. */
  size?: TextSizeToken
  color?: ColorValue
  fontFamily?: FontFamilyToken
  fontSize?: number | `calc(${string}`
  lineHeight?: number
  fontWeight?: 400 | 500 | 600 | 700 | '400' | '500' | '600' | '700'
  fontStyle?: 'normal' | 'italic'
  letterSpacing?: number
  /** `tabular-nums` where figures stand under each other or change in place. */
  fontVariant?: 'tabular-nums' | 'normal'
  textAlign?: 'left' | 'center' | 'right' | 'start' | 'end'
  textTransform?: 'none' | 'uppercase' | 'lowercase' | 'capitalize'
  textDecorationLine?: 'none' | 'underline' | 'line-through'
  textDecorationStyle?: 'solid' | 'dashed' | 'dotted'
  textDecorationColor?: ColorValue
  whiteSpace?: 'normal' | 'nowrap' | 'pre-wrap' | 'pre'
  /** `balance` makes the lines of a short text about as long as each other. */
  textWrap?: 'wrap' | 'balance'
  wordBreak?: 'normal' | 'break-all' | 'keep-all'
  /** With `break-word` the box around it keeps room for the longest word. */
  overflowWrap?: 'normal' | 'anywhere' | 'break-word'
  verticalAlign?: 'top' | 'middle' | 'bottom' | 'baseline'
  /** Lets a text field take the size of its text. */
  fieldSizing?: 'content'
}

/** Settings for a state or a window width, which the browser applies by itself: nothing renders again. */
type Conditional<Plain> = { [Name in MediaName as `$${Name}`]?: Plain } & {
  hoverStyle?: Plain
  pressStyle?: Plain
  focusVisibleStyle?: Plain
  /** While the nearest box with `group` above is hovered or pressed. */
  groupHoverStyle?: Plain
  /** The look before the first frame; with `animation` the box moves from it to its own look. */
  enterStyle?: Plain
  /** The look that a child of `AnimatePresence` moves to before it is removed. */
  exitStyle?: Plain
}

type AnimationName = 'quick' | 'medium' | 'slow'

type Motion = {
  /** Changes of the look take this long; users who want less motion see them at once. */
  animation?: AnimationName
  /** Widens the area that takes presses, for boxes below 44 points. */
  hitSlop?: number | { top?: number; right?: number; bottom?: number; left?: number } | null
}

export type BoxSettings = PlainBoxSettings & Conditional<PlainBoxSettings> & Motion
export type TextSettings = PlainTextSettings & Conditional<PlainTextSettings> & Motion
