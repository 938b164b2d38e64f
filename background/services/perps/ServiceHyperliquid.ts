/*
 * Brings together what trading perpetuals needs: settings from the server, the active account, its
 * fees and approvals, markets and past trades. Account choice, trading status and trade history
 * are left to one helper object each, created with the service and holding its own state. Settings
 * are fetched from the server into local storage, and `getBuilderFeeConfig` reads them from there
 * for both the approval check and the fee rates. Answers from the exchange are remembered for some
 * minutes, so methods that change approvals or remove keys also clear what they made stale.
 */
import type {
  CandleSnapshotParameters,
  CandleSnapshotResponse,
  UserFillsResponse,
} from '@nktkas/hyperliquid/api/info'
import type { PerpsAccountStatusDetails, PerpsActiveAccount } from '@background/states/atoms'
import { FALLBACK_BUILDER_ADDRESS } from '@shared/constants/buildSettings'
import {
  FALLBACK_MAX_BUILDER_FEE,
  HYPER_LIQUID_CUSTOM_LOCAL_STORAGE_V2_PRESET,
  HYPERLIQUID_AGENT_CREDENTIAL_PREFIX,
} from '@shared/constants/perps'
import { KelvraLocalError } from '@shared/errors'
import { memoize } from '@shared/helpers/memoize'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { PerpServerConfig } from '@shared/types/perpsConfig'
import { backgroundMethod } from '../../api/backgroundMethod'
import { runAndLogFailure } from '../../api/runAndLogFailure'
import { ServiceBase } from '../../api/ServiceBase'
import type { ServiceOptions } from '../../api/ServiceBase'
import { ActivePerpsAccount } from './ActivePerpsAccount'
import type { PerpsAccountChoice } from './ActivePerpsAccount'
import { parseDepositConfig, updatePerpConfig } from './applyPerpConfig'
import { hyperLiquidApiClients } from './hyperLiquidApiClients'
import { hyperLiquidCache } from './hyperLiquidCache'
import { hyperLiquidErrorResolver } from './hyperLiquidErrorResolver'
import { noteHoldings } from './noteHoldings'
import { PerpsAccountStatus } from './PerpsAccountStatus'
import type { TradingTerms } from './PerpsAccountStatus'
import {
  checkInternalRebateBindingStatus,
  getRebateBindingReferenceInfo,
  notifyHyperliquidAccountBind,
  reportAgentApprovalToBackend,
} from './rebateBinding'
import { updateActiveAccountSummary, updateActiveAssetCtx, updateActiveAssetData } from './streamUpdates'
import { toHex } from './toHex'
import { TradesHistory } from './TradesHistory'
import { getTradingAgent } from './tradingAgents'
import { changeActiveAsset, getSymbolsMetaMap, getTradingUniverse, refreshTradingMeta } from './tradingMeta'

/**
 * For example, forMinutes(2) gives a maxAge of 120,000 milliseconds.
 */
const forMinutes = (minute: number) => ({ max: 20, maxAge: getTimeDurationMs({ minute }) })

/** Who trades perpetuals, under which terms, and what the exchange says about markets and account. */
export class ServiceHyperliquid extends ServiceBase {
  /**
   * The fallbacks hold until `init` has read the stored settings, and stay if that reading fails.
   */
  builderAddress = FALLBACK_BUILDER_ADDRESS
  maxBuilderFee = FALLBACK_MAX_BUILDER_FEE

  constructor(options: ServiceOptions) {
    super(options)
    // A constructor can't wait, so callers may reach the service before `init` is done. Field
    // initialisers have all run by now, including those further down.
    void runAndLogFailure('The settings for perpetuals could not be read', () => this.init())
  }

  async init(): Promise<void> {
    const { perp } = this.backgroundApi.simpleDb
    // The provider reads storage anew at each call, while `updateLocales` below hands over what is
    // stored now.
    hyperLiquidErrorResolver.setLocaleProvider(async () => (await perp.getPerpData()).hyperliquidErrorLocales)
    const { hyperliquidBuilderAddress, hyperliquidMaxBuilderFee, hyperliquidErrorLocales } =
      await perp.getPerpData()
    // With || a stored empty address or a fee of 0 also gives way to the fallback.
    // `getBuilderFeeConfig` differs: it replaces only missing values, and a stored 0 stays 0.
    this.builderAddress = hyperliquidBuilderAddress || FALLBACK_BUILDER_ADDRESS
    this.maxBuilderFee = hyperliquidMaxBuilderFee || FALLBACK_MAX_BUILDER_FEE
    hyperLiquidErrorResolver.updateLocales(hyperliquidErrorLocales)
  }

  // What our server says

  updatePerpConfig = this.forScreens(updatePerpConfig)
  parseDepositConfig = parseDepositConfig

  @backgroundMethod()
  async updatePerpsConfigByServer(): Promise<PerpServerConfig> {
    const config = await this.backgroundApi.callServer('fetchPerpConfig', {})
    // The server's entries are spread last, so they win over a preset of the same key, and presets
    // it doesn't name are kept.
    await this.updatePerpConfig({
      ...config,
      customLocalStorageV2: {
        ...HYPER_LIQUID_CUSTOM_LOCAL_STORAGE_V2_PRESET,
        ...config.customLocalStorageV2,
      },
    })
    // This is the server's own answer, without the presets that were merged in for storage.
    return config
  }

  private readonly _updatePerpsConfigByServerWithCache = memoize(() => this.updatePerpsConfigByServer(), {
    max: 20,
  })

  /** Once while the app runs. */
  @backgroundMethod()
  async updatePerpsConfigByServerWithCache(): Promise<PerpServerConfig> {
    return this._updatePerpsConfigByServerWithCache()
  }

  /** What an account has to approve before it can trade; the fee in tenths of a basis point. */
  @backgroundMethod()
  async getBuilderFeeConfig(): Promise<{ expectBuilderAddress: string; expectMaxBuilderFee: number }> {
    // Started but not awaited: this call answers at once from storage, and newer settings show
    // only in a later call. Without the catch, being offline would leave an unhandled rejection.
    this._updatePerpsConfigByServerWithCache().catch(() => undefined)
    const { hyperliquidBuilderAddress = '', hyperliquidMaxBuilderFee = 0 } =
      await this.backgroundApi.simpleDb.perp.getPerpData()
    return {
      expectBuilderAddress: hyperliquidBuilderAddress.toLowerCase(),
      expectMaxBuilderFee: Math.max(hyperliquidMaxBuilderFee, 0),
    }
  }

  // Who trades

  private readonly account = new ActivePerpsAccount(this.backgroundApi)
  /**
   * Both helpers get `backgroundApi` here, which works because field initialisers run only after
   * `super` has returned.
   */
  private readonly status = new PerpsAccountStatus(this.backgroundApi)

  /**
   * A call that was overtaken by a newer choice still resolves with its own account, which then
   * isn't the active one.
   */
  @backgroundMethod()
  changeActivePerpsAccount(choice: PerpsAccountChoice): Promise<PerpsActiveAccount> {
    return this.account.change(choice)
  }

  /** Asks the user nothing. */
  @backgroundMethod()
  checkPerpsAccountStatus(): Promise<void> {
    return this.status.check()
  }

  /** To be shown before `enableTrading`, which signs for nothing beyond them. */
  @backgroundMethod()
  getTradingTerms(): Promise<TradingTerms | undefined> {
    return this.status.getTerms()
  }

  /**
   * The terms must be for the account that is active now, else it rejects before anything is
   * signed. It can take long, as it waits for the user's password.
   */
  @backgroundMethod()
  enableTrading(terms: TradingTerms): Promise<void> {
    return this.status.enable(terms)
  }

  /**
   * Does nothing unless `enableTrading` is under way. If that fails afterwards, it rejects with
   * the cancellation instead of the error that ended it.
   */
  @backgroundMethod()
  stopEnabling(): Promise<void> {
    return this.status.stopEnabling()
  }

  /** Afterwards no key that can trade is left in memory. */
  @backgroundMethod()
  async disposeExchangeClients(): Promise<void> {
    await this.backgroundApi.serviceHyperliquidExchange.dispose()
    // This also outdates a status check that is still running, so its late answer can't mark the
    // account as ready again.
    await this.status.clear()
  }

  /**
   * Both methods that remove keys clear this, as an answer may otherwise be two minutes old.
   */
  readonly fetchExtraAgentsWithCache = memoize(async ({ user }: { user: string }) => {
    const info = await hyperLiquidApiClients.getInfoClient()
    return info.extraAgents({ user: toHex(user) })
  }, forMinutes(2))

  getTradingAgent = this.forServices(getTradingAgent)

  @backgroundMethod()
  async removeAllAgentCredentialsAndResetStatus(): Promise<void> {
    await this.backgroundApi.localDb.removeAllHyperLiquidAgentCredentials()
    this.fetchExtraAgentsWithCache.clear()
    this.getUserApprovedMaxBuilderFeeWithCache.clear()
    // New objects are put in place instead of emptying the old ones. A lookup that took
    // `activatedUser` before this writes its late answer into the old object, so it doesn't come
    // back into the cache.
    hyperLiquidCache.activatedUser = {}
    hyperLiquidCache.referrerCodeSetDone = {}
    hyperLiquidCache.reportedUser = {}
    await this.disposeExchangeClients()
  }

  @backgroundMethod()
  async clearLocalAgentCredentials({ userAddress }: { userAddress: string }): Promise<void> {
    const { localDb } = this.backgroundApi
    await runAndLogFailure('Trading keys could not be removed', async () => {
      const address = userAddress.toLowerCase()
      // The check for an empty address matters: every id includes the empty string, so without it
      // the keys of all accounts would be removed.
      const credentials = (await localDb.getAllHyperLiquidAgentCredentials()).filter(
        ({ id }) => address && id.startsWith(HYPERLIQUID_AGENT_CREDENTIAL_PREFIX) && id.includes(address),
      )
      // With nothing removed, the remembered answers still hold and needn't be fetched again.
      if (credentials.length === 0) return
      await localDb.removeCredentials({ credentials })
      this.fetchExtraAgentsWithCache.clear()
      this.checkInternalRebateBindingStatusWithCache.clear()
    })
  }

  getUserApprovedMaxBuilderFee = async ({
    userAddress,
    builderAddress,
  }: {
    userAddress: string
    builderAddress: string
  }): Promise<number> => {
    const info = await hyperLiquidApiClients.getInfoClient()
    return info.maxBuilderFee({ user: toHex(userAddress), builder: toHex(builderAddress) })
  }
  /**
   * Must stay below the function it wraps, since fields are set up in order and it would wrap
   * undefined otherwise.
   */
  readonly getUserApprovedMaxBuilderFeeWithCache = memoize(this.getUserApprovedMaxBuilderFee, forMinutes(10))

  /** Sets `builderFeeOk`. Only with `isEnableTradingTrigger` is the account asked to approve what is missing. */
  async checkBuilderFeeStatus({
    accountAddress,
    isEnableTradingTrigger = false,
    agreedFee = Infinity,
    statusDetails,
  }: {
    accountAddress: string
    isEnableTradingTrigger?: boolean
    /** The highest that the user has read. The server may name another one at any time. */
    agreedFee?: number
    /**
     * Changed in place, which is the only way the result gets out. Where nothing is approved,
     * `builderFeeOk` keeps the value the caller gave it, unless the exchange answers an approval
     * request.
     */
    statusDetails: PerpsAccountStatusDetails
  }): Promise<void> {
    const { expectBuilderAddress: builder, expectMaxBuilderFee } = await this.getBuilderFeeConfig()
    // Comes before any request for a signature. If the user read 50 and the server now names 60,
    // it throws; at 40 it goes on and asks for 40. A plain check passes no fee, and Infinity lets
    // every amount through.
    if (expectMaxBuilderFee > agreedFee) throw new KelvraLocalError('The fee has changed meanwhile')
    const approved = { userAddress: accountAddress, builderAddress: builder }
    // Without a builder there is nothing to approve, and the exchange isn't asked.
    if (!builder || (await this.getUserApprovedMaxBuilderFeeWithCache(approved)) === expectMaxBuilderFee) {
      statusDetails.builderFeeOk = true
      return
    }
    if (!isEnableTradingTrigger) return
    try {
      // A tenth of a basis point is 0.001 percent, so 100 becomes "0.1%".
      const maxFeeRate = `${toDecimal(expectMaxBuilderFee).div(1000).toFixed()}%`
      const { status, response } = await this.backgroundApi.serviceHyperliquidExchange.approveBuilderFee({
        builder,
        maxFeeRate,
      })
      statusDetails.builderFeeOk = status === 'ok' && response.type === 'default'
    } finally {
      // Also after a failure, since the approval may have arrived although its answer was lost.
      // The next check then asks the exchange again.
      this.getUserApprovedMaxBuilderFeeWithCache.clear()
    }
  }

  /**
   * Remembered by user for ten minutes, so a change of the user's fee level may show that much
   * later.
   */
  private readonly fetchUserFees = memoize(async (user: string) => {
    const info = await hyperLiquidApiClients.getInfoClient()
    return info.userFees({ user: toHex(user) })
  }, forMinutes(10))

  /** Shares of what is traded, the builder's included: `taker` for orders that fill at once, `maker` for those that wait. */
  @backgroundMethod()
  async getFeeRates({
    accountAddress,
  }: {
    accountAddress: string
  }): Promise<{ taker: string; maker: string }> {
    const [{ userCrossRate, userAddRate }, { expectBuilderAddress, expectMaxBuilderFee }] = await Promise.all(
      [this.fetchUserFees(accountAddress), this.getBuilderFeeConfig()],
    )
    // Here the fee becomes a share, not a percentage: 100 / 100,000 = 0.001. With a userCrossRate
    // of 0.00045, `taker` is 0.00145. Without a builder only the exchange's own rate is left.
    const builderRate = toDecimal(expectBuilderAddress ? expectMaxBuilderFee : 0).div(100_000)
    return {
      taker: builderRate.plus(userCrossRate).toFixed(),
      maker: builderRate.plus(userAddRate).toFixed(),
    }
  }

  getRebateBindingReferenceInfo = this.forServices(getRebateBindingReferenceInfo)
  checkInternalRebateBindingStatus = this.forServices(checkInternalRebateBindingStatus)
  /**
   * It reads the field above while the service is being built, so the two can't change places.
   * `clearLocalAgentCredentials` empties it before the minute is over.
   */
  readonly checkInternalRebateBindingStatusWithCache = memoize(
    this.checkInternalRebateBindingStatus,
    forMinutes(1),
  )
  reportAgentApprovalToBackend = this.forServices(reportAgentApprovalToBackend)
  notifyHyperliquidAccountBind = this.forServices(notifyHyperliquidAccountBind)

  /** For accounts that no screen follows. */
  @backgroundMethod()
  async checkHoldings({ accountAddress }: { accountAddress: string }): Promise<void> {
    const info = await hyperLiquidApiClients.getInfoClient()
    const clearinghouseState = await info.clearinghouseState({ user: toHex(accountAddress) })
    await noteHoldings({ accountAddress, clearinghouseState })
  }

  // Markets

  refreshTradingMeta = this.forScreens(refreshTradingMeta)
  getTradingUniverse = this.forScreens(getTradingUniverse)
  getSymbolsMetaMap = this.forScreens(getSymbolsMetaMap)
  changeActiveAsset = this.forScreens(changeActiveAsset)

  /** The exchange keeps the newest 5000 of each width. */
  @backgroundMethod()
  async getCandles(range: CandleSnapshotParameters): Promise<CandleSnapshotResponse> {
    const info = await hyperLiquidApiClients.getInfoClient()
    return info.candleSnapshot(range)
  }

  updateActiveAssetCtx = updateActiveAssetCtx
  updateActiveAssetData = updateActiveAssetData
  updateActiveAccountSummary = updateActiveAccountSummary

  @backgroundMethod()
  async setTradingviewDisplayPriceScale({
    symbol,
    priceScale,
  }: {
    symbol: string
    priceScale?: number
  }): Promise<void> {
    // Unusable values are dropped silently, and what was stored stays. Undefined is tested by
    // itself because 0 is a valid scale, while -1, 2.5 and NaN are not.
    if (!symbol || priceScale === undefined || !Number.isInteger(priceScale) || priceScale < 0) return
    await this.backgroundApi.simpleDb.perp.updateTradingviewDisplayPriceScale({ symbol, priceScale })
  }

  @backgroundMethod()
  async getTradingviewDisplayPriceScale(symbol: string): Promise<number | undefined> {
    return this.backgroundApi.simpleDb.perp.getTradingviewDisplayPriceScale(symbol)
  }

  // What the account has traded

  private readonly tradesHistory = new TradesHistory()
  /**
   * Shares the history object created above, and must come after it.
   */
  readonly _getUserFillsByTimeMemo = this.tradesHistory.fetchFills

  @backgroundMethod()
  loadTradesHistory(userAddress: string): Promise<UserFillsResponse> {
    return this.tradesHistory.load(userAddress)
  }

  /** Has the exchange tell anew what may have been missed. */
  reloadTradesHistory(): Promise<void> {
    return this.tradesHistory.reload()
  }

  /**
   * Goes to the same object that loads and reloads, so all three work on one history.
   */
  appendTradesHistory(fills: UserFillsResponse, user?: string): Promise<void> {
    return this.tradesHistory.append(fills, user)
  }
}
