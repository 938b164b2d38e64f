import { EOnChainHistoryTxStatus } from '@shared/endpoints/serverEnums'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'

/** Takes any code of the server: what it doesn't know isn't settled yet. */
export function getOnChainHistoryTxStatus(code: string | undefined): EDecodedTxStatus {
  if (code === EOnChainHistoryTxStatus.Failed) return EDecodedTxStatus.Failed
  if (code === EOnChainHistoryTxStatus.Success) return EDecodedTxStatus.Confirmed
  return EDecodedTxStatus.Pending
}
