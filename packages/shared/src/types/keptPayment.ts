import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import type { DecodedTx } from '@shared/types/decodedTx'
import type { SignedTx } from '@shared/types/signedTx'
import type { TronResourceRentalInfo } from '@shared/types/unsignedTxUpdates'

/** A signature of this device, kept beside its history entry until no chain takes the entry's block back. */
export type KeptPayment = {
  /** Without bytes when an outside wallet sent it: then it is only asked about. */
  signedTx: SignedTx
  /** What the network gets beside the bytes. */
  signature?: string
  rawTxType?: string
  tronResourceRentalInfo?: TronResourceRentalInfo
  /** What it uses up. */
  claims: { exclusive: string[]; isLocking?: true; order?: number; spends: Record<string, string> }
  signedAt: number
  /** The balance that the wallet had just read was too small for it. */
  isUncovered?: true
  /** Nobody chose its nonce. */
  hasNextNonce?: boolean
  /** What was agreed to. The history tells of an order only which contract or deposit address was paid. */
  actions?: DecodedTx['actions']
  /** One that was in a block when this one was signed: a node that doesn't know it has forgotten this one, too. */
  olderTxid?: string
  /** When the user said that it shall go out again. */
  wokenAt?: number
  /** When the network last had it, to the hour. */
  takenAt?: number
  /** Since when it has lacked it again. */
  missedAt?: number
  /** Why the network last didn't take it. */
  refusal?: string
  /** When it got into a block, or was found never to do so. */
  settledAt?: number
  /**
   * The entry of one whose very first try the network refused. Another machine may have taken it: until the network is
   * found to have it, it is asked about, and never sent by itself.
   */
  refused?: AccountHistoryTx
  /**
   * It was told as refused, and the network had it all the same: it is only asked about, until the user says "Send again".
   * Whoever pays the like is asked about it first, until they agree; then it is false.
   */
  isLate?: boolean
  /** The entry of one that another of its family overtook, should the chain take that block back. */
  overtaken?: AccountHistoryTx
}
