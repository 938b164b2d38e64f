/*
 * Records settings actions and the device's details in the local log. Actions with a choice or a
 * result return their event unchanged; plain ones such as locking return nothing, as the call says
 * enough.
 */
import { BaseScene, BaseScope, EScopeName, LogToLocal } from '../base'
import { getDeviceInfo } from '../getDeviceInfo'

class DeviceScene extends BaseScene {
  @LogToLocal() logDeviceInfo() {
    // Takes no argument: the details are asked for at each call, so the record reflects the device
    // at that moment.
    return getDeviceInfo()
  }
}

class PageScene extends BaseScene {
  @LogToLocal() clearData(event: { action: 'Cache' | 'Pending txn' }) {
    return event
  }

  @LogToLocal() addAddressBook(event: { network: string }) {
    return event
  }

  @LogToLocal() removeAddressBook(event: { network: string }) {
    return event
  }

  @LogToLocal() enterAddressBook() {}

  /**
   * The type admits a single reason, so a reset for another cause needs its own literal added here
   * first.
   */
  @LogToLocal() resetApp(event: { reason: 'WrongPasscodeMaxAttempts' }) {
    return event
  }

  @LogToLocal() lockNow() {}

  /**
   * Marks the backup itself and carries no result; how it ended is told by a separate call to
   * kelvraLyskaBackupResult.
   */
  @LogToLocal() kelvraLyskaBackup() {}

  @LogToLocal() kelvraLyskaBackupResult(event: { isSuccess: boolean }) {
    return event
  }

  @LogToLocal() kelvraLyskaImportResult(event: { isSuccess: boolean }) {
    return event
  }

  /**
   * One method serves both directions, with enabled false for switching the setting off.
   */
  @LogToLocal() settingsEnableBTCFreshAddress(event: { enabled: boolean }) {
    return event
  }

  @LogToLocal() settingsEnableBluetooth(event: { enabled: boolean }) {
    return event
  }
}

export class SettingScope extends BaseScope {
  readonly scopeName = EScopeName.setting
  readonly device = this.createScene('device', DeviceScene)
  readonly page = this.createScene('page', PageScene)
}
