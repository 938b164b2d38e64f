import type { TxObstacle } from '@chains/base/types'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import type { KeptPayment } from '@shared/types/keptPayment'
import { checkNeverArrived } from '@shared/ipTable/mayRepeatRequest'
import type { PaymentChain } from './PaymentChain'

type Refused = {
  /** Why, and what to do, for who has just pressed "confirm". */
  refusal?: string
  /** What has used up its nonce or its coins. */
  replacedBy?: TxObstacle['by']
  /** Another machine of the network may have taken it all the same. */
  isInDoubt?: boolean
}

export type SendOutcome =
  | { kind: 'taken' }
  /** The payment never left, or was refused: the same may be signed anew. */
  | ({ kind: 'failed'; error: unknown } & Refused)
  | { kind: 'unknown'; refusal?: string }

/** What one attempt has shown. */
export async function attempt({
  chain,
  payment,
  tx,
}: {
  chain: PaymentChain
  payment: KeptPayment
  tx: AccountHistoryTx
}): Promise<{ kind: 'taken' } | ({ kind: 'neverLeft' | 'refused' | 'unknown'; error: unknown } & Refused)> {
  try {
    await chain.broadcast(payment, tx)
    return { kind: 'taken' }
  } catch (error) {
    const { kind, message: refusal, isFinal = false } = chain.readRefusal(error, payment) ?? {}
    if (kind === 'known') return { kind: 'taken' }
    if (checkNeverArrived(error)) return { kind: 'neverLeft', error, refusal }
    // A refusal may be about the very payment, which is in a block already.
    if (await chain.isKnown(payment.signedTx.txid)) return { kind: 'taken' }
    if (kind === 'never') return { kind: 'refused', error, refusal, isInDoubt: !isFinal }
    if (kind !== 'usedUp') return { kind: 'unknown', error, refusal }
    // The node says that the nonce or coins are used up, maybe by this very payment. Only the block of another one
    // proves that it wasn't.
    const replacedBy = (await chain.findObstacle(tx))?.by
    return replacedBy ? { kind: 'refused', error, refusal, replacedBy } : { kind: 'unknown', error }
  }
}

/**
 * The first minute of a payment. It has failed only if nothing ever left the device, or if the network refused the
 * very first bytes that reached it. A lost answer, or a node that doesn't know the payment, proves nothing.
 */
export async function sendFirst({
  chain,
  payment,
  tx,
  wait,
  retries = 3,
  waitMs = 1500,
}: {
  chain: PaymentChain
  payment: KeptPayment
  tx: AccountHistoryTx
  wait: (ms: number) => Promise<unknown>
  retries?: number
  waitMs?: number
}): Promise<SendOutcome> {
  for (let left = retries; ; left -= 1) {
    const result = await attempt({ chain, payment, tx })
    if (result.kind === 'taken') return result
    // From here on it may have arrived, and the journal goes on by itself.
    if (result.kind === 'unknown') return { kind: 'unknown', refusal: result.refusal }
    if (result.kind === 'refused' || left === 0) return { ...result, kind: 'failed' }
    await wait(waitMs)
  }
}
