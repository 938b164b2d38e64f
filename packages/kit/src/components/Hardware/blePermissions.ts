import { platform } from '@platform/index'
import { openSettings } from '@shared/links/openUrl'

/** Asks the user where that is needed, and answers whether the app may use Bluetooth. */
export const checkBLEPermissions = (): Promise<boolean> => platform.bluetooth.requestPermission()

/** Where the user allows it after all. */
export const openBLEPermissionsSettings = (): Promise<void> => openSettings()

/** Where the user turns it on. */
export const openBLESettings = (): Promise<void> => platform.bluetooth.openSettings()
