/*
 * Describes the calls for savings and stakes: each entry ties a method and a path to the types of
 * its request and reply, and sends nothing by itself. The table is spread into `serverCalls`, so
 * its names must not clash with those of the other tables there. The first part of a path names
 * the server family, which is why the banners come from the utility server. Entries with
 * `everyRowCounts` refuse a reply with an unreadable row, as a missing one could change what the
 * user agrees to. Replies typed `unknown` have to be checked by the caller before use.
 */
import type { EApproveType, EAvailableAssetsTypeEnum, ECheckAmountActionType } from '@shared/enums/earn'
import type {
  EarnAccountParam,
  EarnAirdropDetail,
  EarnAmountQuery,
  EarnApyPoint,
  EarnAvailableAsset,
  EarnBanner,
  EarnBlockedRegion,
  EarnBuildResult,
  EarnClaimableList,
  EarnFeeEstimate,
  EarnHistory,
  EarnInvestmentDetail,
  EarnManagePage,
  EarnOverview,
  EarnPortfolioItem,
  EarnProductQuery,
  EarnQuestion,
  EarnRecommendedToken,
  EarnTransactionConfirmation,
  StakeProtocolListItem,
} from '@shared/types/earn'
import type { ProtocolDetailsV2Data } from '@shared/types/earnDetails'
import type { StakeProtocolDetails } from '@shared/types/earnFirstDetails'
import type { EarnTextRecord } from '@shared/types/earnText'
import { get, post, type Nothing } from './defineCall'

/**
 * What the details and the manage page are asked with. The account's fields are optional, so a
 * product can also be looked at before there is an account.
 */
type Product = EarnProductQuery & { accountAddress?: string; publicKey?: string; kycAccountAddress?: string }
/**
 * The common part of stake, unstake and claim, each of which adds fields of its own. Unlike in
 * `Product`, the account is required, since the transaction is built for it. The amount is
 * optional for all three, so the compiler doesn't notice a stake that lacks one.
 */
type BuildRequest = EarnProductQuery & {
  accountAddress: string
  publicKey?: string
  firmwareDeviceType?: string
  /**
   * Text, because a JavaScript number would round long amounts: 0.123456789012345678 has more
   * digits than it can hold.
   */
  amount?: string
  /** One of several positions. */
  identity?: string
  approveType?: EApproveType
  permitSignature?: string
}
/**
 * Shared by positions, claimable and withdrawable amounts and the history, which adds `type` and
 * `cursor`. Symbol, provider and vault may each be left out.
 */
type ListRequest = EarnAccountParam & { symbol?: string; provider?: string; vault?: string }

/** What is signed in place of a payment, in JSON, or a plain message. */
export type EarnSignRequest = { message: string; deadline?: number }

/** Savings and stakes. Figures are in the currency of the request, texts in its language. */
export const earnCalls = {
  fetchEarnProtocols: post<{ symbol: string }, { protocols: StakeProtocolListItem[] }>(
    '/earn/v2/stake-protocol/list',
  ),
  fetchEarnRecommendations: post<{ accounts: EarnAccountParam[] }, { tokens: EarnRecommendedToken[] }>(
    '/earn/v2/recommend',
  ),
  fetchEarnAccountAssets: post<
    { accounts: EarnAccountParam[] },
    { tokens: (EarnRecommendedToken & { networkId: string })[] }
  >('/earn/v1/recommend'),
  fetchEarnAvailableAssets: get<{ type: EAvailableAssetsTypeEnum }, { assets: EarnAvailableAsset[] }>(
    '/earn/v1/available-assets',
  ),
  fetchEarnBanners: get<Nothing, EarnBanner[]>('/utility/v1/earn-banner/list'),
  fetchEarnQuestions: get<Nothing, { list: EarnQuestion[] }>('/earn/v1/faq/list'),
  fetchEarnBlockedRegion: get<Nothing, { isBlockedRegion: boolean; notification?: EarnBlockedRegion }>(
    '/earn/v1/block-region',
  ),

  fetchEarnOverview: get<EarnAccountParam, EarnOverview>('/earn/v1/overview'),
  fetchEarnInvestment: get<
    EarnAccountParam & { provider: string; symbol: string; vault?: string; kycAccountAddress?: string },
    EarnInvestmentDetail
  >('/earn/v2/investment/detail'),
  fetchEarnAirdrops: get<EarnAccountParam & { provider: string; symbol: string }, EarnAirdropDetail>(
    '/earn/v1/investment/airdrop-detail',
  ),
  fetchEarnPositions: get<ListRequest, EarnPortfolioItem[]>('/earn/v1/portfolio/list'),
  fetchEarnClaimable: get<ListRequest, EarnClaimableList>('/earn/v1/claimable/list'),
  fetchEarnWithdrawable: get<ListRequest, EarnClaimableList>('/earn/v1/withdraw/list'),
  /** The newest first. `next`, given back as `cursor`, asks for those before them. */
  fetchEarnHistory: get<ListRequest & { type?: string; cursor?: string }, EarnHistory>(
    '/earn/v1/stake-histories',
  ),

  fetchEarnDetailsV1: get<Product, StakeProtocolDetails>('/earn/v1/stake-protocol/detail', {
    everyRowCounts: true,
  }),
  fetchEarnDetails: get<Product, ProtocolDetailsV2Data>('/earn/v2/stake-protocol/detail', {
    everyRowCounts: true,
  }),
  fetchEarnManagePage: get<Product, EarnManagePage>('/earn/v1/manage-page', { everyRowCounts: true }),
  /** The oldest first. */
  fetchEarnApyHistory: get<EarnProductQuery, EarnApyPoint[]>('/earn/v1/apy/history'),

  fetchEarnAllowance: get<EarnAccountParam & Record<string, unknown>, { allowance: string }>(
    '/earn/v1/on-chain/allowance',
  ),
  checkEarnAmount: get<EarnAmountQuery, unknown>('/earn/v1/check-amount'),
  describeEarnTransaction: get<
    EarnProductQuery & { accountAddress: string; action: ECheckAmountActionType; amount: string },
    EarnTransactionConfirmation
  >('/earn/v1/transaction-confirmation', { everyRowCounts: true }),
  estimateEarnFee: get<
    EarnProductQuery & {
      /**
       * An estimate is for one account, one action and one amount, so the three are required,
       * while `identity` is needed just where a product has several positions.
       */
      accountAddress: string
      action: ECheckAmountActionType
      amount: string
      identity?: string
    },
    EarnFeeEstimate
  >('/earn/v1/estimate-fee'),
  buildEarnStake: post<
    BuildRequest & {
      /**
       * This and the fee rate belong to stakes alone: the requests for unstaking and claiming have
       * no such fields.
       */
      term?: number
      feeRate?: number
      /** Who invited the wallet's owner. */
      bindedAccountAddress?: string
      /**
       * Goes with `bindedAccountAddress`, as an address alone doesn't tell its network: EVM chains
       * share the same ones. Both are optional by type, so the compiler doesn't notice when one is
       * sent without the other.
       */
      bindedNetworkId?: string
    },
    EarnBuildResult
  >('/earn/v2/stake'),
  buildEarnUnstake: post<BuildRequest & { withdrawAll?: boolean }, EarnBuildResult>('/earn/v2/unstake'),
  buildEarnClaim: post<BuildRequest & { rewardTokenAddress?: string }, EarnBuildResult>('/earn/v2/claim'),
  pushEarnUnstake: post<{ accountAddress: string; networkId: string } & Record<string, unknown>, unknown>(
    '/earn/v1/unstake/push',
  ),
  recordEarnClaim: post<{ accountAddress: string; networkId: string } & Record<string, unknown>, unknown>(
    '/earn/v1/claim/record',
  ),
  fetchLidoPermit: post<{ accountAddress: string; amount: string; networkId: string }, EarnSignRequest>(
    '/earn/v1/lido-eth/tx/permit_message',
  ),
  /** With an amount, what allows a contract to take it; else what shows that the account is the user's. */
  fetchEarnSignRequest: post<
    EarnProductQuery & {
      /**
       * The account that is asked to sign, so it is required whether or not there is an amount.
       */
      accountAddress: string
      amount?: string
      action?: ECheckAmountActionType
      /** In place of the amount: what is there will have grown by then. */
      withdrawAll?: boolean
    },
    EarnSignRequest
  >('/earn/v1/permit-signature'),
  verifyEarnSignature: post<
    EarnProductQuery & { accountAddress: string; signature?: string; message?: string },
    { toast?: { text: EarnTextRecord } } | null
  >('/earn/v1/verify-sig'),
  reportEarnOrder: post<{ orderId: string; networkId: string; txId: string }, unknown>('/earn/v1/orders'),
  checkEthenaKyc: post<
    { accounts: { accountAddress: string; networkId: string }[] },
    { accountAddress: string; kycVerifyStatus: string }[]
  >('/earn/v1/sumsub/status'),
}
