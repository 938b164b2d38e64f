/** What a firmware update does now. It stays true until the next one, or until progress is told. */
export enum FirmwareUpdateTipMessage {
  /** The images are fetched and checked. */
  StartDownloadFirmware = 'StartDownloadFirmware',
  FinishDownloadFirmware = 'FinishDownloadFirmware',
  /** The device asks its owner, then restarts. */
  AutoRebootToBootloader = 'AutoRebootToBootloader',
  GoToBootloaderSuccess = 'GoToBootloaderSuccess',
  /** All is transferred: the device installs it and restarts. */
  FirmwareUpdating = 'FirmwareUpdating',

  CheckLatestUiResource = 'CheckLatestUiResource',
  DownloadLatestUiResource = 'DownloadLatestUiResource',
  DownloadLatestUiResourceSuccess = 'DownloadLatestUiResourceSuccess',
}
