import type { EExportSubject, EExportTab, EExportTimeRange } from '@shared/enums/exportInvites'
import type { TokenRecord } from './serverToken'

/** Of one token. `usdValue` is in dollars, `fiatValue` in the page's currency. All are decimal texts. */
export type ReferralReward = { token: TokenRecord; amount: string; usdValue: string; fiatValue: string }

export type ReferralLevelName = { level: number; label: string }

/** The shares of a friend's fees and earnings, in percent. */
export type ReferralRate = {
  labelKey?: string
  /** The inviter's. */
  rebate: number
  /** The friend's. */
  discount: number
  /** In the user's language. */
  commissionRatesLabel?: string
  label?: string
}

/** A list, or a map by subject. */
export type ReferralRates = ReferralRate[] | Record<string, ReferralRate>

export type ReferralLevel = ReferralLevelName & {
  /** The address of a picture. */
  icon: string
  isCurrent: boolean
  commissionRates: ReferralRates
  /** So many wallets must be bound to the member's codes. */
  requiredWallets: number
}

export type ReferralLevelDetail = {
  /** The lowest first. */
  levels: ReferralLevel[]
  /** So many are bound. */
  referredWallets: number
}

export type PayoutAddress = { networkId: string; address: string }

/** What the member's invitations have brought. */
export type ReferralSummary = {
  inviteCode?: string
  inviteUrl: string
  rebateConfig: ReferralLevelName
  rebateLevels?: ReferralLevelName[]
  referred: { orders: number; wallets: number }
  /** From the beginning, paid out or not, in the page's currency. */
  cumulativeRewards: { total: string; hardwareSales: string; earn: string; perp: string }
  /** What isn't paid out yet. */
  hardwareSales?: ReferralReward[]
  /** What isn't paid out yet: `available` is of the earn products, `perp` of the perpetuals. */
  onChain: { available?: ReferralReward[]; perp?: ReferralReward[] }
  payout: {
    /** On these it can be received. */
    enabledNetworks: string[]
    /** Without one, rewards wait. */
    address?: PayoutAddress
    /** Of the next one, as a date-time. */
    nextAt: string
  }
}

export type InviteCode = {
  code: string
  note?: string
  salesOrders: number
  onchainWallets: number
  /** In the page's currency. */
  cumulativeRewardsFiatValue: string
  createdAt: string
  inviteUrl: string
}

export type InviteCodeList = { items: InviteCode[] }

/** `next`, given back as cursor, asks for those after them; it is missing at the end. */
export type ReferralPage<Item> = { total: number; items: Item[]; next?: string }

/** Of hardware, with one of the member's codes. */
export type ReferredOrder = { orderName: string; source?: string; createdAt?: string }

export type ReferredAddress = { address: string; networkId: string; createdAt: string }
type ReferredWallet = { total: number; items: ReferredAddress[] }
export type ReferralNetwork = { networkId: string; name: string; logoURI: string }
export type ReferredWallets = ReferralPage<ReferredWallet> & { networks: ReferralNetwork[] }

/** One payment of rewards. */
export type ReferralPayout = PayoutAddress & {
  /** The transaction's id. */
  tx: string
  createdAt: string
  /** It is in a block. */
  isPaid: boolean
  token: TokenRecord
  amount: string
  fiatValue: string
}

export type RewardFilter = { timeRange?: EExportTimeRange; inviteCode?: string }

export type HardwareReward = ReferralReward & ReferredOrder & { createdAt: string }

/** What a friend's account has brought, the newest account first. */
type AccountRewards<Item> = { accountAddress: string; fiatValue: string; items: Item[] }

type AccountRewardList<Item> = ReferralPage<AccountRewards<Item>> & {
  /** Of all accounts together, in the page's currency. */
  fiatValue: string
}

export type PerpsRewardRecords = AccountRewardList<ReferralReward & { tradingVolumeFiatValue: string }>

/** One for each product. */
export type EarnRewardRecords = AccountRewardList<
  ReferralReward & { networkId: string; provider: string; symbol: string; vault?: string }
>

export type ExportInvitesRequest = {
  subject: EExportSubject
  timeRange: EExportTimeRange
  inviteCode?: string
  tab?: EExportTab
}

/** `filename` is what the server proposes; nothing of it may be believed. */
export type ExportedInvites = { data: string; filename?: string }

/** What the introduction promises. */
export type ReferralPostConfig = { commissionRates: ReferralRates }

/** What binds a wallet to a code. The signature is of `buildBindingMessage`. */
export type WalletBinding = {
  networkId: string
  address: string
  pubkey: string
  inviteCode: string
  signature: string
}

/** Has the code of a wallet count for another account of it. */
export type PerpsWalletBinding = {
  /** What the exchange was sent when the account approved an agent. */
  action: Record<string, unknown>
  nonce: number
  signature: unknown
  referenceAddress: string
  signerAddress: string
}

/** What a wallet's own trades and earnings have given back to it. */
export type InviteeRewards = {
  /** The one that it is bound to. */
  inviteCode?: string
  token?: TokenRecord
  /** Not paid out yet. */
  undistributed: { amount: string; fiatValue: string }
  /** The newest first. */
  history: ReferralPayout[]
}

/** A wallet's account that binds, and whether the server has it bound. */
export type WalletReferralRecord = {
  walletId: string
  address: string
  networkId: string
  isBound: boolean
  pubkey?: string
  inviteCode?: string
}
