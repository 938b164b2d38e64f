import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { checkIsRecent } from '@shared/helpers/checkIsRecent'
import { debounce } from '@shared/helpers/debounce'
import { wait } from '@shared/helpers/timingHelpers'
import { ESubscriptionType } from '@shared/types/perpsFeed'
import { backgroundMethod } from '../../api/backgroundMethod'
import { runAndLogFailure } from '../../api/runAndLogFailure'
import { ServiceBase } from '../../api/ServiceBase'
import { devSettingsPersistAtom } from '../../states/atoms/devSettings'
import {
  perpsActiveAccountAtom,
  perpsActiveAssetAtom,
  perpsActiveOrderBookOptionsAtom,
  perpsCandlesWebviewReloadHookAtom,
  perpsNetworkStatusAtom,
  perpsWebSocketDataUpdateTimesAtom,
} from '../../states/atoms/perps'
import { createPerpsFeedClient } from './createPerpsClients'
import { PerpsConnection } from './PerpsConnection'
import { listNeededFeeds } from './perpsFeeds'
import type { PerpsFeedMessage, PerpsFeedNeeds } from './perpsFeeds'

const UPDATE_DELAY_MS = 300
/** The screens, which ask for feeds themselves, come first. */
const UPDATE_AFTER_OPEN_MS = 600
const STATUS_INTERVAL_MS = 1000
const REFRESH_MS = 3000

/** Their messages say what is new; all others say how things stand. */
const eventFeeds: ReadonlySet<ESubscriptionType> = new Set([
  ESubscriptionType.USER_FILLS,
  ESubscriptionType.USER_NON_FUNDING_LEDGER_UPDATES,
])

/**
 * The exchange's live feeds: those that the shown account, coin and order book take. What comes goes into states or is
 * announced by `HyperliquidDataUpdate`. After a gap they come back by themselves, and missed trades are read.
 */
export class ServiceHyperliquidSubscription extends ServiceBase {
  createFeedClient = createPerpsFeedClient

  /** There is none while nobody looks. */
  private connection: PerpsConnection | undefined
  private readonly retryPauses = new Map<string, number>()
  private currentState: PerpsFeedNeeds & { isConnected: boolean } = {
    currentUser: null,
    currentSymbol: '',
    isConnected: false,
    l2BookOptions: {},
    enableLedgerUpdates: false,
  }
  private statusWrittenAt = 0
  private lastRefreshAllPerpsDataAt = 0
  private subscriptionsHandlerDisabled = false
  /** Event feeds that have told something while nobody listened. */
  private readonly missedFeeds = new Set<ESubscriptionType>()

  /** After changes of account, coin or grouping. Opens the connection if there is none. */
  @backgroundMethod()
  async updateSubscriptions(): Promise<void> {
    this.connect()
    this.updateSoon()
  }

  /** Undefined while there is no connection, or while account, coin and order book don't fit together. */
  @backgroundMethod()
  async buildRequiredSubscriptionsMap() {
    if (!this.connect().isOpen()) return undefined
    const [{ accountAddress }, { coin }, options] = await Promise.all([
      perpsActiveAccountAtom.get(),
      perpsActiveAssetAtom.get(),
      perpsActiveOrderBookOptionsAtom.get(),
    ])
    if (options && options.coin !== coin) {
      this.backgroundApi.serviceApp.showToast({
        method: 'error',
        title: 'orderbook coin not matched',
        message: 'Please change the asset',
      })
      return undefined
    }
    const { nSigFigs, mantissa } = options ?? {}
    const { isConnected, enableLedgerUpdates } = this.currentState
    const params = {
      isConnected,
      l2BookOptions: options ? { coin, nSigFigs, mantissa } : {},
      currentSymbol: coin,
      currentUser: accountAddress,
      enableLedgerUpdates,
    }
    return { requiredSubSpecsMap: listNeededFeeds(params), params }
  }

  @backgroundMethod()
  async refreshSubscriptionForUserFills(): Promise<void> {
    if (checkIsRecent(this.lastRefreshAllPerpsDataAt, 1000)) return
    this.connection?.renewFeeds(new Set([ESubscriptionType.USER_FILLS]))
  }

  /** Takes as long as a user wants to see that something happens. */
  @backgroundMethod()
  async refreshAllPerpsData(): Promise<void> {
    if (this.connection?.isOpen() && !this.connection.hasRefusedFeeds()) {
      this.connection.renewFeeds()
      await this.updateSubscriptions()
    } else {
      this.reconnect()
    }
    this.reloadTradesSoon()
    await perpsCandlesWebviewReloadHookAtom.set({ reloadHook: Date.now() })
    this.lastRefreshAllPerpsDataAt = Date.now()
    await wait(REFRESH_MS)
  }

  @backgroundMethod()
  async getSubscriptionStatus() {
    const { currentUser, currentSymbol, isConnected } = this.currentState
    return { currentUser, currentSymbol, isConnected, activeSubscriptions: this.listActiveFeeds() }
  }

  /** The screens look again: they get what has changed meanwhile. */
  @backgroundMethod()
  async enableSubscriptionsHandler(): Promise<void> {
    if (!this.subscriptionsHandlerDisabled) return
    this.subscriptionsHandlerDisabled = false
    for (const message of this.connection?.listLatestMessages() ?? []) {
      if (!eventFeeds.has(message.subType)) this.routeMessage(message, this.connection?.lastHeardAt)
    }
    this.connection?.renewFeeds(new Set(this.missedFeeds))
    this.missedFeeds.clear()
  }

  /** Nothing is stored or announced until they look again. */
  @backgroundMethod()
  async disableSubscriptionsHandler(): Promise<void> {
    this.subscriptionsHandlerDisabled = true
  }

  @backgroundMethod()
  async pauseSubscriptions(): Promise<void> {
    this.updateSoon.cancel()
    this.disconnect()
  }

  @backgroundMethod()
  async resumeSubscriptions(): Promise<void> {
    await this.updateSubscriptions()
  }

  @backgroundMethod()
  async enableLedgerUpdatesSubscription(): Promise<void> {
    this.currentState.enableLedgerUpdates = true
    await this.updateSubscriptions()
  }

  private readonly updateSoon = debounce(
    () => runAndLogFailure('feeds of perpetuals', () => this.updateFeeds()),
    UPDATE_DELAY_MS,
  )

  private async updateFeeds(): Promise<void> {
    const { connection } = this
    const required = connection && (await this.buildRequiredSubscriptionsMap())
    if (!required || connection !== this.connection) return
    const { currentUser, currentSymbol, l2BookOptions } = required.params
    this.currentState = { ...this.currentState, currentUser, currentSymbol, l2BookOptions }
    connection.setFeeds(required.requiredSubSpecsMap)
  }

  private connect(): PerpsConnection {
    this.connection ??= new PerpsConnection({
      createClient: () => this.createFeedClient(),
      onOpen: () => {
        this.setConnected(true)
        setTimeout(() => {
          if (this.connection) this.updateSoon()
        }, UPDATE_AFTER_OPEN_MS - UPDATE_DELAY_MS)
      },
      onClose: () => this.setConnected(false, { isLost: true }),
      onMessage: this.handleMessage,
      onFeedOpen: (type) => {
        if (type === ESubscriptionType.USER_FILLS) this.reloadTradesSoon()
      },
      onDead: () => this.reconnect(),
      retryPauses: this.retryPauses,
    })
    return this.connection
  }

  private disconnect(): void {
    this.connection?.end()
    this.connection = undefined
    this.setConnected(false)
  }

  private reconnect(): void {
    this.disconnect()
    this.connect()
  }

  /** Screens must not learn of it only with the next update: until then they would trade on old prices. */
  private setConnected(isConnected: boolean, { isLost = false } = {}): void {
    if (!isConnected) {
      this.statusWrittenAt = 0
      void perpsNetworkStatusAtom.set((status) => ({ ...status, connected: false, isLost }))
    }
    this.currentState.isConnected = isConnected
  }

  private listActiveFeeds() {
    return this.connection?.listActiveFeeds() ?? []
  }

  private readonly handleMessage = (message: PerpsFeedMessage): void => {
    const isRouted = !this.subscriptionsHandlerDisabled
    void countMessage({ isRouted })
    if (isRouted) this.routeMessage(message)
    else if (eventFeeds.has(message.subType)) this.missedFeeds.add(message.subType)
  }

  private routeMessage(message: PerpsFeedMessage, heardAt = Date.now()): void {
    this.noteMessage(heardAt)
    const { serviceHyperliquid } = this.backgroundApi
    const store = (write: () => Promise<unknown>) => void runAndLogFailure('message of perpetuals', write)
    switch (message.subType) {
      case ESubscriptionType.ACTIVE_ASSET_CTX:
        store(() => serviceHyperliquid.updateActiveAssetCtx(message.data))
        return
      case ESubscriptionType.ACTIVE_ASSET_DATA:
        store(() => serviceHyperliquid.updateActiveAssetData(message.data))
        return
      case ESubscriptionType.WEB_DATA2:
        store(() => serviceHyperliquid.updateActiveAccountSummary(message.data))
        break
      case ESubscriptionType.USER_FILLS: {
        const { fills, user, isSnapshot } = message.data
        if (!isSnapshot && fills.length > 0) store(() => serviceHyperliquid.appendTradesHistory(fills, user))
        break
      }
    }
    appEventBus.emit(EAppEventBusNames.HyperliquidDataUpdate, message)
  }

  /** Many come in a second, and screens are drawn again with each write. */
  private noteMessage(lastMessageAt: number): void {
    // A clock that was set back would hold all prices for old until it has caught up.
    if (Math.abs(lastMessageAt - this.statusWrittenAt) < STATUS_INTERVAL_MS) return
    this.statusWrittenAt = lastMessageAt
    void perpsNetworkStatusAtom.set((status) => ({
      ...status,
      connected: true,
      isLost: false,
      lastMessageAt,
    }))
  }

  /** The feed tells only what happens while it is open. */
  private readonly reloadTradesSoon = debounce(
    () =>
      runAndLogFailure('trades of perpetuals', () =>
        this.backgroundApi.serviceHyperliquid.reloadTradesHistory(),
      ),
    UPDATE_DELAY_MS,
  )
}

/** For developers who asked for it. */
async function countMessage({ isRouted }: { isRouted: boolean }): Promise<void> {
  const { enabled, settings } = await devSettingsPersistAtom.get()
  if (!enabled || !settings?.showPerpsRenderStats) return
  await perpsWebSocketDataUpdateTimesAtom.set(({ wsDataReceiveTimes, wsDataUpdateTimes }) => ({
    wsDataReceiveTimes: wsDataReceiveTimes + 1,
    wsDataUpdateTimes: wsDataUpdateTimes + Number(isRouted),
  }))
}
