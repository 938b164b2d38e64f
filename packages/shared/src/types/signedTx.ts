import type { StakingInfo } from '@shared/types/stakingInfo'
import type { SwapTxInfo } from '@shared/types/swapTxInfo'

export type SignedTx<EncodedTx = unknown> = {
  txid: string
  /** In the chain's form for sending; empty when an outside wallet sent it itself. */
  rawTx: string
  encodedTx: EncodedTx
  signature?: string
  publicKey?: string
  psbtHex?: string
  swapInfo?: SwapTxInfo
  stakingInfo?: StakingInfo
  disableMev?: boolean
  /** Has to be in a block before this one can go out. */
  commitTx?: { txid: string; rawTx: string }
  uuid?: string
}
