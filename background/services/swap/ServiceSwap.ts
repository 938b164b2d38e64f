import { inAppNotificationAtom } from '@background/states/atoms'
import {
  swapApprovingStateFetchInterval,
  swapSpeedSwapApprovingStateFetchInterval,
} from '@shared/constants/swap'
import { ANSWER_PATIENCE_MS } from '@shared/constants/polling'
import { EProtocolOfExchange, ESwapFetchCancelCause, ESwapTxHistoryStatus } from '@shared/enums/swap'
import type { ESwapDirectionType } from '@shared/enums/swap'
import { memoize } from '@shared/helpers/memoize'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import type { SwapApprovingTransaction } from '@shared/types/swapApprovingTransaction'
import type { SwapHistoryItem } from '@shared/types/swapHistoryItem'
import type { SwapLimitOrder } from '@shared/types/swapLimitOrder'
import type { SwapNetwork } from '@shared/types/swapNetwork'
import type { SwapProviderManagerItem } from '@shared/types/swapProvider'
import type { SwapQuoteResult } from '@shared/types/swapQuoteResult'
import type {
  PerpDepositQuote,
  PerpDepositQuoteRequest,
  SwapAllowance,
  SwapAllowanceRequest,
  SwapNativeTokenConfig,
  SwapStateRequest,
} from '@shared/types/swapRequests'
import type { SwapToken } from '@shared/types/swapToken'
import type { SwapTxState } from '@shared/types/swapTxState'
import { backgroundMethod } from '../../api/backgroundMethod'
import type { DelegatedArgs } from '../../api/DelegatedArgs'
import { ServiceBase } from '../../api/ServiceBase'
import type { SwapTokenPair } from '../../dbs/simple/entities/SimpleDbEntitySwapConfigs'
import { ApprovalWatch } from './approving/ApprovalWatch'
import { buildSwapEncodedTx } from './buildSwapEncodedTx'
import { checkBuiltSwap } from './checks/checkBuiltSwap'
import { checkOrderToSign } from './checks/checkOrderToSign'
import { checkPayout } from './checks/checkPayout'
import { countByContracts } from './checks/countByContracts'
import { fetchBuildTx } from './fetchBuildTx'
import { keepSentSwap } from './history/keepSentSwap'
import { SwapHistory } from './history/SwapHistory'
import { LatestRequest } from './LatestRequest'
import { cancelLimitOrder } from './limit/cancelLimitOrder'
import { fetchLimitMarketPrice } from './limit/fetchLimitMarketPrice'
import { hasSameOrder } from './limit/hasSameOrder'
import { LimitOrders } from './limit/LimitOrders'
import { placeLimitOrder } from './limit/placeLimitOrder'
import { signLimitOrderCancellation } from './limit/signLimitOrderCancellation'
import { tellEndedOrders } from './limit/tellEndedOrders'
import { PerpDeposits } from './perpDeposit/PerpDeposits'
import { ProviderSettings } from './providers/ProviderSettings'
import { QuoteRequests } from './quotes/QuoteRequests'
import type { QuoteRequest } from './quotes/QuoteRequests'
import { fetchBuildSpeedSwapTx } from './speed/fetchBuildSpeedSwapTx'
import { fetchSpeedSwapConfig } from './speed/fetchSpeedSwapConfig'
import { fetchSwapNetworks } from './tokens/fetchSwapNetworks'
import { getSupportSwapAllAccounts } from './tokens/getSupportSwapAllAccounts'
import { TokenRequests } from './tokens/TokenRequests'

/** Swaps, bridges and orders: what can be had, what the server builds of it, and what becomes of it. */
export class ServiceSwap extends ServiceBase {
  // Networks, tokens and providers

  fetchSwapNetworks = this.forScreens(fetchSwapNetworks)

  private readonly networks = memoize(() => this.fetchSwapNetworks(), {
    maxWait: ANSWER_PATIENCE_MS,
    maxAge: getTimeDurationMs({ hour: 2 }),
  })

  @backgroundMethod()
  async getCacheSwapSupportNetworks(): Promise<SwapNetwork[]> {
    const networks = await this.networks()
    if (networks.length === 0) this.networks.clear()
    return networks
  }

  private readonly supports = memoize(
    async (networkId: string) => {
      const request = { networkId, protocol: EProtocolOfExchange.SWAP }
      return (await this.backgroundApi.callServer('checkSwapSupport', request)).at(0)
    },
    { max: 10, maxWait: ANSWER_PATIENCE_MS, maxAge: getTimeDurationMs({ minute: 3 }) },
  )

  @backgroundMethod()
  async checkSupportSwap({
    networkId,
  }: {
    networkId: string
  }): Promise<{ isSupportSwap: boolean } | undefined> {
    return this.supports(networkId)
  }

  private readonly listedOrders = memoize(
    (networkId: string, address: string) =>
      this.backgroundApi.callServer('fetchLimitOrders', { accounts: [{ networkId, address }] }),
    { max: 10, maxWait: ANSWER_PATIENCE_MS, maxAge: getTimeDurationMs({ minute: 1 }) },
  )

  /** The limit orders of an address, wherever they were signed. */
  async fetchListedOrders(networkId: string, address: string): Promise<SwapLimitOrder[]> {
    const networks = await this.getCacheSwapSupportNetworks()
    const isOffered = networks.some((network) => network.networkId === networkId && network.supportLimit)
    return isOffered ? this.listedOrders(networkId, address) : []
  }

  getSupportSwapAllAccounts = this.forScreens(getSupportSwapAllAccounts)

  private readonly tokens = new TokenRequests(this.backgroundApi)

  /** A newer search ends the one before, which rejects with its cause. */
  @backgroundMethod()
  fetchSwapTokens(query: Parameters<TokenRequests['fetchList']>[0]): Promise<SwapToken[]> {
    return this.tokens.fetchList(query)
  }

  @backgroundMethod()
  async cancelFetchTokenList(): Promise<void> {
    this.tokens.abortList()
  }

  /** The token alone, or nothing. Of each side of a form, only the newest request counts. */
  @backgroundMethod()
  fetchSwapTokenDetails(query: Parameters<TokenRequests['fetchDetails']>[0]): Promise<SwapToken[]> {
    return this.tokens.fetchDetails(query)
  }

  @backgroundMethod()
  async cancelFetchTokenDetail(direction: ESwapDirectionType): Promise<void> {
    this.tokens.abortDetails(direction)
  }

  private readonly providers = new ProviderSettings(this.backgroundApi)

  /** What the user chose earlier. */
  async restoreSwapProviders(): Promise<void> {
    await this.providers.restore()
  }

  /** Brings the lists of `inAppNotificationAtom` up to date with the server. */
  @backgroundMethod()
  refreshSwapProviders(): Promise<void> {
    return this.providers.refresh()
  }

  @backgroundMethod()
  updateSwapProviderManager(providers: SwapProviderManagerItem[], isBridge: boolean): Promise<void> {
    return this.providers.update(providers, isBridge)
  }

  getDenySingleSwapProvider(fromNetworkId: string, toNetworkId: string): Promise<string | undefined> {
    return this.providers.listDeniedSwappers(fromNetworkId, toNetworkId)
  }

  getDenyCrossChainProvider(fromNetworkId: string, toNetworkId: string): Promise<string | undefined> {
    return this.providers.listDeniedBridges(fromNetworkId, toNetworkId)
  }

  // Quotes

  private readonly quotes = new QuoteRequests(this.backgroundApi)

  /** A placeholder when there is none. Rejects when nobody could be asked, or the same form has asked anew. */
  @backgroundMethod()
  fetchQuotes(request: QuoteRequest): Promise<SwapQuoteResult[]> {
    return this.quotes.ask(request)
  }

  /** The same by `SwapQuoteEvent`s, which carry the caller's `eventId`. */
  @backgroundMethod()
  async fetchQuotesEvents(request: QuoteRequest & { eventId: string }): Promise<void> {
    void this.quotes.stream(request)
  }

  @backgroundMethod()
  async cancelFetchQuotes({ form }: { form: string }): Promise<void> {
    this.quotes.abort(form)
  }

  // From a quote to the payment

  fetchBuildTx = this.forScreens(fetchBuildTx)
  buildSwapEncodedTx = this.forScreens(buildSwapEncodedTx)

  /** Only what is as reviewed may be signed without the confirmation page. */
  checkBuiltSwap = this.forScreens(checkBuiltSwap)
  checkOrderToSign = this.forScreens(checkOrderToSign)
  checkPayout = this.forScreens(checkPayout)

  private readonly allowanceRequest = new LatestRequest({
    message: 'swap check token approve allowance cancel',
    cause: ESwapFetchCancelCause.SWAP_APPROVE_ALLOWANCE_CANCEL,
  })

  /** Whether what the owner allows covers the amount. A newer question ends the one before, which rejects. */
  @backgroundMethod()
  fetchApproveAllowance({
    accountId,
    ...request
  }: SwapAllowanceRequest & { accountId?: string }): Promise<SwapAllowance> {
    const { callServer } = this.backgroundApi
    return this.allowanceRequest.run((signal) =>
      callServer('fetchSwapAllowance', request, { accountId, signal }),
    )
  }

  @backgroundMethod()
  async cancelCheckTokenApproveAllowance(): Promise<void> {
    this.allowanceRequest.abort()
  }

  /** What the server alone can tell. What became of a transaction of this device is the journal's to say. */
  @backgroundMethod()
  async fetchTxState(request: SwapStateRequest): Promise<SwapTxState> {
    const state = await this.backgroundApi.callServer('fetchSwapState', request)
    return state ?? { state: ESwapTxHistoryStatus.PENDING }
  }

  // Approvals under way

  private readonly approval = new ApprovalWatch({
    backgroundApi: this.backgroundApi,
    field: 'swapApprovingTransaction',
    intervalMs: swapApprovingStateFetchInterval,
  })
  private readonly speedApproval = new ApprovalWatch({
    backgroundApi: this.backgroundApi,
    field: 'speedSwapApprovingTransaction',
    intervalMs: swapSpeedSwapApprovingStateFetchInterval,
  })

  @backgroundMethod()
  getApprovingTransaction(): Promise<SwapApprovingTransaction | undefined> {
    return this.approval.get()
  }

  /** From the moment that the approval has a `txId`, it is followed to its end. */
  @backgroundMethod()
  setApprovingTransaction(approving?: SwapApprovingTransaction): Promise<void> {
    return this.approval.set(approving)
  }

  /** For who wrote it into the atom. */
  @backgroundMethod()
  approvingStateAction(): Promise<void> {
    return this.approval.follow()
  }

  @backgroundMethod()
  approvingStateRunSync(networkId: string, txId: string): Promise<void> {
    return this.approval.look({ networkId, txId })
  }

  /** The form asks for new quotes. An approval that was sent is followed all the same. */
  @backgroundMethod()
  closeApproving(): Promise<void> {
    return this.approval.close()
  }

  @backgroundMethod()
  getSpeedSwapApprovingTransaction(): Promise<SwapApprovingTransaction | undefined> {
    return this.speedApproval.get()
  }

  @backgroundMethod()
  setSpeedSwapApprovingTransaction(approving?: SwapApprovingTransaction): Promise<void> {
    return this.speedApproval.set(approving)
  }

  @backgroundMethod()
  speedSwapApprovingStateAction(): Promise<void> {
    return this.speedApproval.follow()
  }

  @backgroundMethod()
  speedSwapApprovingStateRunSync(networkId: string, txId: string): Promise<void> {
    return this.speedApproval.look({ networkId, txId })
  }

  // What was swapped

  private readonly history = new SwapHistory(this.backgroundApi)

  /** All that are stored. */
  @backgroundMethod()
  fetchSwapHistoryListFromSimple(): Promise<SwapHistoryItem[]> {
    return this.backgroundApi.simpleDb.swapHistory.getSwapHistoryList()
  }

  /** Who looks at the swaps must not take one for done whose block the chain has taken back. */
  @backgroundMethod()
  recheckEndedSwaps(): Promise<void> {
    return this.history.recheckEnded()
  }

  /** The open ones, as they are stored, come to the screens; those that ended leave them. */
  @backgroundMethod()
  syncSwapHistoryPendingList(): Promise<void> {
    return this.history.sync()
  }

  /** Adds a swap, which is followed from then on until it has ended. */
  @backgroundMethod()
  addSwapHistoryItem(item: SwapHistoryItem): Promise<void> {
    return this.history.add(item)
  }

  /** Also for the approval that a form waits for. */
  @backgroundMethod()
  updateSwapHistoryTx(replacement: Parameters<SwapHistory['replaceTx']>[0]): Promise<void> {
    return this.history.replaceTx(replacement)
  }

  @backgroundMethod()
  updateSwapHistoryItem(item: SwapHistoryItem): Promise<void> {
    return this.history.update(item)
  }

  @backgroundMethod()
  swapHistoryStatusFetchLoop(): Promise<void> {
    return this.history.followAll()
  }

  @backgroundMethod()
  async swapHistoryStatusRunFetch(item: SwapHistoryItem): Promise<void> {
    this.history.follow(item)
  }

  /** Those with these statuses, or all. */
  @backgroundMethod()
  cleanSwapHistoryItems(statuses?: ESwapTxHistoryStatus[]): Promise<void> {
    return this.history.clean(statuses)
  }

  @backgroundMethod()
  cleanOneSwapHistory(txInfo: Parameters<SwapHistory['cleanOne']>[0]): Promise<void> {
    return this.history.cleanOne(txInfo)
  }

  /** Of one swap, or of all. */
  @backgroundMethod()
  async cleanHistoryStateIntervals(historyKey?: string): Promise<void> {
    this.history.stopFollowing(historyKey)
  }

  @backgroundMethod()
  async swapRecentTokenSync(): Promise<void> {
    const swapRecentTokenPairs = await this.backgroundApi.simpleDb.swapConfigs.getRecentTokenPairs()
    await inAppNotificationAtom.set((state) => ({ ...state, swapRecentTokenPairs }))
  }

  @backgroundMethod()
  async swapRecentTokenPairsUpdate({ fromToken, toToken }: SwapTokenPair): Promise<void> {
    await this.backgroundApi.simpleDb.swapConfigs.addRecentTokenPair(fromToken, toToken)
    await this.swapRecentTokenSync()
  }

  // Limit orders

  private readonly limitOrders = new LimitOrders(this.backgroundApi)

  /** Of the account that one of the first two names. `isNewExpected`: an order has just been placed. */
  @backgroundMethod()
  swapLimitOrdersFetchLoop(
    indexedAccountId?: string,
    otherWalletTypeAccountId?: string,
    isNewExpected?: boolean,
  ): Promise<void> {
    const owner = indexedAccountId ? { indexedAccountId } : { otherWalletTypeAccountId }
    return this.limitOrders.follow(owner, { isNewExpected })
  }

  @backgroundMethod()
  async checkLimitOrderStatus(orders: SwapLimitOrder[], previousOrders: SwapLimitOrder[]): Promise<void> {
    tellEndedOrders({ orders, previousOrders, backgroundApi: this.backgroundApi })
  }

  hasSameOrder = this.forScreens(hasSameOrder)
  placeLimitOrder = this.forScreens(placeLimitOrder)
  signLimitOrderCancellation = this.forScreens(signLimitOrderCancellation)

  /** With the owner's signature. Tells whether the provider takes them back; the list is up to date by then. */
  @backgroundMethod()
  async cancelLimitOrder(cancellation: DelegatedArgs<typeof cancelLimitOrder>): Promise<boolean> {
    const isDone = await cancelLimitOrder({ ...cancellation, backgroundApi: this.backgroundApi })
    // An answer may have been lost, too.
    await this.limitOrders.refresh()
    return isDone
  }

  fetchLimitMarketPrice = this.forScreens(fetchLimitMarketPrice)

  // Swaps by one press, on the pages of the market

  fetchSpeedSwapConfig = this.forScreens(fetchSpeedSwapConfig)
  fetchBuildSpeedSwapTx = this.forScreens(fetchBuildSpeedSwapTx)

  /** What a swap of the network's own coin must leave of it. */
  @backgroundMethod()
  fetchSwapNativeTokenConfig(network: { networkId: string }): Promise<SwapNativeTokenConfig> {
    return this.backgroundApi.callServer('fetchSwapNativeTokenConfig', network)
  }

  // Deposits to the perpetuals exchange

  private readonly perpDeposits = new PerpDeposits(this.backgroundApi)
  private readonly perpDepositQuote = new LatestRequest({
    message: 'perp deposit quote cancel',
    cause: ESwapFetchCancelCause.SWAP_PERP_DEPOSIT_QUOTE_CANCEL,
  })

  /** A newer question ends the one before, which rejects with its cause. */
  @backgroundMethod()
  fetchPerpDepositQuote({
    accountId,
    ...request
  }: PerpDepositQuoteRequest & { accountId?: string }): Promise<PerpDepositQuote | null> {
    const { callServer } = this.backgroundApi
    return this.perpDepositQuote.run(async (signal) => {
      const quote = await callServer('fetchPerpDepositQuote', request, { accountId, signal })
      return quote && { ...quote, result: await countByContracts(quote.result) }
    })
  }

  @backgroundMethod()
  async cancelFetchPerpDepositQuote(): Promise<void> {
    this.perpDepositQuote.abort()
  }

  /** Looks at all open deposits now, and from then on. */
  @backgroundMethod()
  perpDepositOrderFetchLoop(): Promise<void> {
    return this.perpDeposits.follow()
  }

  // For other services

  /** What a payment swaps or deposits, before it goes out. A speed-up or cancellation changes what is there. */
  async keepSentSwap(tx: AccountHistoryTx): Promise<void> {
    if (tx.replacedId || (await this.perpDeposits.keep(tx))) return
    await keepSentSwap({ ...tx, backgroundApi: this.backgroundApi })
  }

  /** The payment that was to carry it out has failed at once. */
  async dropSentSwap({ decodedTx, replacedId }: AccountHistoryTx): Promise<void> {
    if (replacedId) return
    await this.perpDeposits.drop(decodedTx.txid)
    await this.history.dropTx(decodedTx.txid)
  }

  /** A payment has ended, or waits again because the chain has taken its block back. */
  reopenSwaps(accountKey: string): Promise<void> {
    return this.history.reopen(accountKey)
  }

  /** At the start: what the user chose, and what was open when the app was closed. */
  async resume(): Promise<void> {
    void this.perpDeposits.follow()
    await this.restoreSwapProviders()
    await this.swapRecentTokenSync()
    await this.syncSwapHistoryPendingList()
    await this.swapHistoryStatusFetchLoop()
    const owner = await this.backgroundApi.simpleDb.swapConfigs.getLimitOrderOwner()
    if (owner) await this.limitOrders.follow(owner)
  }

  /** Nothing of removed accounts stays. */
  async forgetAccounts(accountIds: string[]): Promise<void> {
    await this.history.forget(accountIds)
    await this.limitOrders.forget(accountIds)
    await this.perpDeposits.forget(accountIds)
  }
}
