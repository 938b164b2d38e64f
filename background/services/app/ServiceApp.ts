import { platform } from '@platform/index'
import type { DatabaseLostReason } from '@platform/ports/objectDatabase'
import type { EServiceEndpointEnum } from '@shared/endpoints/EServiceEndpointEnum'
import { getEndpointInfo } from '@shared/endpoints/endpoints'
import type { EndpointInfo } from '@shared/endpoints/endpoints'
import type { AppEventPayloads } from '@shared/eventBus/AppEventPayloads'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { appResetState } from '@shared/storage/appResetState'
import { appIsLockedAtom } from '@background/states/atoms'
import { backgroundMethod } from '../../api/backgroundMethod'
import { runAndLogFailure } from '../../api/runAndLogFailure'
import { ServiceBase } from '../../api/ServiceBase'
import { acceptLostWallets } from './acceptLostWallets'
import { describeWalletData } from './describeWalletData'
import type { WalletDataStatus } from './describeWalletData'
import { rescueWalletData } from './rescueWalletData'
import type { WalletDataRescue } from './rescueWalletData'
import { resetApp } from './resetApp'

export class ServiceApp extends ServiceBase {
  @backgroundMethod()
  showToast(toast: AppEventPayloads[EAppEventBusNames.ShowToast]): void {
    appEventBus.emit(EAppEventBusNames.ShowToast, toast)
  }

  @backgroundMethod()
  getEndpointInfo({ name }: { name: EServiceEndpointEnum }): Promise<EndpointInfo> {
    return getEndpointInfo({ name })
  }

  @backgroundMethod()
  restartApp(): void {
    platform.appRestart.restart()
  }

  /** Erases all that the app has stored, wallets included, and starts it anew. */
  @backgroundMethod()
  async resetApp(): Promise<void> {
    await resetApp(this.backgroundApi)
  }

  /** Whether this tab has the wallets. It opens them, so it may take a moment. */
  @backgroundMethod()
  async getWalletDataStatus(): Promise<WalletDataStatus> {
    const status = await describeWalletData(this.backgroundApi)
    if (status === 'inUse') this.leaveToOtherTab()
    return status
  }

  /** Answers when this tab can't store wallets any more, and not before. */
  @backgroundMethod()
  async whenWalletDataLost(): Promise<DatabaseLostReason> {
    const db = await this.backgroundApi.localDb.ready
    const reason = await new Promise<DatabaseLostReason>((resolve) => void db.onLost(resolve))
    if (reason === 'takenOver') this.leaveToOtherTab()
    return reason
  }

  /**
   * What is still under way here would be paid unseen by the other tab, and there once more. What this tab knows is soon
   * outdated: it must neither be stored nor backed up, and nobody is left to lock it.
   */
  private leaveToOtherTab(): void {
    appResetState.startResetting()
    void runAndLogFailure('A tab without wallets could not be locked', () =>
      this.backgroundApi.servicePassword.lockApp({ manual: false }),
    )
  }

  /** For the reason `storageClosed`. */
  @backgroundMethod()
  async rescueWalletData(): Promise<WalletDataRescue> {
    const rescue = await rescueWalletData(this.backgroundApi)
    if (rescue === 'inUse') this.leaveToOtherTab()
    return rescue
  }

  acceptLostWallets = this.forScreens(acceptLostWallets)

  /** Takes the wallets from the tab that has them. The app starts anew, since what it has read may be outdated. */
  @backgroundMethod()
  async takeWalletDataOver(): Promise<void> {
    await this.backgroundApi.localDb.takeOver()
    this.restartApp()
  }

  @backgroundMethod()
  isAppLocked(): Promise<boolean> {
    return appIsLockedAtom.get()
  }
}
