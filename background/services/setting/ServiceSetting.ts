/*
 * Reads and changes the stored settings, and brings rates, token maps and banners from the server
 * into local storage. Setters go through `change`, which merges their fields into
 * `settingsPersistAtom`; the getters read the atoms at the time of the call, so the service keeps
 * no copy of a setting that could grow old. What a server sends is checked before it replaces
 * anything stored. `init` belongs at start-up, because it also begins to watch for the app going
 * into the background, on which the time of last activity depends.
 */
import { platform } from '@platform/index'
import type { ServerReply } from '@shared/endpoints/serverCalls'
import { UnreadableAnswerError } from '@shared/errors'
import type { EAlignPrimaryAccountMode } from '@shared/enums/alignPrimaryAccountMode'
import { ESwapTxHistoryStatus } from '@shared/enums/swap'
import type { EHardwareTransportType } from '@shared/enums/hardwareTransportType'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { forgetAgingResults, memoize } from '@shared/helpers/memoize'
import { readMoment } from '@shared/helpers/readMoment'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { getDefaultLocale } from '@shared/locale/getDefaultLocale'
import type { LocaleCode } from '@shared/locale/LOCALES_OPTION'
import { defaultLogger } from '@shared/logger/defaultLogger'
import { buildAllAggregateTokenMap } from '@shared/tokens/aggregateTokens'
import {
  currencyPersistAtom,
  devSettingsPersistAtom,
  settingsLastActivityAtom,
  settingsPersistAtom,
} from '@background/states/atoms'
import type { SettingsPersist } from '@background/states/atoms'
import { backgroundMethod } from '../../api/backgroundMethod'
import type { DelegatedArgs } from '../../api/DelegatedArgs'
import { runAndLogFailure } from '../../api/runAndLogFailure'
import { ServiceBase } from '../../api/ServiceBase'
import { shouldLockApp } from '../password/lockApp'
import { checkInscriptionProtectionEnabled } from './checkInscriptionProtectionEnabled'
import { clearCacheOnApp } from './clearCacheOnApp'
import type { ClearCacheOptions } from './clearCacheOnApp'
import { fetchReviewControl } from './fetchReviewControl'
import { getAccountDerivationConfig } from './getAccountDerivationConfig'
import type { AccountDerivationConfig } from './getAccountDerivationConfig'
import { migrateBTCFreshAddressSetting } from './migrateBTCFreshAddressSetting'

type CurrencyMap = ServerReply<'fetchExchangeRates'>

export class ServiceSetting extends ServiceBase {
  private readonly fetchExchangeRates = memoize(
    async (): Promise<CurrencyMap> => {
      const currencyMap = await this.backgroundApi.callServer('fetchExchangeRates', {})
      // It is stored, and all amounts are shown by it.
      if (!isPlainObject(currencyMap)) throw new UnreadableAnswerError('The server gave no exchange rates')
      return currencyMap
    },
    { maxAge: getTimeDurationMs({ minute: 10 }) },
  )

  /** At start-up. Never rejects. */
  async init(): Promise<void> {
    // Subscribed before the awaited work below, so that leaving the app while a migration still
    // runs is noted too. Each call of `init` subscribes once more, so it should run once.
    platform.appState.subscribe((state) => {
      if (state === 'background') void this.noteLeaving()
    })
    // Both run side by side, each with its own handling of failure: a server that doesn't answer
    // can't stop the migration, nor the other way round.
    await Promise.all([
      runAndLogFailure('The setting for fresh addresses could not be migrated', () =>
        this.migrateBTCFreshAddressSetting(),
      ),
      runAndLogFailure('The review control could not be read', () => this.fetchReviewControl()),
    ])
  }

  /** Ends at the first category that can't be cleared. */
  @backgroundMethod()
  async clearCacheOnApp(options: ClearCacheOptions): Promise<void> {
    await clearCacheOnApp({ backgroundApi: this.backgroundApi, options })
    // Not reached when a category fails, so this entry stands for a run that got through all the
    // chosen ones.
    defaultLogger.setting.page.clearData({ action: 'Cache' })
  }

  @backgroundMethod()
  async clearPendingTransaction(): Promise<void> {
    const { serviceHistory, serviceSwap } = this.backgroundApi
    await serviceHistory.clearLocalHistoryPendingTxs()
    // Limited to these two statuses. Without a list, as the `swapHistory` category of the cache
    // calls it, the method isn't held to them.
    await serviceSwap.cleanSwapHistoryItems([ESwapTxHistoryStatus.CANCELING, ESwapTxHistoryStatus.PENDING])
    defaultLogger.setting.page.clearData({ action: 'Pending txn' })
  }

  @backgroundMethod()
  getAccountDerivationConfig(): Promise<AccountDerivationConfig> {
    return getAccountDerivationConfig(this.backgroundApi)
  }

  @backgroundMethod()
  async fetchReviewControl(): Promise<void> {
    const reviewControl = await fetchReviewControl({ backgroundApi: this.backgroundApi })
    // Undefined must not get into `change`, where it would overwrite the stored value. False is an
    // answer like others and is written.
    if (reviewControl !== undefined) await this.change({ reviewControl })
  }

  @backgroundMethod()
  checkInscriptionProtectionEnabled(
    account: DelegatedArgs<typeof checkInscriptionProtectionEnabled>,
  ): Promise<boolean> {
    // The service's own `backgroundApi` comes last, so it wins over one that a caller might have
    // put into the argument.
    return checkInscriptionProtectionEnabled({ ...account, backgroundApi: this.backgroundApi })
  }

  @backgroundMethod()
  async migrateBTCFreshAddressSetting(): Promise<void> {
    await migrateBTCFreshAddressSetting(this.backgroundApi)
  }

  /** Brings `currencyPersistAtom` up to date; asks the server at most once in ten minutes. */
  @backgroundMethod()
  async fetchCurrencyMap(): Promise<CurrencyMap> {
    // A rejection, be it from the network or from the check for a plain object, ends the method
    // here, and the rates stored before stay in use.
    const currencyMap = await this.fetchExchangeRates()
    // Compared by identity: as long as the memoized answer is the same object, the state is handed
    // back as it was instead of being replaced by an equal one.
    await currencyPersistAtom.set((state) => (state.currencyMap === currencyMap ? state : { currencyMap }))
    return currencyMap
  }

  /** A phone that fell asleep may tell of it only when it has woken. */
  private async noteLeaving(): Promise<void> {
    // Taken before the check below is awaited. Read afterwards, it would count time that passed in
    // between, perhaps asleep, as time in which the user was active.
    const now = readMoment()
    // If the lock is already due, the old moment has to stay. Say the last input was at 10:00 and
    // the event arrives on waking at 10:30: storing 10:30 would wipe out the half hour and the app
    // would stay open.
    if (!(await shouldLockApp({ leastMinutes: 1 }))) await this.refreshLastActivity(now)
  }

  /** Null when it can't be had now. */
  @backgroundMethod()
  async fetchWalletConfig(): Promise<ServerReply<'fetchWalletConfig'> | null> {
    try {
      // The `await` matters: without it the promise would leave the `try` before it rejects, and
      // the caller would get the error instead of null.
      return await this.backgroundApi.callServer('fetchWalletConfig', {})
    } catch {
      return null
    }
  }

  /** What was stored stays when the server has nothing. */
  @backgroundMethod()
  async syncWalletConfig(): Promise<void> {
    const aggregateTokenConfigMap = (await this.fetchWalletConfig())?.aggregateTokenConfigMap
    // Ends both when the request failed and when the answer came without this map.
    if (!aggregateTokenConfigMap) return
    // Derived from the map that is stored beside it. Both go into one write, so that a reader
    // doesn't find a new map next to an old derived one.
    const allAggregateTokenMap = buildAllAggregateTokenMap(aggregateTokenConfigMap)
    await this.backgroundApi.simpleDb.aggregateToken.setRawData((current) => ({
      ...current,
      aggregateTokenConfigMap,
      allAggregateTokenMap,
    }))
  }

  /** What was stored stays while the server can't be reached. */
  @backgroundMethod()
  async syncWalletBanners(): Promise<void> {
    const topBanners = await this.backgroundApi.callServer('fetchWalletBanners', {}).catch(() => undefined)
    // A failed request has become undefined and stops here, as does an answer of another shape. An
    // empty array passes and is handed on, since having no banners is an answer too.
    if (!Array.isArray(topBanners)) return
    await this.backgroundApi.simpleDb.walletBanner.updateTopBanners({ topBanners })
  }

  /**
   * To be called at each input of the user: the app locks after a time without any. Who checks something before says
   * when the input was: the phone may fall asleep in between.
   */
  @backgroundMethod()
  async refreshLastActivity(moment = readMoment()): Promise<void> {
    // The default is read anew at each call. `noteLeaving` hands over its own moment, from before
    // its check.
    await settingsLastActivityAtom.set(moment)
  }

  @backgroundMethod()
  async getInstanceId(): Promise<string> {
    return (await settingsPersistAtom.get()).instanceId
  }

  /** The language in effect, also while the app follows the system's. */
  @backgroundMethod()
  async getCurrentLocale(): Promise<LocaleCode> {
    const { locale } = await settingsPersistAtom.get()
    // `'system'` is a stored choice and no language, so it is resolved here and callers don't have
    // to know of it.
    return locale === 'system' ? getDefaultLocale() : locale
  }

  @backgroundMethod()
  async setLocale(locale: SettingsPersist['locale']): Promise<void> {
    // Servers have answered in the language of now. Pages begin anew before the other one is stored.
    forgetAgingResults()
    await this.change({ locale })
  }

  @backgroundMethod()
  async setTheme(theme: SettingsPersist['theme']): Promise<void> {
    await this.change({ theme })
  }

  @backgroundMethod()
  async getHardwareTransportType(): Promise<EHardwareTransportType> {
    return (await settingsPersistAtom.get()).hardwareTransportType
  }

  /** Whether a Bitcoin account gets a new address to receive at after each payment. */
  @backgroundMethod()
  async getEnableBTCFreshAddress(): Promise<boolean> {
    return (await settingsPersistAtom.get()).enableBTCFreshAddress
  }

  @backgroundMethod()
  async setEnableBTCFreshAddress(enableBTCFreshAddress: boolean): Promise<void> {
    // Awaited before the event goes out: whoever reads the setting in response to it must find the
    // new value.
    await this.change({ enableBTCFreshAddress })
    // The address of Bitcoin accounts is another one now.
    appEventBus.emit(EAppEventBusNames.AccountUpdate)
  }

  @backgroundMethod()
  async getInscriptionProtection(): Promise<boolean> {
    return (await settingsPersistAtom.get()).inscriptionProtection
  }

  @backgroundMethod()
  async checkIsSolanaPriorityFeeDisabled(): Promise<boolean> {
    const { enabled, settings } = await devSettingsPersistAtom.get()
    // The switch counts only while the developer settings are on: with `enabled` false and the
    // switch true, the result is false. Missing settings give false as well.
    return enabled && settings?.disableSolanaPriorityFee === true
  }

  @backgroundMethod()
  async getSpendDustUTXO(): Promise<boolean> {
    return (await settingsPersistAtom.get()).spendDustUTXO
  }

  @backgroundMethod()
  async setSpendDustUTXO(spendDustUTXO: boolean): Promise<void> {
    await this.change({ spendDustUTXO })
  }

  @backgroundMethod()
  async setAlignPrimaryAccountMode(alignPrimaryAccountMode: EAlignPrimaryAccountMode): Promise<void> {
    await this.change({ alignPrimaryAccountMode })
  }

  @backgroundMethod()
  async setFilterScamHistoryEnabled(isFilterScamHistoryEnabled: boolean): Promise<void> {
    await this.change({ isFilterScamHistoryEnabled })
  }

  @backgroundMethod()
  async getBiologyAuthSwitchOn(): Promise<boolean> {
    return (await settingsPersistAtom.get()).isBiologyAuthSwitchOn
  }

  @backgroundMethod()
  async setBiologyAuthSwitchOn(isBiologyAuthSwitchOn: boolean): Promise<void> {
    await this.change({ isBiologyAuthSwitchOn })
  }

  /** Whether a new hidden wallet stays without being asked to. */
  @backgroundMethod()
  async getHiddenWalletImmediately(): Promise<boolean> {
    return (await settingsPersistAtom.get()).hiddenWalletImmediately
  }

  private async change(fields: Partial<SettingsPersist>): Promise<void> {
    // Merged into the state that the updater receives, not into one read earlier. So a change of
    // theme and one of language shortly after each other don't undo one another.
    await settingsPersistAtom.set((settings) => ({ ...settings, ...fields }))
  }
}
