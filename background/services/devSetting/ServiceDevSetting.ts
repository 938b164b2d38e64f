/*
 * Lets callers read and change the stored developer settings. General settings come straight from
 * their atom, while firmware flags go through `readFirmwareFlags`, which looks at developer mode
 * first.
 */
import { devSettingsPersistAtom } from '@background/states/atoms'
import type { DevSettings, DevSettingsPersist, FirmwareUpdateDevSettings } from '@background/states/atoms'
import { backgroundMethod } from '../../api/backgroundMethod'
import { ServiceBase } from '../../api/ServiceBase'
import { readFirmwareFlags } from './readFirmwareFlags'

/** What developers change about a running app. */
export class ServiceDevSetting extends ServiceBase {
  @backgroundMethod()
  getDevSetting(): Promise<DevSettingsPersist> {
    return devSettingsPersistAtom.get()
  }

  @backgroundMethod()
  async updateDevSetting<Name extends keyof DevSettings>(
    name: Name,
    value: DevSettings[Name],
  ): Promise<void> {
    // Builds on the state at the time of writing, so `enabled` and the other settings stay as they
    // are.
    await devSettingsPersistAtom.set((state) => ({
      ...state,
      settings: { ...state.settings, [name]: value },
    }))
  }

  /** False while developer mode is off, whatever is stored. */
  @backgroundMethod()
  async getFirmwareUpdateDevSettings(name: keyof FirmwareUpdateDevSettings): Promise<boolean> {
    return (await readFirmwareFlags())[name]
  }
}
