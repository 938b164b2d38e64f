import { readFields } from '@shared/helpers/readFields'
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
