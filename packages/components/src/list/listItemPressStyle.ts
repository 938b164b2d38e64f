import { focusRing } from '../button/buttonVariants'

/** The look of rows, and of whatever else takes presses without being drawn as a button. */
export const listItemPressStyle = {
  hoverStyle: { bg: '$bgHover' },
  pressStyle: { bg: '$bgActive' },
  focusVisibleStyle: { ...focusRing, outlineOffset: -2 },
} as const
