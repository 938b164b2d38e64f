import type { EParseTxType } from '@shared/endpoints/serverEnums'

/** What the wallet server makes of a transaction before it is signed. */
export type ParsedTransaction = {
  type: EParseTxType
  /** Ready for the confirmation screen; missing when the app has to build its own. */
  display?: unknown
  isConfirmationRequired: boolean
  parsedTx?: { to?: { isContract: boolean }; data?: unknown }
}
