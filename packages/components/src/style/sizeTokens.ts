/** A step is four points: `$4` is 16. */
const pointsPerStep = 4

const steps = [
  0, 0.2, 0.25, 0.5, 0.75, 1, 1.25, 1.5, 2, 2.5, 3, 3.5, 4, 4.5, 5, 5.5, 6, 6.5, 7, 7.5, 8, 9, 10, 11, 12, 13,
  14, 15, 16, 17, 18, 19, 20, 22, 24, 26, 28, 30, 32, 34, 36, 38, 40, 42, 44, 45, 46, 48, 50, 52, 54, 56, 58,
  60, 62, 64, 68, 72, 76, 78, 80, 84, 88, 90, 92, 96,
] as const

const negativeSteps = [-0.25, -0.5, -1, -1.5, -2, -2.5] as const

const namedSizes = { $px: 1, $true: 16, $full: 9999 }

export type SizeToken = `$${(typeof steps)[number]}` | '$px' | '$true'
export type SpaceToken = SizeToken | `$${(typeof negativeSteps)[number]}`
export type RadiusToken = SizeToken | '$full'

const sizes: ReadonlyMap<string, number> = new Map([
  ...Object.entries(namedSizes),
  ...[...steps, ...negativeSteps].map((step) => [`$${step}`, step * pointsPerStep] as const),
])

/** The points of a size, space or radius token; a missing answer means that it is none. */
export const readSizeToken = (token: string): number | undefined => sizes.get(token)
