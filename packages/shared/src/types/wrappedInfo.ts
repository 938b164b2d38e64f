import type { EWrappedType } from '@shared/enums/swap'

/** Native coins to turn into their wrapped token, or back. */
export type WrappedInfo = {
  from: string
  type: EWrappedType
  /** Of the wrapped token. */
  contract: string
  /** In coins. */
  amount: string
}
