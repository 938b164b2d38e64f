import {
  devSettingsPersistAtom,
  firmwareUpdateDevSettingsPersistAtom,
  initialFirmwareUpdateDevSettings,
} from '@background/states/atoms'
import type { FirmwareUpdateDevSettings } from '@background/states/atoms'

/** All off while developer mode is: a flag that was forgotten must not steer a user's update. */
export async function readFirmwareFlags(): Promise<FirmwareUpdateDevSettings> {
  const { enabled } = await devSettingsPersistAtom.get()
  return enabled ? firmwareUpdateDevSettingsPersistAtom.get() : initialFirmwareUpdateDevSettings
}
