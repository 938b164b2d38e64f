/** Codes of device failures that the app finds by itself. Texts, so that none equals a code of the devices. */
export enum ECustomKelvraHardwareError {
  NeedKelvraBridge = 'NeedKelvraBridge',
  NeedKelvraBridgeUpgrade = 'NeedKelvraBridgeUpgrade',
  NeedFirmwareUpgradeFromWeb = 'NeedFirmwareUpgradeFromWeb',
  FirmwareUpdateBatteryTooLow = 'FirmwareUpdateBatteryTooLow',
  DeviceMethodCallTimeout = 'DeviceMethodCallTimeout',
}
