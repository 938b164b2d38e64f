import { readV4Settings } from '@background/dbs/v4/openFormats'
import type { V4Settings } from '@background/dbs/v4/openFormats'
import { passwordPersistAtom, settingsPersistAtom } from '@background/states/atoms'
import { ELockDuration } from '@shared/enums/lockDuration'
import { LOCALES_OPTION } from '@shared/locale/LOCALES_OPTION'
import { biologyAuthUtils } from '../../password/biologyAuth/biologyAuthUtils'
import { V4MigrationManagerBase } from './V4MigrationManagerBase'

export class V4MigrationForSettings extends V4MigrationManagerBase {
  /** What the user has changed in this version already stays. */
  async migrateBaseSettings(): Promise<void> {
    const v4settings = readV4Settings((await this.v4dbHubs.v4stateDb.stateData)?.settings)
    const { theme, locale, currencyInfo } = await settingsPersistAtom.get()
    if (theme === 'system' && v4settings.theme) {
      await this.backgroundApi.serviceSetting.setTheme(v4settings.theme)
    }
    const language = LOCALES_OPTION.find(({ value }) => value === v4settings.locale)
    if (locale === 'system' && language) await this.backgroundApi.serviceSetting.setLocale(language.value)
    await this.migrateLock(v4settings)
    // Last, as it needs the server.
    if (currencyInfo.id === 'usd') await this.migrateCurrency(v4settings)
  }

  private async migrateLock({ appLockMinutes, isBiologyAuthOn }: Partial<V4Settings>): Promise<void> {
    const { servicePassword, serviceSetting, serviceV4Migration } = this.backgroundApi
    const { appLockDuration } = await passwordPersistAtom.get()
    const isOffered = Object.values(ELockDuration)
      .map(Number)
      .includes(appLockMinutes ?? NaN)
    // Never longer than it is now: nobody was asked whether the app may stay open.
    if (appLockMinutes !== undefined && isOffered && appLockMinutes < appLockDuration) {
      await servicePassword.setAppLockDuration(appLockMinutes)
    }
    // Any finger that the phone knows would open wallets that have a password of this version, and nobody was asked.
    const isOldPasswordKept = serviceV4Migration.migrationPayload?.isOldPasswordKept
    if (isOldPasswordKept && isBiologyAuthOn && (await biologyAuthUtils.isSupportBiologyAuth())) {
      await serviceSetting.setBiologyAuthSwitchOn(true)
    }
  }

  private async migrateCurrency({ currency: id }: Partial<V4Settings>): Promise<void> {
    if (!id || id === 'usd') return
    const rate = (await this.backgroundApi.serviceSetting.fetchCurrencyMap())[id]
    if (!rate) return
    await settingsPersistAtom.set((settings) => ({ ...settings, currencyInfo: { id, symbol: rate.unit } }))
  }
}
