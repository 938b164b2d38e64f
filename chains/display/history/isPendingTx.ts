import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'

/** It waits for its block. */
export const isPendingTx = ({ decodedTx }: AccountHistoryTx): boolean =>
  decodedTx.status === EDecodedTxStatus.Pending
