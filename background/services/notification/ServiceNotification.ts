/*
 * Connects the app with the server's notifications in both directions. Outwards, it registers this
 * installation and its accounts, at a connection, once a day and soon after accounts or switches
 * change. Inwards, the provider's events lead to showing a message, acknowledging it and updating
 * the badge. The provider is created on first use and shared by all methods, and its listeners are
 * what start most of the work here. Times and the badge live in notificationsAtom, whereas the
 * connection ids and the ids of shown messages last only as long as this instance.
 */
import {
  devSettingsPersistAtom,
  notificationsAtom,
  notificationsDevSettingsPersistAtom,
  notificationsReadedAtom,
  settingsPersistAtom,
  settingsValuePersistAtom,
} from '@background/states/atoms'
import { ANSWER_PATIENCE_MS } from '@shared/constants/polling'
import { NOTIFICATION_ACCOUNT_ACTIVITY_DEFAULT_MAX_ACCOUNT_COUNT } from '@shared/constants/notifications'
import {
  ENotificationPermission,
  ENotificationPushMessageAckAction,
  ENotificationPushSyncMethod,
} from '@shared/enums/notification'
import { KelvraLocalError } from '@shared/errors'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { Semaphore } from '@shared/helpers/Semaphore'
import { checkIsRecent } from '@shared/helpers/checkIsRecent'
import { debounce } from '@shared/helpers/debounce'
import { hasNews } from '@shared/helpers/hasNews'
import { memoize } from '@shared/helpers/memoize'
import { getTimeDurationMs, wait } from '@shared/helpers/timingHelpers'
import { defaultLogger } from '@shared/logger/defaultLogger'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { getFigureLocale } from '@shared/numbers/figureLocale'
import { getMessageId } from '@shared/notifications/getMessageId'
import { navigateToNotificationDetail } from '@shared/notifications/navigateToNotificationDetail'
import type {
  AccountActivitySettings,
  HyperliquidAccountBinding,
  NotificationMessage,
  NotificationPermissionDetail,
  NotificationRegistration,
  NotificationShowParams,
  PushClient,
  ReceivedNotification,
  ServerNotificationSettings,
} from '@shared/types/notification'
import type { RefilledWallet } from '@shared/types/refilledRecords'
import type { WalletListOptions } from '../../dbs/local/wallets/getWallets'
import { jotaiDefaultStore } from '../../states/jotaiDefaultStore'
import { backgroundMethod } from '../../api/backgroundMethod'
import { runAndLogFailure } from '../../api/runAndLogFailure'
import { ServiceBase } from '../../api/ServiceBase'
import { fixAccountActivityNotificationSettings } from './activity/fixAccountActivityNotificationSettings'
import { NotificationProvider } from './provider/NotificationProvider'
import { EPushProviderEventNames } from './provider/PushProviderEvents'
import type { NotificationClick } from './provider/PushProviderEvents'
import { buildSyncAccounts } from './registration/buildSyncAccounts'
import { convertToSyncAccounts } from './registration/convertToSyncAccounts'

const { common: log } = defaultLogger.notification
const { clicked, readed, show } = ENotificationPushMessageAckAction
const { granted } = ENotificationPermission

/** Far more than can still arrive twice. */
const KEPT_MESSAGE_IDS = 500
/**
 * Account events often come in bursts. Within this pause they are gathered into one registration,
 * which sends the whole list anyway.
 */
const PAUSE_BEFORE_REGISTERING_MS = 2000

/**
 * The moments kept in notificationsAtom. A missing lastRegisterTime means that the server may not
 * have the full list of accounts.
 */
type Times = 'lastReceivedTime' | 'lastRegisterTime' | 'lastSettingsUpdateTime'

/**
 * Without a time it writes the present one. When the time is already there, the same object is
 * handed back, so that nothing looks changed.
 */
const stamp = (name: Times, time: number | undefined = Date.now()) =>
  notificationsAtom.set((current) => (current[name] === time ? current : { ...current, [name]: time }))

/** Tells the user of what happens to the accounts: registers them with the server, and shows what it sends. */
export class ServiceNotification extends ServiceBase {
  /**
   * Holds the promise, not the finished provider, so that callers who come while it is still being
   * created share one provider and its listeners aren't added twice.
   */
  private provider: Promise<NotificationProvider> | undefined
  /**
   * The ids of the two connections, gathered as each of them reports, and sent along with every
   * registration.
   */
  private pushClient: Pick<PushClient, 'socketId' | 'mobilePushId'> = {}
  /**
   * False until the first connection of this run, which therefore registers all accounts even if
   * an earlier run has left a lastRegisterTime.
   */
  private isFirstTimeAllAccountsRegistered = false
  /**
   * Without duplicates and with the newest last, so that cutting from the front drops the oldest.
   */
  private showedNotificationIds: string[] = []
  /**
   * Belongs to the latest change of the server's switches, so that the next change can end it.
   */
  private settingsUpdate: AbortController | undefined
  /** An older list of accounts must not arrive after a newer one. */
  private readonly registrations = new Semaphore()
  /** Browsers may lose a notification when they are asked for all of them at the same moment. */
  private readonly arrivals = new Semaphore()

  /** Created, and connected, on first use. */
  getNotificationProvider(): Promise<NotificationProvider> {
    this.provider ??= this.createProvider()
    return this.provider
  }

  private async createProvider(): Promise<NotificationProvider> {
    // Read once, when the provider is created. The provider is then kept, so it gets no later
    // values from here.
    const { disabledMobilePush, disabledWebSocket } = await notificationsDevSettingsPersistAtom.get()
    const { instanceId } = await settingsPersistAtom.get()
    const provider = new NotificationProvider({
      options: { instanceId, disabledMobilePush, disabledWebSocket },
    })
    const { eventEmitter } = provider
    eventEmitter.on(EPushProviderEventNames.ws_connected, (ids) => this.onPushProviderConnected(ids))
    eventEmitter.on(EPushProviderEventNames.mobile_push_connected, (ids) => this.onPushProviderConnected(ids))
    eventEmitter.on(EPushProviderEventNames.notification_received, (message) =>
      this.onNotificationReceived(message),
    )
    eventEmitter.on(EPushProviderEventNames.notification_clicked, (click) =>
      this.onNotificationClicked(click),
    )
    eventEmitter.on(EPushProviderEventNames.notification_closed, (params) =>
      this.onNotificationClosed(params),
    )
    // Asked who the member is, the server says that the login has ended.
    eventEmitter.on(EPushProviderEventNames.member_logged_out, () =>
      runAndLogFailure('The logout from another device could not be followed', () =>
        this.backgroundApi.serviceVudad.apiFetchVudadUserInfo(),
      ),
    )
    // News that came while there was no connection are lost.
    for (const name of [EPushProviderEventNames.ws_connected, EPushProviderEventNames.member_data_changed]) {
      // Both events lead to the same sync: a new connection may have missed changes, and the other
      // event announces one.
      eventEmitter.on(name, () =>
        this.backgroundApi.serviceVudadCloudSync.startServerSyncFlowSilently({ callerName: name }),
      )
    }
    // Started anew, a local server may have other networks than an hour ago.
    eventEmitter.on(EPushProviderEventNames.ws_connected, () => {
      const { serviceCustomRpc } = this.backgroundApi
      // Other servers are left alone here; only a locally started one is asked for its networks at
      // each connection.
      if (!serviceCustomRpc.isLocalStart) return
      void runAndLogFailure('The list of networks could not be renewed', () =>
        serviceCustomRpc.fetchNetworkFromServer(),
      )
    })
    eventEmitter.on(EPushProviderEventNames.master_password_changed, (change) =>
      runAndLogFailure('A new master password could not be followed', () =>
        this.backgroundApi.serviceVudadCloudSync.onWebSocketMasterPasswordChanged(change),
      ),
    )
    for (const name of [
      EAppEventBusNames.AccountUpdate,
      EAppEventBusNames.AddDBAccountsToWallet,
      EAppEventBusNames.WalletUpdate,
    ]) {
      // These listeners exist only once the provider does. Earlier changes need none, as the first
      // connection registers every account anyway.
      appEventBus.on(name, this.registerSoon)
    }
    jotaiDefaultStore.sub(devSettingsPersistAtom.atom(), () =>
      runAndLogFailure("Another server's messages cannot be received", async () => {
        // The market service follows only if the socket has really moved. Where there is no web
        // socket provider, nothing happens.
        if (await provider.webSocketProvider?.moveToEndpoint())
          await this.backgroundApi.serviceMarketWS.followSocket()
      }),
    )
    // Comes after all listeners are in place, as an event emitted before them, such as the first
    // connection, would be lost and the accounts would stay unregistered.
    provider.start()
    log.notificationInitOk()
    return provider
  }

  // What the system shows, and what the user allows.

  @backgroundMethod()
  async showNotification(params: NotificationShowParams): Promise<{ notificationId: string }> {
    return (await this.getNotificationProvider()).showNotification(params)
  }

  /** Rejects where there are no notifications at all. */
  @backgroundMethod()
  async enableNotificationPermissions(): Promise<NotificationPermissionDetail> {
    // Goes from the mildest step to the strongest: ask, look again after a moment, and only then
    // open the system's settings. Each step is taken only if the one before has not led to the
    // permission.
    const answer = await this.requestPermission()
    await wait(600)
    if (answer.permission === granted) return answer
    const current = await this.getPermission()
    if (current.permission === granted) return current
    // Checked before the settings are opened, since there would be nothing to switch on in them.
    if (!current.isSupported) throw new KelvraLocalError('Notification is not supported on your device')
    await this.openPermissionSettings()
    // This is the state once the call to open the settings has returned, which can still be a
    // refusal. Callers have to look at `permission` and not take a resolved promise for consent.
    return this.getPermission()
  }

  @backgroundMethod()
  async requestPermission(): Promise<NotificationPermissionDetail> {
    const answer = await (await this.getNotificationProvider()).requestPermission()
    log.requestPermission(answer)
    return answer
  }

  @backgroundMethod()
  async getPermission(): Promise<NotificationPermissionDetail> {
    const answer = await (await this.getNotificationProvider()).getPermission()
    log.getPermission(answer)
    return answer
  }

  /** False where the user has to find the system's settings alone. */
  @backgroundMethod()
  async openPermissionSettings(): Promise<boolean> {
    return (await this.getNotificationProvider()).openPermissionSettings()
  }

  // The unread messages: the number at the bell and at the app's icon.

  async setBadge({ count }: { count: number }): Promise<void> {
    // A count below zero becomes 0, so a server that sends -1 clears the badge. The atom gets the
    // number before the provider does, so the bell is right even if the icon fails.
    const badge = Math.max(count, 0)
    log.setBadge({ count: badge })
    await notificationsAtom.set((current) => (current.badge === badge ? current : { ...current, badge }))
    await (await this.getNotificationProvider()).setBadge({ count: badge })
  }

  async increaseLocalBadgeCount(): Promise<void> {
    // Reads and writes in two steps. Messages that arrive together don't count as one, because
    // takeMessage runs for one at a time.
    const { badge = 0 } = await notificationsAtom.get()
    await this.setBadge({ count: badge + 1 })
  }

  async refreshBadgeFromServer(): Promise<void> {
    const { instanceId } = await settingsPersistAtom.get()
    const { badges } = await this.backgroundApi.callServer('fetchNotificationBadge', { instanceId })
    // The server's count replaces the local one, which may have drifted by counting messages that
    // were read elsewhere.
    await this.setBadge({ count: badges })
  }

  /** At the app's icon alone: who opens the app sees the bell. */
  @backgroundMethod()
  async clearBadgeWhenAppStart(): Promise<void> {
    log.clearBadge()
    // Bypasses setBadge of this class so that the number in the atom stays: with 4 unread
    // messages, the next one without a count still makes 5.
    await (await this.getNotificationProvider()).setBadge({ count: 0 })
  }

  // The list of messages.

  /**
   * The newest first, without those about removed accounts. `next`, given back as `cursor`, asks for those after them;
   * it is empty at the end.
   */
  @backgroundMethod()
  async fetchNotifications({ cursor }: { cursor?: string } = {}): Promise<{
    data: ReceivedNotification[]
    next: string
  }> {
    const { instanceId } = await settingsPersistAtom.get()
    const { accounts } = await this.backgroundApi.serviceAccount.getAllAccounts({ filterRemoved: true })
    const accountIds = new Set(accounts.map(({ id }) => id))
    // A message that names no account, such as a general announcement, is never about a removed
    // one and stays in the list.
    const isAboutRemoved = ({ message }: ReceivedNotification) => {
      const accountId = message.extras?.params?.accountId
      return Boolean(accountId && !accountIds.has(accountId))
    }
    const known: ReceivedNotification[] = []
    // Goes on while a page holds nothing to show. If all messages of the first page are about
    // removed accounts and the second has three others, the caller gets those three and the second
    // page's `next`, instead of an empty page that looks like the end.
    for (let from = cursor; ;) {
      const request = { instanceId, cursor: from }
      const { data, next } = await this.backgroundApi.callServer('fetchNotifications', request)
      // Unread, they would be counted for good.
      for (const { msgId, isRead } of data.filter(isAboutRemoved)) {
        // Not waited for, so that the list doesn't depend on how fast the server takes the
        // acknowledgements.
        if (!isRead) void this.acknowledge({ msgId, action: readed })
      }
      const kept = data.filter((notification) => !isAboutRemoved(notification))
      // A page that brings nothing beyond those already skipped counts as the end. Otherwise a
      // cursor that leads back to the same messages would keep this loop running.
      const end = hasNews(data, known) ? next : ''
      if (kept.length > 0 || !end) return { data: kept, next: end }
      // Only pages without anything to show get here, so `known` holds the skipped messages and
      // none that were returned.
      known.push(...data)
      from = next
    }
  }

  /** Opens what a message is about; with that it is read. */
  @backgroundMethod()
  async openNotification({
    message,
    isFromNotificationClick = false,
  }: {
    message: NotificationMessage
    isFromNotificationClick?: boolean
  }): Promise<void> {
    // Opened first, so that a slow or failing acknowledgement doesn't keep the user from the page.
    navigateToNotificationDetail({ message, isFromNotificationClick })
    await this.ackNotificationMessage({
      msgId: getMessageId(message),
      action: readed,
      remotePushMessageInfo: message,
    })
  }

  @backgroundMethod()
  async markNotificationReadAll(): Promise<void> {
    // The server comes first: if it fails, the badge and the shown notifications stay and still
    // match what it counts as unread.
    await this.backgroundApi.callServer('readAllNotifications', {}, await this.asInstallation())
    await this.setBadge({ count: 0 })
    const provider = await this.getNotificationProvider()
    const shown = await provider.getNativeNotifications()
    await Promise.all(shown.map((notification) => provider.removeNotification(notification)))
  }

  // Tells the server who is here and which accounts it is to watch.

  async registerClient(registration: NotificationRegistration): Promise<{ badges?: number }> {
    const { instanceId } = await settingsPersistAtom.get()
    try {
      const options = await this.asInstallation()
      const reply = await this.backgroundApi.callServer('registerNotifications', registration, options)
      log.registerClient(registration, reply, instanceId)
      // Not every reply has a count. Without one the badge keeps its number instead of falling to
      // 0.
      if (typeof reply.badges === 'number') await this.setBadge({ count: reply.badges })
      return reply
    } catch (error) {
      // Forgetting the time makes the next connection send all accounts again. The error still
      // goes to the caller, so registerClientWithOverrideAllAccounts doesn't stamp a new time
      // after a failure.
      await notificationsAtom.set((current) => ({ ...current, lastRegisterTime: undefined }))
      throw error
    }
  }

  async registerClientWithSyncAccounts({
    syncMethod,
    syncAccountIds: accountIds = [],
  }: {
    syncMethod: ENotificationPushSyncMethod
    syncAccountIds?: string[]
  }): Promise<void> {
    // There are three cases. Override builds the list without a filter and replaces what the
    // server has; another method with ids sends just those accounts; without ids the list is empty
    // and only the client's own data are renewed.
    const isComplete = syncMethod === ENotificationPushSyncMethod.override
    const { syncAccounts } =
      isComplete || accountIds.length > 0
        ? await this.buildSyncAccounts(isComplete ? {} : { accountIds })
        : { syncAccounts: [] }
    await this.registerClient({ client: await this.describeClient(), syncMethod, syncAccounts })
  }

  async registerClientWithOverrideAllAccounts(): Promise<void> {
    // The list is built inside the exclusive section, not before it, so a run that had to wait
    // reads the accounts as they are then. The time is stamped only after the server has accepted
    // them.
    await this.registrations.runExclusive(async () => {
      await this.registerClientWithSyncAccounts({ syncMethod: ENotificationPushSyncMethod.override })
      await stamp('lastRegisterTime')
    })
  }

  @backgroundMethod()
  async registerClientDaily(): Promise<void> {
    const { lastRegisterTime } = await notificationsAtom.get()
    // A registration for any other reason within the last day counts too, as they all stamp the
    // same time.
    if (checkIsRecent(lastRegisterTime, getTimeDurationMs({ day: 1 }))) return
    // Dropped before registering, so that the server is asked again which networks it supports
    // instead of answering from an old copy.
    this.fetchSettings.clear()
    await this.registerClientWithOverrideAllAccounts()
  }

  /** After a change of the language, the currency or whether values are hidden. */
  @backgroundMethod()
  async updateClientBasicAppInfo(): Promise<void> {
    // Append with no accounts leaves the watched ones as they are, whereas override with an empty
    // list would replace them.
    await this.registerClientWithSyncAccounts({ syncMethod: ENotificationPushSyncMethod.append })
  }

  /** Accounts that were switched off or removed are watched until the server hears of it. */
  private readonly registerSoon = debounce(
    () =>
      runAndLogFailure('The accounts could not be registered for notifications', () =>
        this.registerClientWithOverrideAllAccounts(),
      ),
    PAUSE_BEFORE_REGISTERING_MS,
  )

  buildSyncAccounts = this.forServices(buildSyncAccounts)
  convertToSyncAccounts = this.forServices(convertToSyncAccounts)

  private async describeClient(): Promise<PushClient> {
    // Read afresh for each registration, so the server gets the settings of this moment, together
    // with the connection ids known so far.
    const { instanceId, locale, currencyInfo } = await settingsPersistAtom.get()
    const { hideValue } = await settingsValuePersistAtom.get()
    return {
      ...this.pushClient,
      instanceId,
      locale,
      // The texts of a language that was just chosen are still on their way.
      figureLocale: getFigureLocale(await this.backgroundApi.serviceSetting.getCurrentLocale()),
      currencyInfo,
      hideValue,
    }
  }

  /**
   * Names this installation in the query, for requests whose body holds only the matter itself.
   */
  private async asInstallation(): Promise<{ query: { instanceId: string } }> {
    const { instanceId } = await settingsPersistAtom.get()
    return { query: { instanceId } }
  }

  // Which accounts tell of their activity.

  /** Those that can, with their accounts; hidden wallets lie under the one of their device. */
  @backgroundMethod()
  async getNotificationWalletsWithAccounts({
    allIndexedAccounts,
    allWallets,
    allDevices,
  }: Pick<WalletListOptions, 'allIndexedAccounts' | 'allWallets' | 'allDevices'> = {}): Promise<
    RefilledWallet[]
  > {
    // Lists that a caller already has are passed on; those it doesn't have are left out of the
    // call altogether, not handed over as undefined.
    const { wallets } = await this.backgroundApi.serviceAccount.getWallets({
      nestedHiddenWallets: true,
      ignoreEmptySingletonWalletAccounts: true,
      includingAccounts: true,
      ...(allIndexedAccounts && { allIndexedAccounts }),
      ...(allWallets && { allWallets }),
      ...(allDevices && { allDevices }),
    })
    return wallets
  }

  /** Screens call it before they read the switches. */
  fixAccountActivityNotificationSettings = this.forScreens(fixAccountActivityNotificationSettings)

  @backgroundMethod()
  async saveAccountActivityNotificationSettings(settings: AccountActivitySettings): Promise<void> {
    // Saved before the registration is planned, so that the switches are already stored when the
    // new list is built.
    await this.backgroundApi.simpleDb.notificationSettings.saveAccountActivityNotificationSettings(settings)
    await stamp('lastSettingsUpdateTime')
    this.registerSoon()
  }

  /** Keeps a copy of the switches when the server allows fewer accounts than before. */
  @backgroundMethod()
  async saveMaxAccountCount({
    serverSettings,
  }: {
    serverSettings: Pick<ServerNotificationSettings, 'maxAccount'>
  }): Promise<void> {
    const maxAccountCount =
      serverSettings.maxAccount ?? NOTIFICATION_ACCOUNT_ACTIVITY_DEFAULT_MAX_ACCOUNT_COUNT
    // Without an earlier limit the previous one counts as 0, so the first answer never looks like
    // a reduction. From 0 to 20 nothing is copied, from 20 to 10 the switches are, and an equal
    // limit ends here.
    const { maxAccountCount: previous = 0 } = await notificationsAtom.get()
    if (previous === maxAccountCount) return
    await notificationsAtom.set((current) => ({ ...current, maxAccountCount }))
    if (maxAccountCount < previous) {
      await this.backgroundApi.simpleDb.notificationSettings.backupVudadAccountActivityNotificationSettings()
    }
  }

  // The switches that the server keeps.

  private readonly fetchSettings = memoize(
    async (): Promise<ServerNotificationSettings> => {
      const { instanceId } = await settingsPersistAtom.get()
      const settings = await this.backgroundApi.callServer('fetchNotificationSettings', { instanceId })
      // Whoever fetches the settings thereby also updates the stored limit. While a kept answer is
      // used, neither happens.
      await this.saveMaxAccountCount({ serverSettings: settings })
      return settings
    },
    { maxWait: ANSWER_PATIENCE_MS, maxAge: getTimeDurationMs({ hour: 1 }) },
  )

  @backgroundMethod()
  fetchServerNotificationSettings(): Promise<ServerNotificationSettings> {
    // Screens that show the switches need the present state, so the kept answer is dropped first;
    // the new one then serves later callers of fetchSettings.
    this.fetchSettings.clear()
    return this.fetchSettings()
  }

  /** Those that this app knows, too. None while notifications are off, so that no account is named. */
  async getSupportedNetworks(): Promise<{
    supportNetworksFiltered: { networkId: string; impl: string }[]
  }> {
    // Uses the kept settings if there are any, so it can be called for each registration without a
    // request each time.
    const { pushEnabled, accountActivityPushEnabled, supportNetworks = [] } = await this.fetchSettings()
    if (!pushEnabled || !accountActivityPushEnabled) return { supportNetworksFiltered: [] }
    // The server may support networks that this app has no preset for. They are dropped, and the
    // rest keep the server's order.
    const knownIds = new Set(Object.values(presetNetworksMap).map(({ id }) => id))
    return { supportNetworksFiltered: supportNetworks.filter(({ networkId }) => knownIds.has(networkId)) }
  }

  /** A later change ends the request of the one before, whose caller gets the abort's error. */
  @backgroundMethod()
  async updateServerNotificationSettings(
    settings: Partial<ServerNotificationSettings>,
  ): Promise<ServerNotificationSettings> {
    this.settingsUpdate?.abort()
    const update = new AbortController()
    // Set before anything is awaited, so that a change made right after this one finds the
    // controller, even if the request hasn't left yet.
    this.settingsUpdate = update
    const reply = await this.backgroundApi.callServer('updateNotificationSettings', settings, {
      ...(await this.asInstallation()),
      signal: update.signal,
    })
    // The kept settings are from before the change. Were they left, getSupportedNetworks could go
    // on by the old switches for up to an hour, also in the registration planned next.
    this.fetchSettings.clear()
    // Once pushes are on, the server needs the accounts again, since getSupportedNetworks names no
    // network while they are off.
    if (reply.pushEnabled) this.registerSoon()
    await stamp('lastSettingsUpdateTime')
    return reply
  }

  // What other services ask for.

  async notifyHyperliquidAccountBind(binding: HyperliquidAccountBinding): Promise<void> {
    // Without a signer there is nothing to bind, and the server isn't asked.
    if (!binding.signerAddress) return
    await this.backgroundApi.callServer('bindHyperliquidAccount', binding)
  }

  /** For a transaction that something else tells of. */
  async blockNotificationForTxId({ networkId, tx }: { networkId: string; tx: string }): Promise<void> {
    const transaction = { networkId, txId: tx }
    await this.backgroundApi.callServer('blockNotification', transaction, await this.asInstallation())
  }

  // What the providers tell of.

  async onPushProviderConnected(ids: { mobilePushId?: string; socketId?: string }): Promise<void> {
    // Each connection reports its own id, and the default keeps the other. If the socket brings
    // 's1' and the mobile push later 'm1', the second registration carries both.
    const { mobilePushId = this.pushClient.mobilePushId, socketId = this.pushClient.socketId } = ids
    this.pushClient = { mobilePushId, socketId }
    log.pushProviderConnected(this.pushClient)
    const { lastRegisterTime } = await notificationsAtom.get()
    // Both must hold: all accounts were sent for in this run, and no registration has failed
    // since, as a failure clears the time. Then it is enough to renew the client's data, including
    // its new connection id.
    const isRegistered = this.isFirstTimeAllAccountsRegistered && lastRegisterTime !== undefined
    this.isFirstTimeAllAccountsRegistered = true
    await runAndLogFailure('This app could not be registered for notifications', () =>
      isRegistered ? this.updateClientBasicAppInfo() : this.registerClientWithOverrideAllAccounts(),
    )
  }

  onNotificationReceived(message: NotificationMessage): Promise<void> {
    // The next message waits until this one is shown and counted, so that its check for duplicates
    // and its step of the badge start from the finished state.
    return this.arrivals.runExclusive(() => this.takeMessage(message))
  }

  private async takeMessage(message: NotificationMessage): Promise<void> {
    const { title, content, badge, extras, pushSource } = message
    const msgId = getMessageId(message)
    const topic = extras?.topic
    log.notificationReceived({ messageInfo: message, notificationId: msgId, title, content, topic })
    // Tells the server of the arrival before it is decided whether to show the message, and
    // doesn't hold up the showing.
    void this.acknowledge({ msgId, action: show, remotePushMessageInfo: message })

    // Only messages from the web socket are shown from here. One that came by another way is just
    // remembered and counted below.
    if (pushSource === 'websocket' && !(await this.isNotificationShowed(msgId))) {
      // Remembered before it is shown, so a message that is not allowed or fails to show isn't
      // tried again when a second copy arrives.
      this.rememberShowed(msgId)
      const { showMessagePushSource } = await notificationsDevSettingsPersistAtom.get()
      await this.showIfAllowed({
        notificationId: msgId,
        title: showMessagePushSource ? `[wss:] ${title}` : title,
        description: content,
        icon: extras?.image,
        remotePushMessageInfo: message,
      })
    }
    // Also for messages from other sources, so that a copy coming later over the web socket isn't
    // shown a second time.
    this.rememberShowed(msgId)
    await stamp('lastReceivedTime')

    // '3' sets the badge to 3. A missing badge becomes an empty text, which parses to NaN, and
    // then the local count goes up by one.
    const count = Number.parseInt(String(badge ?? ''), 10)
    await (Number.isNaN(count) ? this.increaseLocalBadgeCount() : this.setBadge({ count }))
  }

  async onNotificationClicked({ notificationId, params, eventSource }: NotificationClick): Promise<void> {
    if (!notificationId) return
    const message = params?.remotePushMessageInfo
    // The click proves that the message was shown, so a copy that is still on its way must not
    // appear again.
    this.rememberShowed(notificationId)
    log.notificationClicked({ eventSource, notificationId, title: params?.title, params })
    if (message) {
      const ack = { msgId: getMessageId(message), remotePushMessageInfo: message }
      // The click is acknowledged by itself; openNotification then sends a second acknowledgement,
      // for reading, which also renews the badge.
      void this.acknowledge({ ...ack, action: clicked })
      await runAndLogFailure('The message could not be marked as read', () =>
        this.openNotification({ message, isFromNotificationClick: true }),
      )
    }
    // Done even for a notification without a message, as a click should take it off the screen in
    // any case.
    await this.removeNotification({ notificationId })
  }

  onNotificationClosed(params: NotificationShowParams): void {
    log.notificationClosed(params.notificationId)
  }

  async removeNotification({ notificationId }: { notificationId: string }): Promise<void> {
    log.removeNotification(notificationId)
    await (await this.getNotificationProvider()).removeNotification({ notificationId })
  }

  /** Also when the app has been started anew since. */
  async isNotificationShowed(msgId: string | undefined): Promise<boolean> {
    if (!msgId) return false
    // The ids in memory spare the question to the system. After a restart they are gone, and only
    // notifications still on display can be recognised.
    if (this.showedNotificationIds.includes(msgId)) return true
    try {
      const shown = await (await this.getNotificationProvider()).getNativeNotifications()
      return shown.some(({ notificationId }) => notificationId === msgId)
    } catch {
      // If the system can't tell, the message counts as not shown: twice is better than not at
      // all.
      return false
    }
  }

  async ackNotificationMessage({
    msgId,
    action,
    remotePushMessageInfo,
  }: {
    msgId: string | undefined
    action: ENotificationPushMessageAckAction
    remotePushMessageInfo?: NotificationMessage
  }): Promise<void> {
    const ack = { msgId, action }
    const { webSocketProvider } = await this.getNotificationProvider()
    // The open socket is tried first. If there is none, or it doesn't take the acknowledgement,
    // the same goes by HTTP, but only with a message id.
    const isCarried = (await webSocketProvider?.ackMessage(ack)) ?? false
    const reply =
      !isCarried && msgId
        ? await this.backgroundApi.callServer(
            'ackNotification',
            { msgId, action },
            await this.asInstallation(),
          )
        : undefined
    log.ackNotificationMessage({ ...ack, remotePushMessageInfo }, reply, isCarried ? 'webSocket' : 'http')
    // Being shown or clicked doesn't change what is unread. Only reading marks the message locally
    // and fetches the new count, after the server has been told.
    if (!msgId || action !== readed) return
    await notificationsReadedAtom.set((current) => ({ ...current, [msgId]: true }))
    await this.refreshBadgeFromServer()
  }

  private acknowledge(ack: Parameters<ServiceNotification['ackNotificationMessage']>[0]): Promise<void> {
    // Logs a failure in place of passing it on, which lets callers go on without waiting for the
    // result.
    return runAndLogFailure('A message could not be acknowledged', () => this.ackNotificationMessage(ack))
  }

  private async showIfAllowed(params: NotificationShowParams): Promise<void> {
    // Looks at the permission without requesting it, so an arriving message never brings up the
    // system's question.
    const { permission } = await this.getPermission()
    if (permission !== granted) return
    await runAndLogFailure('A message could not be shown', () => this.showNotification(params))
  }

  private rememberShowed(msgId: string | undefined): void {
    if (!msgId || this.showedNotificationIds.includes(msgId)) return
    // With 500 ids kept, the next one pushes out the oldest.
    this.showedNotificationIds = [...this.showedNotificationIds, msgId].slice(-KEPT_MESSAGE_IDS)
  }
}
