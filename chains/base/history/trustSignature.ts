import { IMPL_APTOS, IMPL_CFX, IMPL_EVM, IMPL_NEO, IMPL_TRON } from '@shared/networks/chainImpls'
import type { OnChainHistoryTx } from '@shared/types/onChainHistory'

/** Where tokens are contracts, and what they log is all that tells of their payments. */
const implsWithLogs = new Set([IMPL_EVM, IMPL_TRON, IMPL_CFX, IMPL_NEO])

/** Some leave zeros out at the beginning. */
const normalize = (address: string) => address.toLowerCase().replace(/^0x0*/, '0x')

/**
 * Any contract can log that an account paid somebody, and on Aptos a token's maker can move it out of any account. Whom
 * it paid is what it signed; what others' transactions say that it gave is marked. A transaction that creates a contract
 * names nobody.
 */
export function trustSignature({
  tx,
  impl,
  owner,
}: {
  tx: OnChainHistoryTx
  impl: string
  /** The account's address. */
  owner: string
}): OnChainHistoryTx {
  const hasLogs = implsWithLogs.has(impl)
  if (!hasLogs && !(impl === IMPL_APTOS && tx.from && owner)) return tx
  const sends = tx.sends.map((send) => {
    // On Aptos, tokens may lie in places with addresses of their own.
    const payer = hasLogs ? send.from : owner
    if (normalize(payer) !== normalize(tx.from)) return { ...send, isUnsigned: true }
    return hasLogs ? { ...send, to: tx.to } : send
  })
  return { ...tx, sends }
}
