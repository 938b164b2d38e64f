import type { AggregateTokenConfigMap } from '@shared/types/aggregateToken'
import type { ApprovalMaps, ServerContractApproval } from '@shared/types/contractApproval'
import type { CurrencyRate } from '@shared/types/currencyRate'
import type { DiscoveryHomePage } from '@shared/types/dappItem'
import type { HardwareHomeScreen } from '@shared/types/hardwareHomeScreen'
import type { HostSecurityAnswer } from '@shared/types/hostSecurity'
import type { DeviceProof, PublishedBuild, PublishedBuildsQuery } from '@shared/types/deviceAuthenticity'
import type {
  LightningConfig,
  LightningInvoiceRecord,
  LightningPaymentStatus,
  LightningSignTemplate,
} from '@shared/types/lightning'
import type {
  MarketCategory,
  MarketChartPoint,
  MarketCoin,
  MarketPool,
  MarketTokenDetailV1,
} from '@shared/types/marketCoin'
import type {
  MarketBasicConfig,
  MarketHolder,
  MarketKLineData,
  MarketKLineRequest,
  MarketNetwork,
  MarketPosition,
  MarketTokenDetail,
  MarketTokenList,
  MarketTokenListRequest,
  MarketTokenTransactions,
  TokenSecurityData,
} from '@shared/types/marketToken'
import type { ENotificationPushMessageAckAction } from '@shared/enums/notification'
import type { ServerNft } from '@shared/types/nftDetails'
import type { JsonRpcAnswer, NodeProxyAnswer, NodeProxyRequest } from '@shared/types/nodeProxy'
import type {
  HyperliquidAccountBinding,
  NotificationRegistration,
  ReceivedNotification,
  ServerNotificationSettings,
} from '@shared/types/notification'
import type { OnChainHistoryList, OnChainHistoryTxDetail } from '@shared/types/onChainHistory'
import type { ParsedTransaction } from '@shared/types/parsedTransaction'
import type { PerpServerConfig } from '@shared/types/perpsConfig'
import type {
  AccountDetails,
  ServerAddressBadges,
  ServerAddressValidation,
} from '@shared/types/serverAccount'
import type { ServerFeeEstimate } from '@shared/types/serverFee'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import type { AccountTokenList, TokenDetail } from '@shared/types/serverToken'
import type { SwapBuildResult } from '@shared/types/swapBuildResult'
import type { SwapLimitOrder } from '@shared/types/swapLimitOrder'
import type { ServerSwapNetwork } from '@shared/types/swapNetwork'
import type { ServerSwapProvider } from '@shared/types/swapProvider'
import type { SwapQuoteResult } from '@shared/types/swapQuoteResult'
import type {
  CancelLimitOrdersRequest,
  PerpDepositQuote,
  PerpDepositQuoteRequest,
  SpeedSwapConfig,
  SwapAllowance,
  SwapAllowanceRequest,
  SwapBuildRequest,
  SwapNativeTokenConfig,
  SwapOrderPlacement,
  SwapQuoteRequest,
  SwapStateRequest,
  SwapTokenDetailRequest,
  SwapTokensRequest,
} from '@shared/types/swapRequests'
import type { SwapToken } from '@shared/types/swapToken'
import type { SwapTxState } from '@shared/types/swapTxState'
import type { EProtocolOfExchange } from '@shared/enums/swap'
import type { UpdateOffer } from '@shared/types/updateOffer'
import { get, post, type Nothing } from './defineCall'
import { earnCalls } from './earnCalls'
import { fiatCalls } from './fiatCalls'
import { rebateCalls } from './rebateCalls'
import { vudadCalls } from './vudadCalls'
import type { WalletBanner } from '@shared/types/walletBanner'

type AccountOnNetwork = { networkId: string; accountAddress?: string; xpub?: string }
type MarketPlace = { tokenAddress: string; networkId: string }
type OnLightning = { testnet: boolean }
type LightningProof = OnLightning & {
  hashPubKey: string
  address: string
  signature: string
  randomSeed: number
}

/** Path below a family's base address that answers as long as the family does. */
export const KELVRA_HEALTH_CHECK_URL = '/wallet/v1/health'

/**
 * The calls of our own servers: what goes out as query or body, what comes back as the envelope's `data`, and where.
 * ":name" in a path stands for that field. `callServer` makes them.
 */
export const serverCalls = {
  checkHealth: get<Nothing, Nothing>(KELVRA_HEALTH_CHECK_URL),
  fetchAppUpdate: get<Nothing, UpdateOffer | null>('/utility/v1/app-update'),
  fetchVersionInfo: get<Nothing, { changeLog?: string } | null>('/utility/v1/app-update/version-info'),
  fetchSetting: get<{ key: string }, unknown>('/utility/v1/setting'),
  fetchHardwareHomeScreens: get<
    { deviceType: string; serialNumber: string; firmwareVersion: string },
    (HardwareHomeScreen & { deviceTypes: string[] })[]
  >('/utility/v1/wallet-homescreen/list'),
  /** Whether a device is the maker's. The answer is its code, an `EHardwareVerifyCode`. */
  verifyHardware: post<DeviceProof, Nothing>('/wallet/v1/hardware/verify'),
  /** What the maker publishes of the builds that a device says it runs. */
  fetchFirmwareDetail: get<PublishedBuildsQuery, { firmwares: PublishedBuild[] }>(
    '/utility/v1/firmware/detail',
    { everyRowCounts: true },
  ),
  fetchExchangeRates: get<Nothing, Record<string, CurrencyRate>>('/utility/v1/currency/exchange-rates/map'),
  fetchDiscoveryHomePage: get<Nothing, DiscoveryHomePage>('/utility/v1/discover/dapp/homepage'),
  /** Nothing of a site that isn't known. `from` tells whether a screen asks or the script in the site itself. */
  checkHost: get<{ url: string; from: 'app' | 'script' }, HostSecurityAnswer | null>(
    '/utility/v1/discover/check-host',
  ),

  // Whose notifications are meant stands in the address, as "instanceId".
  registerNotifications: post<NotificationRegistration, { badges?: number }>(
    '/notification/v1/account/register',
  ),
  ackNotification: post<{ msgId: string; action: ENotificationPushMessageAckAction }, Nothing>(
    '/notification/v1/message/ack',
  ),
  /** The newest first. `next`, given back as `cursor`, asks for those after them; it is empty at the end. */
  fetchNotifications: get<
    { instanceId: string; cursor?: string },
    { data: ReceivedNotification[]; next: string }
  >('/notification/v1/message/list'),
  fetchNotificationBadge: get<{ instanceId: string }, { badges: number }>('/notification/v1/message/badge'),
  readAllNotifications: post<Nothing, Nothing>('/notification/v1/message/read-all'),
  /** Something else tells of that transaction. */
  blockNotification: post<{ networkId: string; txId: string }, Nothing>('/notification/v1/message/block'),
  fetchNotificationSettings: get<{ instanceId: string }, ServerNotificationSettings>(
    '/notification/v1/config/query',
  ),
  updateNotificationSettings: post<Partial<ServerNotificationSettings>, ServerNotificationSettings>(
    '/notification/v1/config/update',
  ),
  bindHyperliquidAccount: post<HyperliquidAccountBinding, unknown>(
    '/notification/v1/hyperliquid-account/bind',
  ),

  fetchWalletBanners: get<Nothing, WalletBanner[]>('/utility/v1/wallet-banner/list'),
  fetchWalletConfig: get<Nothing, { aggregateTokenConfigMap?: AggregateTokenConfigMap }>(
    '/wallet/v1/wallet/config',
  ),
  /** One that isn't listed any more disappears, with all that lies there. */
  fetchNetworks: get<{ onlyEvmNetworks?: boolean }, ServerNetwork[]>('/wallet/v1/network/list', {
    everyRowCounts: true,
  }),
  searchChainList: get<{ keywords: number | string; showTestNet?: boolean }, ServerNetwork[]>(
    '/wallet/v1/network/chainlist',
  ),
  fetchRawTransactions: post<
    { networkId: string; hashList: string[] },
    { transactionMap: Record<string, unknown> }
  >('/wallet/v1/network/raw-transaction/list'),
  proxyWallet: post<{ networkId: string; body: NodeProxyRequest[] }, { data: NodeProxyAnswer[] }>(
    '/wallet/v1/proxy/wallet',
    { everyRowCounts: true },
  ),
  proxyNetwork: post<
    { networkId: string; body: NodeProxyRequest[]; origin?: string },
    { data: JsonRpcAnswer[] }
  >('/wallet/v1/proxy/network', { everyRowCounts: true }),
  /** Passed on to the provider of Tron resources. */
  proxyTronResources: post<
    {
      networkId: string
      method: string
      url: string
      data: Record<string, unknown>
      params: Record<string, unknown>
    },
    unknown
  >('/wallet/v1/proxy/trxres'),

  fetchAccount: get<
    AccountOnNetwork & {
      withNetWorth?: boolean
      withNonce?: boolean
      withFrozenBalance?: boolean
      withUTXOList?: boolean
      withCheckInscription?: boolean
    },
    AccountDetails
  >('/wallet/v1/account/get-account', { everyRowCounts: true }),
  fetchAddressBadges: get<
    { networkId: string; fromAddress?: string; toAddress: string },
    ServerAddressBadges
  >('/wallet/v1/account/badges'),
  validateAddress: get<{ networkId: string; accountAddress: string }, ServerAddressValidation>(
    '/wallet/v1/account/validate-address',
  ),
  batchValidateAddress: post<
    { networkIdList: string[]; accountAddress: string },
    { isValid: boolean; networkIds: string[] }
  >('/wallet/v1/account/batch-validate-address'),
  resolveName: get<{ networkId: string; name: string }, { names: { value: string }[] }>(
    '/wallet/v1/account/resolve-name',
    { everyRowCounts: true },
  ),
  fetchTokenList: post<
    AccountOnNetwork & { contractList?: string[]; hiddenTokens?: string[]; flag?: string },
    AccountTokenList
  >('/wallet/v1/account/token/list'),
  /** Of the listed contracts, or of what `keywords` finds; with balances when an account is given. */
  fetchTokenDetails: post<AccountOnNetwork & { contractList?: string[]; keywords?: string }, TokenDetail[]>(
    '/wallet/v1/account/token/search',
  ),
  /** The newest first. `next`, given back as `cursor`, asks for those after them; it is empty at the end. */
  fetchNftList: get<
    AccountOnNetwork & { cursor?: string; isForceRefresh?: boolean },
    { data: ServerNft[]; next: string }
  >('/wallet/v1/account/nft/list'),
  /** Each is named by its collection's address and its own id, joined by ":". */
  fetchNftDetails: post<AccountOnNetwork & { nftIds: string[] }, ServerNft[]>(
    '/wallet/v1/account/nft/detail',
  ),
  fetchTokenApprovals: post<
    { queries: (AccountOnNetwork & { accountId: string; accountXpub?: string })[] },
    Partial<ApprovalMaps> & { contractApprovals: ServerContractApproval[]; hasGaps?: boolean }
  >('/wallet/v1/account/token-approval/list', { tellsGaps: true }),
  fetchDefiList: get<Record<string, unknown>, Record<string, unknown>>('/wallet/v1/account/defi/list'),

  /** Without a transaction, the reply has prices but no limits. */
  estimateFee: post<
    AccountOnNetwork & {
      encodedTx?: unknown
      /** Those of the account that will be in a block before it. */
      precedingTxs?: unknown[]
    },
    ServerFeeEstimate
  >('/wallet/v1/account/estimate-fee', { everyRowCounts: true }),
  parseTransaction: post<AccountOnNetwork & { encodedTx: unknown; origin?: string }, ParsedTransaction>(
    '/wallet/v1/account/parse-transaction',
  ),
  parseSignature: post<AccountOnNetwork & { data: unknown }, { display?: unknown } | null>(
    '/wallet/v1/account/parse-signature',
  ),
  /** What a site had signed, so that thieves' messages get known. */
  reportTypedData: post<AccountOnNetwork & { data: unknown; origin: string }, unknown>(
    '/wallet/v1/network/sign-typed-data',
  ),
  /** Not a success when the fee, in coins, is far above what the transaction needs. */
  preSendTransaction: post<
    AccountOnNetwork & { feeAmount: string; feeTokenSymbol?: string; encodedTx?: unknown },
    { success: boolean }
  >('/wallet/v1/account/pre-send-transaction'),
  sendTransaction: post<
    AccountOnNetwork & {
      tx: string
      signature?: string
      rawTxType?: string
      /** Another node has it already: it is only to be recorded. */
      disableBroadcast?: boolean
      disableAntiMev?: boolean
      hasEnergyRented?: boolean
    },
    { result: string }
  >('/wallet/v1/account/send-transaction'),
  fetchHistory: post<
    AccountOnNetwork & {
      /** Only what moves this token; empty for the native coin. */
      tokenAddress?: string
      isAllNetwork?: boolean
      allNetworkAccounts?: AccountOnNetwork[]
      isForceRefresh?: boolean
      onlySafe?: boolean
      withoutDust?: boolean
    },
    OnChainHistoryList
  >('/wallet/v1/account/history/list'),
  fetchHistoryDetail: get<AccountOnNetwork & { txid: string }, OnChainHistoryTxDetail>(
    '/wallet/v1/account/history/detail',
    { everyRowCounts: true },
  ),

  fetchSwapNetworks: get<{ protocol: EProtocolOfExchange }, ServerSwapNetwork[]>('/swap/v1/networks'),
  checkSwapSupport: get<
    { networkId: string; protocol: EProtocolOfExchange },
    { networkId: string; isSupportSwap: boolean }[]
  >('/swap/v1/check-support'),
  fetchSwapProviders: get<Nothing, { swap: ServerSwapProvider[]; bridge: ServerSwapProvider[] }>(
    '/swap/v1/providers',
  ),
  /** What can be swapped; of a network or of all, with the account's balances when it is named. */
  fetchSwapTokens: get<SwapTokensRequest, SwapToken[]>('/swap/v1/tokens'),
  fetchSwapTokenDetail: get<SwapTokenDetailRequest, SwapToken[]>('/swap/v1/token/detail'),
  fetchSwapNativeTokenConfig: get<{ networkId: string }, SwapNativeTokenConfig>(
    '/swap/v1/native-token-config',
  ),
  /** One offer for each provider; one that can't serve says why. */
  fetchSwapQuotes: get<SwapQuoteRequest, SwapQuoteResult[]>('/swap/v1/quote'),
  fetchSwapAllowance: get<SwapAllowanceRequest, SwapAllowance>('/swap/v1/allowance'),
  buildSwap: post<SwapBuildRequest, SwapBuildResult>('/swap/v1/build-tx', { everyRowCounts: true }),
  fetchSwapState: post<SwapStateRequest, SwapTxState | null>('/swap/v1/state-tx'),
  fetchSpeedSwapConfig: get<{ networkId: string }, SpeedSwapConfig>('/swap/v1/speed-config'),
  buildSpeedSwap: post<SwapBuildRequest, SwapBuildResult>('/swap/v1/build-tx/speed', {
    everyRowCounts: true,
  }),
  fetchLimitMarketPrice: get<{ tokenAddress: string; networkId: string }, { price: string }>(
    '/swap/v1/limit-market-price',
  ),
  /** The newest first. One that was taken back isn't listed any more. */
  fetchLimitOrders: post<{ accounts: { networkId: string; address: string }[] }, SwapLimitOrder[]>(
    '/swap/v1/limit-orders',
    { everyRowCounts: true },
  ),
  placeLimitOrder: post<SwapOrderPlacement, { orderId: string }>('/swap/v1/limit-order'),
  cancelLimitOrders: post<CancelLimitOrdersRequest, { success: boolean }>('/swap/v1/cancel-limit-orders'),
  fetchPerpDepositQuote: post<PerpDepositQuoteRequest, PerpDepositQuote | null>(
    '/swap/v1/perp-deposit-quote',
    { everyRowCounts: true },
  ),
  fetchPerpDepositOrderStatus: get<
    {
      networkId: string
      txId: string
      isArbUSDCToken: boolean
      toPerpDepositTokenAddress: string
      receivedAddress?: string
    },
    SwapTxState | null
  >('/swap/v1/perp-deposit-order-status'),

  fetchPerpConfig: get<Nothing, PerpServerConfig>('/utility/v1/perp-config'),

  fetchMarketCategories: get<Nothing, MarketCategory[]>('/utility/v1/market/category/list'),
  /** `ids` are joined by "," and encoded, before the whole query is. */
  fetchMarketCoins: get<
    { category: string; sparkline: boolean; sparklinePoints?: number; ids?: string },
    MarketCoin[]
  >('/utility/v1/market/tokens'),
  fetchMarketCoinDetail: get<{ id: string; explorer_platforms: boolean }, MarketTokenDetailV1>(
    '/utility/v1/market/detail',
  ),
  fetchMarketPools: get<{ query: string; network: string }, MarketPool[]>('/utility/v1/market/pools'),
  /** The oldest first. `days` is a number or "max". */
  fetchMarketCoinChart: get<{ id: string; days: string }, MarketChartPoint[]>('/utility/v1/market/chart'),
  searchMarketCoins: get<{ keywords: string }, MarketCoin[]>('/utility/v1/market/search'),

  fetchMarketNetworks: get<Nothing, MarketNetwork[]>('/utility/v2/market/chains'),
  fetchMarketBasicConfig: get<{ configVersion: number }, MarketBasicConfig>(
    '/utility/v2/market/basic-config',
  ),
  fetchMarketTokenList: get<MarketTokenListRequest, MarketTokenList>('/utility/v2/market/token/list'),
  /** Nothing where there is no token. */
  fetchMarketTokenDetail: get<MarketPlace, MarketTokenDetail | null>('/utility/v2/market/token/detail'),
  fetchMarketTokenKline: get<MarketKLineRequest, MarketKLineData>('/utility/v2/market/token/kline'),
  fetchMarketTokenTransactions: get<
    MarketPlace & { cursor?: string; limit?: number },
    MarketTokenTransactions
  >('/utility/v3/market/token/transactions'),
  /** Who has the most comes first. */
  fetchMarketTokenHolders: get<MarketPlace, { list: MarketHolder[] }>('/utility/v2/market/token/holders'),
  fetchMarketAccountPortfolio: get<MarketPlace & { accountAddress: string }, { list: MarketPosition[] }>(
    '/utility/v2/market/account/portfolio',
  ),
  /** By address. Tokens of which nothing could be found out are missing. */
  fetchMarketTokenSecurity: post<
    { tokenAddressList: { contractAddress: string; chainId: string }[] },
    Record<string, TokenSecurityData>
  >('/utility/v2/market/token/security/batch'),
  /** Of all networks, by name, symbol or address. */
  searchMarketTokens: get<{ keywords: string }, MarketTokenDetail[]>('/utility/v2/market/token/search'),

  ...earnCalls,
  ...fiatCalls,
  ...vudadCalls,
  ...rebateCalls,

  fetchLightningConfig: get<OnLightning, LightningConfig>('/lightning/v1/invoices/config'),
  checkLightningAccount: get<OnLightning & { address: string }, boolean>('/lightning/v1/account/exist'),
  fetchLightningSignTemplate: get<
    OnLightning & { address: string; signType: LightningSignTemplate['type'] },
    LightningSignTemplate
  >('/lightning/v1/account/sign-template'),
  createLightningUser: post<LightningProof, unknown>('/lightning/v1/account/create'),
  /** The token goes with whatever the account asks from then on. */
  exchangeLightningToken: post<LightningProof & { timestamp: number }, { accessToken: string }>(
    '/lightning/v1/account/auth',
  ),
  /** Refuses a token that is worth nothing any more. */
  checkLightningToken: get<OnLightning, unknown>('/lightning/v1/account/auth/check'),
  createLightningInvoice: post<OnLightning & { amount: string; description: string }, LightningInvoiceRecord>(
    '/lightning/v1/invoices/create',
  ),
  fetchLightningInvoice: get<OnLightning & { paymentHash: string }, LightningInvoiceRecord>(
    '/lightning/v1/invoices/:paymentHash',
  ),
  /** Refuses what can't be paid. */
  checkLightningPayment: post<OnLightning & { paymentRequest: string; amount: string }, unknown>(
    '/lightning/v1/payments/prepay-check',
  ),
  fetchLightningPaymentStatus: get<OnLightning & { nonce: number }, LightningPaymentStatus>(
    '/lightning/v1/payments/status',
  ),
}

export type ServerCallName = keyof typeof serverCalls

type TypesOf<Name extends ServerCallName> = NonNullable<(typeof serverCalls)[Name]['types']>
export type ServerRequest<Name extends ServerCallName> = TypesOf<Name>['request']
export type ServerReply<Name extends ServerCallName> = TypesOf<Name>['reply']
