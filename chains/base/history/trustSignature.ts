import type { OnChainHistoryTx } from '@shared/types/onChainHistory'

/**
 * Any contract can log that an account paid somebody. Whom it paid is what it signed; what others' transactions say
 * that it gave is marked. A transaction that creates a contract names nobody.
 */
export const trustSignature = (tx: OnChainHistoryTx): OnChainHistoryTx => ({
  ...tx,
  sends: tx.sends.map((send) =>
    send.from.toLowerCase() === tx.from.toLowerCase()
      ? { ...send, to: tx.to }
      : { ...send, isUnsigned: true },
  ),
})
