import type { DecodedTx } from '@shared/types/decodedTx'

/** Whether one of them carries out an earn order, as far as the chain can tell that from a plain payment or approval. */
export const hasEarnOrder = (decodedTxs: readonly Pick<DecodedTx, 'actions'>[]): boolean =>
  decodedTxs.some(({ actions }) => actions.some(({ assetTransfer }) => assetTransfer?.isInternalStaking))
