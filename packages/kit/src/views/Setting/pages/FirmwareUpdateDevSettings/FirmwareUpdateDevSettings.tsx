/*
 * Lists the developer flags for firmware updates, each as a row with a switch. The table of titles
 * is the one source for the rows: its keys name the flags and its order is the order on the page.
 */
import type { FirmwareUpdateDevSettings as Flags } from '@background/states/atoms'
import { Switch } from '@components/index'
import { FirmwareUpdateSectionFieldItem } from './FirmwareUpdateSectionFieldItem'

/**
 * The `Record` type demands a title for each flag, so a flag added to the type without one here
 * fails type checking.
 */
const titles: Record<keyof Flags, string> = {
  forceUpdateFirmware: 'Offer the firmware again',
  forceUpdateOnceFirmware: 'Offer the firmware again, once',
  forceUpdateBle: 'Offer the Bluetooth firmware again',
  forceUpdateOnceBle: 'Offer the Bluetooth firmware again, once',
  forceUpdateBootloader: 'Offer the bootloader again',
  forceUpdateOnceBootloader: 'Offer the bootloader again, once',
  allIsUpToDate: 'Offer nothing',
  forceUpdateResEvenSameVersion: 'Send resources of the same version, too',
  lowBatteryLevel: 'The battery is low',
  shouldUpdateBridge: 'The bridge is too old',
  shouldUpdateFullRes: 'All resources have to be renewed on a desktop',
  shouldUpdateFromWeb: 'Only the web tool can update',
  updateDevDeviceBootloaderOnAppAllowed: 'Take any bootloader',
  usePreReleaseConfig: 'Use pre-releases',
  showDeviceDebugLogs: 'Log what devices say',
  showAutoCheckHardwareUpdatesToast: 'Tell of automatic checks (nothing reads it)',
  forceUpdateBtcOnlyUniversalFirmware: 'Change between universal and Bitcoin-only (nothing reads it)',
}
/**
 * `Object.keys` is typed as plain strings; the cast holds because the table can have no other
 * keys.
 */
const names = Object.keys(titles) as (keyof Flags)[]

/**
 * The `Switch` is given no value here, since the surrounding item binds it to the flag.
 */
export const FirmwareUpdateDevSettings = () =>
  names.map((name) => (
    <FirmwareUpdateSectionFieldItem key={name} name={name} title={titles[name]}>
      <Switch size="small" />
    </FirmwareUpdateSectionFieldItem>
  ))
