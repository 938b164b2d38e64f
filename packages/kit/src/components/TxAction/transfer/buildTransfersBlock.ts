import type { EDecodedTxDirection } from '@shared/enums/decodedTx'
import type { DecodedTxTransferInfo } from '@shared/types/decodedTx'
import { sumByToken } from './sumByToken'

export type TransfersBlock = {
  target: string
  transfersInfo: DecodedTxTransferInfo[]
  direction: EDecodedTxDirection
}

/** One block for each counter-party, with one entry for each token. */
export const buildTransfersBlock = (
  transfersByTarget: Record<string, DecodedTxTransferInfo[]>,
  direction: EDecodedTxDirection,
): TransfersBlock[] =>
  Object.entries(transfersByTarget).map(([target, transfers]) => ({
    target,
    transfersInfo: sumByToken(transfers),
    direction,
  }))
