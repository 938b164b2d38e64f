/**
 * Pairs each letter shown behind a shortened number with its power of ten.
 */
export enum ENumberUnit {
  K = 'K',
  M = 'M',
  B = 'B',
  T = 'T',
  Q = 'Q',
}

/**
 * formatInUnit moves the decimal point by the log10 of these, so each has to be an exact power of
 * ten.
 */
export const ENumberUnitValue: Record<ENumberUnit, number> = {
  [ENumberUnit.K]: 1e3,
  [ENumberUnit.M]: 1e6,
  [ENumberUnit.B]: 1e9,
  [ENumberUnit.T]: 1e12,
  [ENumberUnit.Q]: 1e15,
}
