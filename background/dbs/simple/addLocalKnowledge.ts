import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import { readFields } from '@shared/helpers/readFields'
import { IMPL_TON } from '@shared/networks/chainImpls'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'

/**
 * An entry from the chain keeps what only this device knows of it: what it was sent to replace, what was signed, and
 * the tag or note that went along. Should the chain take its block back, it can be sped up once more.
 */
export function addLocalKnowledge({
  tx,
  known,
}: {
  tx: AccountHistoryTx
  known?: AccountHistoryTx
}): AccountHistoryTx {
  if (!known) return tx
  if (isLeftOut({ tx, known })) return known
  const { encodedTx, encodedTxEncrypted, extraInfo } = known.decodedTx
  const { extraInfo: told } = tx.decodedTx
  return {
    ...known,
    ...tx,
    isLocalCreated: known.isLocalCreated || tx.isLocalCreated,
    decodedTx: {
      encodedTx,
      encodedTxEncrypted,
      ...tx.decodedTx,
      extraInfo: told ? { ...readFields(extraInfo), ...readFields(told) } : extraInfo,
    },
  }
}

/** On TON, a wallet that has too little leaves the transfer out, and the chain's own history calls that a success. */
const isLeftOut = ({ tx, known }: { tx: AccountHistoryTx; known: AccountHistoryTx }): boolean =>
  known.isLocalCreated === true &&
  known.decodedTx.status === EDecodedTxStatus.Failed &&
  tx.decodedTx.status === EDecodedTxStatus.Confirmed &&
  networkHelpers.getNetworkImpl(known.decodedTx) === IMPL_TON
