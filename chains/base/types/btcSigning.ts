/*
 * Types for signing on Bitcoin's chains: a transaction or a message leads to the account, the
 * relative paths and the extra facts that signing needs.
 */
import type { NetworkAccount } from '@shared/types/networkAccount'
import type { UnsignedMessage } from '@shared/types/unsignedMessage'
import type { UnsignedTx } from '@shared/types/unsignedTx'
import type { BtcSignExtraInfo } from '../core/types'

/** One of the two. */
export type BtcSignContextParams = { unsignedTx?: UnsignedTx; unsignedMessage?: UnsignedMessage }

export type BtcSignContext = {
  account: NetworkAccount
  relPaths: string[]
  btcExtraInfo: BtcSignExtraInfo
}
