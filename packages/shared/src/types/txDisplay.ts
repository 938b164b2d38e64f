import type { ENFTType } from '@shared/enums/nftType'
import type {
  EParseTxComponentRole,
  EParseTxComponentType,
  EParseTxDateTimeFormat,
  ETransferDirection,
} from '@shared/enums/txDisplay'

// Labels are finished texts in the user's language. Parsed amounts are in token units.

type DisplayToken = {
  info: {
    symbol: string
    name: string
    address: string
    decimals: number
    logoURI: string
    isNative?: boolean
    networkId?: string
  }
}

type TxDisplayDefault = { type: EParseTxComponentType.Default; label: string; value: string }

export type TxDisplayNetwork = { type: EParseTxComponentType.Network; label?: string; networkId: string }

export type TxDisplayAddress = {
  type: EParseTxComponentType.Address
  label: string
  address: string
  /** Badges: `type` is the colour. */
  tags: { name: string; type: string }[]
  isNavigable?: boolean
  networkId?: string
  role?: EParseTxComponentRole
  /** Where addresses tell the user nothing, the name of the account stands for it. */
  showAccountName?: boolean
}

export type TxDisplayNft = {
  type: EParseTxComponentType.NFT
  label: string
  amount: string
  nft: {
    metadata: { name: string; image: string }
    collectionName: string
    collectionSymbol: string
    collectionType: ENFTType
    networkId: string
  }
  networkId?: string
  transferDirection?: ETransferDirection
  showNetwork?: boolean
  isSmallSize?: boolean
}

export type TxDisplayToken = {
  type: EParseTxComponentType.Token
  label: string
  token: DisplayToken
  /** Missing: the network of the token's `info`. */
  networkId?: string
  amountParsed?: string
  transferDirection?: ETransferDirection
  showNetwork?: boolean
  isSmallSize?: boolean
}

export type TxDisplayInternalAsset = {
  type: EParseTxComponentType.InternalAssets
  label: string
  name: string
  icon: string
  symbol: string
  /** Its contract. Empty for a native coin. */
  tokenAddress?: string
  isNative?: boolean
  /** Always empty: only the parsed amount is known. */
  amount: string
  amountParsed: string
  networkId?: string
  isNFT?: boolean
  NFTType?: ENFTType
  /** Tells items of one name apart. */
  itemId?: string
  transferDirection: ETransferDirection
}

export type TxDisplayAssets = {
  type: EParseTxComponentType.Assets
  label: string
  assets: (TxDisplayInternalAsset | TxDisplayNft | TxDisplayToken)[]
}

export type TxDisplayApprove = {
  type: EParseTxComponentType.Approve
  label: string
  token: DisplayToken
  /** The allowance. */
  amountParsed: string
  isInfiniteAmount: boolean
  isEditable: boolean
  /** Missing: the network of the token's `info`. */
  networkId?: string
  balanceParsed?: string
  showNetwork?: boolean
}

type TxDisplayDivider = { type: EParseTxComponentType.Divider }

export type TxDisplayDateTime = {
  type: EParseTxComponentType.DateTime
  label: string
  /** A whole number: seconds up to 10 digits, else milliseconds. From 2^48 − 1 on there is no end. */
  value: string
  format?: EParseTxDateTimeFormat
}

export type TxDisplaySimulation = {
  type: EParseTxComponentType.Simulation
  label: string
  assets: (TxDisplayNft | TxDisplayToken)[]
}

export type TxDisplayComponent =
  | TxDisplayDefault
  | TxDisplayNetwork
  | TxDisplayAddress
  | TxDisplayNft
  | TxDisplayToken
  | TxDisplayAssets
  | TxDisplayApprove
  | TxDisplayDivider
  | TxDisplayInternalAsset
  | TxDisplayDateTime
  | TxDisplaySimulation

/** What a confirmation screen shows of one transaction or message, from top to bottom. */
export type TxDisplay = { title: string; components: TxDisplayComponent[]; alerts: string[] }
