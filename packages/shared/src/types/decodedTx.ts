import type { EParseTxType } from '@shared/endpoints/serverEnums'
import type { EDecodedTxActionType, EDecodedTxStatus } from '@shared/enums/decodedTx'
import type { ENFTType } from '@shared/enums/nftType'
import type { ApproveInfo } from '@shared/types/approveInfo'
import type { FeeInfoUnit } from '@shared/types/feeInfoUnit'
import type { TxDisplay } from '@shared/types/txDisplay'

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
  /** Its sender didn't sign it: somebody used an allowance, or a contract only claims that it was paid. */
  isUnsigned?: boolean
  /** Nobody knows the token's decimals: the amount is in its smallest unit, and must not be shown. */
  isUncounted?: boolean
}

/** One thing that a transaction does; the payload that fits `type` is set. */
export type DecodedTxAction = {
  type: EDecodedTxActionType
  data?: string
  /** Set beside a call or nothing known: it is a token's own, and moves some of it or lets somebody take it. */
  isOfToken?: boolean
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
    /** As in a transfer. */
    isUncounted?: boolean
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
  functionCall?: ActionSides & {
    functionName: string
    functionHash?: string
    args?: unknown[]
    /** What it can cost is told, or nothing. All other calls may do anything. */
    isExplained?: boolean
  }
  unknownAction?: ActionSides & {
    /** All that leaves stands beside it. What becomes of that, nobody can tell. */
    takesNoMore?: boolean
  }
}

/** What a confirmation screen has to know of a transaction that isn't signed yet. */
type Confirmation = {
  txDisplay?: TxDisplay
  /** The app built the display itself, for want of one from the server. */
  isLocalParsed?: boolean
  /** The user must agree to it expressly. */
  isConfirmationRequired?: boolean
  txParseType?: EParseTxType
  /** The decoded call, as the server tells it. */
  txABI?: unknown
  /** The user typed the call data. */
  isCustomHexData?: boolean
  isPsbt?: boolean
}

/** A transaction in readable form. */
export type DecodedTx = Confirmation & {
  txid: string
  /** The account's address. */
  owner: string
  signer: string
  to?: string
  isToContract?: boolean
  nonce: number
  actions: DecodedTxAction[]
  /** What it does beside `actions`, where a chain tells them apart. */
  outputActions?: DecodedTxAction[]
  /** The token that the whole transaction is about. */
  tokenIdOnNetwork?: string
  status: EDecodedTxStatus
  networkId: string
  accountId: string
  xpub?: string
  /** In the form of its own chain; missing when it was read from the server. */
  encodedTx?: unknown
  /** Tells whether two calls are the same, on chains whose `encodedTx` differs at each try. */
  workId?: string
  /** A pending transaction's body as it was signed, kept to tell whether its record was changed. */
  encodedTxEncrypted?: string
  approveInfo?: ApproveInfo
  riskyLevel?: number
  totalFeeInNative?: string
  totalFeeFiatValue?: string
  /** The code of the currency that prices and values are in. Without it, that is the user's. */
  currency?: string
  feeInfo?: FeeInfoUnit
  nativeAmount?: string
  /** A value, all there is or what a code asks for, and not an amount of coins: a moment later, the same is another one. */
  hasVagueAmount?: boolean
  /** What only its own chain knows. */
  extraInfo: unknown
  payload?: { type?: string; value?: string; label?: string }
  createdAt?: number
  updatedAt?: number
  isFinal?: boolean
  originalTxId?: string
  networkLogoURI?: string
}
