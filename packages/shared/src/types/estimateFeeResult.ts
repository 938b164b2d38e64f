import type { FeeInfoUnit } from './feeInfoUnit'

type FeeKind = Exclude<keyof FeeInfoUnit, 'common'>

/** What a transaction may cost. `common` and one level of one kind make a fee that can be chosen. */
export type EstimateFeeResult = { common: FeeInfoUnit['common'] } & {
  [Kind in FeeKind]?: NonNullable<FeeInfoUnit[Kind]>[]
}
