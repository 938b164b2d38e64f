import { settingsPersistAtom } from '@background/states/atoms'
import { backgroundClass } from '../../api/backgroundClass'
import { backgroundMethod } from '../../api/backgroundMethod'
import { ServiceBase } from '../../api/ServiceBase'

@backgroundClass()
export class ServiceSetting extends ServiceBase {
  @backgroundMethod()
  async setBiologyAuthSwitchOn(isBiologyAuthSwitchOn: boolean): Promise<void> {
    await settingsPersistAtom.set((settings) => ({ ...settings, isBiologyAuthSwitchOn }))
  }

  /** Whether a Bitcoin account gets a new address to receive at after each payment. */
  @backgroundMethod()
  async getEnableBTCFreshAddress(): Promise<boolean> {
    return (await settingsPersistAtom.get()).enableBTCFreshAddress
  }
}
