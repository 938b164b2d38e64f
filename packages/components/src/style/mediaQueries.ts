/** The widest window, in points, that still counts as the size. A phone held upright is `sm`, and `xs` at twice the zoom. */
const widest = { xs: 280, sm: 640, md: 768, '2md': 896, lg: 1024, xl: 1280, '2xl': 1536 }

/** In the order in which settings for them win: the narrower of two `md` kinds, the wider of two `gtMd` kinds. */
export const mediaQueries = {
  '2xl': `(width <= ${widest['2xl']}px)`,
  xl: `(width <= ${widest.xl}px)`,
  lg: `(width <= ${widest.lg}px)`,
  '2md': `(width <= ${widest['2md']}px)`,
  md: `(width <= ${widest.md}px)`,
  sm: `(width <= ${widest.sm}px)`,
  xs: `(width <= ${widest.xs}px)`,
  gtSm: `(width > ${widest.sm}px)`,
  gtMd: `(width > ${widest.md}px)`,
  gt2Md: `(width > ${widest['2md']}px)`,
  gtLg: `(width > ${widest.lg}px)`,
  gtXl: `(width > ${widest.xl}px)`,
  gt2xl: `(width > ${widest['2xl']}px)`,
}

export type MediaName = keyof typeof mediaQueries
export type MediaFlags = Record<MediaName, boolean>

export const readMediaFlags = (width: number): MediaFlags => ({
  '2xl': width <= widest['2xl'],
  xl: width <= widest.xl,
  lg: width <= widest.lg,
  '2md': width <= widest['2md'],
  md: width <= widest.md,
  sm: width <= widest.sm,
  xs: width <= widest.xs,
  gtSm: width > widest.sm,
  gtMd: width > widest.md,
  gt2Md: width > widest['2md'],
  gtLg: width > widest.lg,
  gtXl: width > widest.xl,
  gt2xl: width > widest['2xl'],
})
