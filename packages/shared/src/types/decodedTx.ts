import type { EDecodedTxActionType, EDecodedTxStatus } from '@shared/enums/decodedTx'
import type { ENFTType } from '@shared/enums/nftType'
import type { ApproveInfo } from '@shared/types/approveInfo'
import type { FeeInfoUnit } from '@shared/types/feeInfoUnit'

type ActionSides = { from: string; to: string; label?: string }

/** One asset that a transaction moves. The amount is in token units. */
export type DecodedTxTransferInfo = {
  from: string
  to: string
  amount: string
  tokenIdOnNetwork: string
  icon: string
  name: string
  symbol: string
  label?: string
  networkId?: string
  price?: string
  isNative?: boolean
  isNFT?: boolean
  NFTType?: ENFTType
  isOwn?: boolean
}

/** One thing that a transaction does; the payload that fits `type` is set. */
export type DecodedTxAction = {
  type: EDecodedTxActionType
  data?: string
  assetTransfer?: ActionSides & {
    sends: DecodedTxTransferInfo[]
    receives: DecodedTxTransferInfo[]
    /** What it sends of the native coin, in token units and in the smallest unit. */
    nativeAmount?: string
    nativeAmountValue?: string
    application?: { name: string; icon: string }
    isInternalSwap?: boolean
    isInternalStaking?: boolean
    internalStakingLabel?: string
    swapReceivedAddress?: string
    swapReceivedNetworkId?: string
  }
  tokenApprove?: ActionSides & {
    spender: string
    amount: string
    isInfiniteAmount: boolean
    tokenIdOnNetwork: string
    icon: string
    name: string
    symbol: string
    decimals: number
  }
  tokenActivate?: ActionSides & {
    tokenIdOnNetwork: string
    icon: string
    name: string
    symbol: string
    decimals: number
  }
  functionCall?: ActionSides & { functionName: string; functionHash?: string; args?: unknown[] }
  unknownAction?: ActionSides
}

/** A transaction in readable form. */
export type DecodedTx = {
  txid: string
  /** The account's address. */
  owner: string
  signer: string
  to?: string
  isToContract?: boolean
  nonce: number
  actions: DecodedTxAction[]
  status: EDecodedTxStatus
  networkId: string
  accountId: string
  xpub?: string
  /** In the form of its own chain; missing when it was read from the server. */
  encodedTx?: unknown
  approveInfo?: ApproveInfo
  riskyLevel?: number
  totalFeeInNative?: string
  totalFeeFiatValue?: string
  feeInfo?: FeeInfoUnit
  nativeAmount?: string
  /** What only its own chain knows. */
  extraInfo: unknown
  payload?: { type?: string; value?: string; label?: string }
  createdAt?: number
  updatedAt?: number
  isFinal?: boolean
  originalTxId?: string
  networkLogoURI?: string
}
