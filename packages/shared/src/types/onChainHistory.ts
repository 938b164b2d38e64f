import type { EOnChainHistoryTxStatus } from '@shared/endpoints/serverEnums'
import type { TokenDetail } from './serverToken'
import type { ShownText } from '@shared/types/shownValues'

export type OnChainHistoryTransfer = {
  /** Finds the asset in the reply's `tokens` or `nfts`. */
  key: string
  /** The asset's contract; empty for the native coin. */
  token: string
  from: string
  to: string
  /** A whole number of the asset's smallest unit. */
  amount: ShownText
  label?: ShownText
  /** Whether the account itself sends or receives it; so when missing. */
  isOwn?: boolean
  /** The account didn't sign it: somebody used an allowance, or a contract only claims that it was paid. */
  isUnsigned?: boolean
}

export type OnChainHistoryApproval = {
  key: string
  token: string
  spender: string
  amount: ShownText
  isInfiniteAmount: boolean
}

/** One transaction as the wallet server tells it to an account that has a part in it. */
export type OnChainHistoryTx = {
  networkId: string
  tx: string
  /** The server's own id of the event, on chains whose transactions have several. */
  eventId?: string
  /** Network id, the account's address or extended public key, and transaction id, joined by "_". */
  key: string
  $key?: string
  status: EOnChainHistoryTxStatus
  /** A member of `EOnChainHistoryTxType`, or the kind of call. */
  type: string
  label: string
  from: string
  /** Who is paid or else called, as it was signed. Empty when the transaction creates a contract. */
  to: string
  sends: OnChainHistoryTransfer[]
  receives: OnChainHistoryTransfer[]
  tokenApprove?: OnChainHistoryApproval
  functionCode?: string
  params?: ShownText[]
  /** Seconds. */
  timestamp?: number
  block?: number
  confirmations?: number
  nonce: number
  /** In coins. */
  value: string
  /** In coins. */
  gasFee: string
  gasFeeFiatValue: ShownText
  riskLevel: number
  /** The beginning of the call data. */
  slicedData?: string
  /** Proves that a Lightning invoice was paid. */
  preimage?: string
  /** What a Tron transaction used of the account's resources. */
  receipt?: { energyUsageTotal?: number; netUsage?: number; netFee?: number; netFeeCost?: number }
}

type OnChainHistoryNft = {
  collectionAddress: string
  collectionName?: ShownText
  collectionSymbol?: ShownText
  collectionType: string
  itemId: string
  metadata?: { name?: ShownText; image?: ShownText }
}

export type OnChainHistoryTokens = Record<string, TokenDetail>
export type OnChainHistoryNfts = Record<string, OnChainHistoryNft>

export type OnChainHistoryList = {
  data: OnChainHistoryTx[]
  tokens: OnChainHistoryTokens
  nfts: OnChainHistoryNfts
  /** What the server knows of addresses, by network id and address joined by "_". */
  addressMap: Record<string, { label?: ShownText }>
  hasMore: boolean
}

/** Of a transaction that isn't on the chain yet, no more than its id and status may be known. */
export type OnChainHistoryTxDetail = {
  data: Pick<OnChainHistoryTx, 'tx' | 'status'> & Partial<OnChainHistoryTx>
  tokens?: OnChainHistoryTokens
  nfts?: OnChainHistoryNfts
}
