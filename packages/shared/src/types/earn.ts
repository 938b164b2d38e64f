import type { DecimalText } from '@shared/types/decimalText'
import type { EAvailableAssetsTypeEnum, ECheckAmountActionType, EApproveType } from '@shared/enums/earn'
import type { EDecodedTxStatus } from '@shared/enums/decodedTx'
import type {
  EarnActionRecord,
  EarnAlertRecord,
  EarnIconRecord,
  EarnTextRecord,
  EarnToken,
  EarnTooltipRecord,
} from '@shared/types/earnText'

/** The account that a request speaks of. */
export type EarnAccountParam = { accountAddress: string; networkId: string; publicKey?: string }

/** One product: a token that a provider takes on one network, in one vault where it has several. */
export type EarnProductQuery = {
  networkId: string
  provider: string
  symbol: string
  vault?: string
}

export type EarnOrder = { orderId: string; networkId: string; txId: string; status: EDecodedTxStatus }

/** A Bitcoin stake on its way, until the server lists it. Times are in milliseconds. */
export type BabylonTrackingItem = {
  txId: string
  action: string
  createAt: number
  accountId: string
  networkId: string
  amount: string
  minStakeTerm?: number
}

export type EarnBuildResult = {
  /** As the chain's vault takes it. */
  tx: unknown
  orderId?: string
}

export type EarnAprInfo = {
  highlight?: EarnTextRecord & { icon?: EarnIconRecord }
  deprecated?: EarnTextRecord
  normal?: EarnTextRecord
}

export type EarnRate = {
  /** Percent a year. */
  aprWithoutFee: string
  aprInfo?: EarnAprInfo
  rewardUnit?: string
}

export type EarnRecommendedToken = EarnRate & {
  symbol: string
  logoURI?: string
  bgColor?: string
  /** What the account could deposit. */
  available?: EarnTextRecord
  protocols: { networkId: string; provider: string; vault?: string }[]
}

export type EarnAvailableAsset = EarnRate & {
  symbol: string
  name: string
  logoURI?: string
  type: EAvailableAssetsTypeEnum
  protocols: { networkId: string; provider: string; vault?: string }[]
}

export type EarnOverview = { totalFiatValue: DecimalText; earnings24h: DecimalText; canClaim: boolean }

export type StakeProtocolListItem = {
  network: { networkId: string; name: string; logoURI?: string }
  provider: EarnRate & {
    name: string
    logoURI?: string
    /** "native", "lending"; anything else is liquid staking. */
    type?: string
    totalFiatValue?: DecimalText
    isStaking?: boolean
    vault?: string
    vaultName?: string
  }
}

export type EarnProviderDetail = { code: string; name: string; logoURI?: string }
export type EarnProtocolRecord = { providerDetail: EarnProviderDetail; vault?: string; vaultName?: string }
export type EarnNetworkRecord = { networkId: string; name?: string; logoURI?: string }

/** One reward or other line of a position, with what can be done about it. */
export type EarnRewardEntry = {
  title?: EarnTextRecord
  description?: EarnTextRecord
  tooltip?: EarnTooltipRecord
  button?: EarnActionRecord
  token?: EarnToken
}

export type EarnInvestmentAsset = {
  token: EarnToken
  deposit: { title: EarnTextRecord; description?: EarnTextRecord }
  earnings24h: { title: EarnTextRecord }
  totalReward?: { title?: EarnTextRecord; description?: EarnTextRecord }
  assetsStatus?: { title: EarnTextRecord; description?: EarnTextRecord; tooltip?: EarnTooltipRecord }[]
  rewardAssets?: EarnRewardEntry[]
  /** By which the provider's payments are told apart. */
  stakeTag?: string
}

export type EarnInvestmentDetail = {
  /** In the currency of the request. */
  totalFiatValue: DecimalText
  earnings24hFiatValue: DecimalText
  protocol: EarnProtocolRecord
  network: EarnNetworkRecord
  assets: EarnInvestmentAsset[]
  /** By the reward's symbol; what can be claimed at once. */
  rewardNum?: Record<string, { claimableNow: DecimalText }>
}

export type EarnAirdrop = { token: EarnToken; airdropAssets?: EarnRewardEntry[] }
export type EarnAirdropDetail = Pick<EarnInvestmentDetail, 'protocol' | 'network'> & { assets: EarnAirdrop[] }

type EarnClaimableItem = {
  id: string
  amount: string
  fiatValue?: DecimalText
  isPending: boolean
  /** In milliseconds; when a waiting position becomes free. */
  endTime?: number
}

export type EarnClaimableList = { token: EarnToken; network: EarnNetworkRecord; items: EarnClaimableItem[] }

export type EarnPortfolioItem = {
  txId: string
  status:
    | 'active'
    | 'withdraw_requested'
    | 'claimable'
    | 'claimed'
    | 'local_pending_activation'
    | (string & {})
  amount: string
  fiatValue: DecimalText
  lockBlocks: number
  isOverflow?: boolean | string
  startTime?: number
  endTime?: number
}

export type EarnHistoryEntry = {
  txHash: string
  /** "stake", "redeem", "withdraw" or "claim". */
  type: string
  title?: string
  amount?: string
  token?: EarnToken
  direction?: 'send' | 'receive'
  /** In milliseconds. */
  timestamp: number
  networkId: string
}

export type EarnHistory = { list: EarnHistoryEntry[]; alerts?: EarnAlertRecord[]; next?: string }

export type EarnFeeEstimate = { token?: { price?: DecimalText }; feeFiatValue?: DecimalText }

/** Refused amounts come as an error's code and message. */
export type EarnAmountQuery = EarnProductQuery & {
  accountAddress: string
  action: ECheckAmountActionType
  amount: string
  withdrawAll?: boolean
}

/** What an amount would bring, in the server's words. */
export type EarnTransactionConfirmation = {
  title?: EarnTextRecord
  receive?: { title: EarnTextRecord; description: EarnTextRecord; tooltip?: EarnTooltipRecord }
  rewards?: { title: EarnTextRecord; description: EarnTextRecord; tooltip?: EarnTooltipRecord }[]
}

/** What has to be allowed before a contract can take a token. */
export type EarnApproval = {
  approveType: EApproveType
  /** Who takes it. */
  approveTarget: string
  /** Which token; a deposit's own, a withdrawal's receipt. */
  token: EarnToken
  allowance: string
}

/** What an account can do about a product now. */
export type EarnManagePage = {
  /** With what is left to deposit of it. */
  token: EarnToken & { balanceParsed: DecimalText }
  providerDetail: EarnProviderDetail
  stakeTag: string
  vault?: string
  rate?: EarnRate
  deposit: { disabled?: boolean; minAmount?: DecimalText; maxAmount?: DecimalText; approval?: EarnApproval }
  withdraw: {
    disabled?: boolean
    /** What can be taken back. */
    balanceParsed: DecimalText
    /** It comes back whole or not at all. */
    wholeOnly?: boolean
    /** The next step only asks for it: it comes later. */
    isRequest?: boolean
    /** When it can come back, where that isn't as for a new deposit: it was asked for already. */
    period?: EarnTextRecord
    minAmount?: DecimalText
    /** What can be taken back now, where that isn't all. */
    maxAmount?: DecimalText
    approval?: EarnApproval
  }
  /** Opens the list of positions where there are several. */
  withdrawOrders?: boolean
  /** When the money can come back. */
  unstakingPeriod?: EarnTextRecord
  history?: EarnActionRecord
  alerts?: EarnAlertRecord[]
}

export type EarnApyPoint = { time: number; apy: DecimalText }

export type EarnBanner = {
  id?: string
  src: string
  title?: string
  theme?: string
  href?: string
  hrefType?: string
}

export type EarnQuestion = { title: EarnTextRecord; description: EarnTextRecord }

export type EarnBlockedRegion = { title: EarnTextRecord; description: EarnTextRecord; icon: EarnIconRecord }
