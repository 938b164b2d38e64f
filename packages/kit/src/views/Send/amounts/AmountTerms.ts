import type { ELightningUnit } from '@shared/enums/lightningUnit'
import type { TokenDetail } from '@shared/types/serverToken'

/** What decides how a typed amount is to be read. */
export type AmountTerms = {
  /** Typed is what the amount is worth. */
  isFiat: boolean
  /** Only where the network counts in satoshis. */
  lightningUnit?: ELightningUnit
  /** Missing while it is loaded. */
  tokenDetails?: TokenDetail
}

/** Values are typed and shown with as many decimals. */
export const fiatDecimals = 4
