import type { DecodedTx } from '@shared/types/decodedTx'

/** A payment of the account's history. */
export type KnownPayment = { decodedTx: DecodedTx }

/** What a network's "no" to signed bytes means. */
export type TxRefusal = {
  /**
   * - `known`: it has them already, which is as good as a yes
   * - `later`: not yet, the same bytes may be taken at another time
   * - `never`: it will not take them as they are
   * - `usedUp`: what they would use up is gone, to another transaction or to this very one, which somebody on the way
   *   sent twice
   */
  kind: 'known' | 'later' | 'never' | 'usedUp'
  /** What happened and what to do, in the user's language, in place of the node's own words. */
  message?: string
  /** Nobody else can have taken them either. */
  isFinal?: true
}

export type RefusedPayment = {
  /** Nobody chose its nonce. */
  hasNextNonce?: boolean
  /** The balance that the wallet had read before was too small for it, too. */
  isUncovered?: boolean
}

/** What a signed transaction uses up. */
export type TxClaims = {
  /** Of all transactions that have one of these, a single one gets into a block: a nonce of the account, a coin. */
  exclusive: string[]
  /** Of two that share one of these, the second never goes out: it may lock it for a day, or beat the first. */
  isLocking?: true
  /** It has to wait for those of the account that have a lower one. */
  order?: number
  /** What it takes from the balance at most, in token units, by token. The coin's includes the highest fee. */
  spends: Record<string, string>
}

/** Why a transaction can't get into a block any more, as far as one look at the network tells. */
export type TxObstacle = {
  /** What took its place, where that was found in a block. It may pay the same. */
  by?: { txid: string; isSamePayment: boolean }
  /** Its time is over, and a node that knows so has never had it. */
  hasRunOut?: boolean
  /** When its time was over, in milliseconds since 1970, where the payment itself names that. */
  endedAt?: number
  /** It ended so lately that also nodes which forget old transactions would know it. */
  isCertain?: boolean
}
