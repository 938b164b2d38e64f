import type { EReplaceTxType } from '@shared/enums/decodedTx'

/** What a transaction is sent for that speeds up or cancels a pending one. */
export type ReplaceTxInfo = {
  /** Of the pending history entry. */
  replaceHistoryId: string
  replaceType: EReplaceTxType
}
