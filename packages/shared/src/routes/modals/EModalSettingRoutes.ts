/**
 * Names the pages of the settings stack and types what each one takes. The `Record` is computed
 * from the enum, so a new member is at once a page without params; nothing else has to be added
 * for it. A page that does take params must be named in the `Exclude` and get an entry of its own
 * in the second half, as `SettingListSubModal` does.
 */
export enum EModalSettingRoutes {
  SettingListModal = 'SettingListModal',
  SettingListSubModal = 'SettingListSubModal',
  SettingCurrencyModal = 'SettingCurrencyModal',
  SettingClearAppCache = 'SettingClearAppCache',
  SettingAccountDerivationModal = 'SettingAccountDerivationModal',
  SettingSpendUTXOModal = 'SettingSpendUTXOModal',
  SettingCustomRPC = 'SettingCustomRPC',
  SettingCustomTransaction = 'SettingCustomTransaction',
  SettingPerpUserConfig = 'SettingPerpUserConfig',
  SettingCustomNetwork = 'SettingCustomNetwork',
  SettingAppAutoLockModal = 'SettingAppAutoLockModal',
  SettingProtectModal = 'SettingProtectModal',
  SettingSignatureRecordModal = 'SettingSignatureRecordModal',
  SettingDevFirmwareUpdateModal = 'SettingDevFirmwareUpdateModal',
  SettingDevAppUpdateModal = 'SettingDevAppUpdateModal',
  SettingDevV4MigrationModal = 'SettingDevV4MigrationModal',
  SettingDevUnitTestsModal = 'SettingDevUnitTestsModal',
  SettingDevDesktopApiProxyTestModal = 'SettingDevDesktopApiProxyTestModal',
  SettingDevPerpGalleryModal = 'SettingDevPerpGalleryModal',
  SettingDevCryptoGalleryModal = 'SettingDevCryptoGalleryModal',
  SettingDevCloudBackupGalleryModal = 'SettingDevCloudBackupGalleryModal',
  SettingExportCustomNetworkConfig = 'SettingExportCustomNetworkConfig',
  SettingNotifications = 'SettingNotifications',
  SettingManageAccountActivity = 'SettingManageAccountActivity',
  SettingAlignPrimaryAccount = 'SettingAlignPrimaryAccount',
}

/** The pages read and write the settings themselves; only a section has to be told which one it is. */
export type ModalSettingParamList = Record<
  Exclude<EModalSettingRoutes, EModalSettingRoutes.SettingListSubModal>,
  undefined
> & {
  /**
   * Left in the `Record` too, this key would be `undefined` intersected with the type here, which
   * leaves just `undefined`, and `{ name: 'x' }` would be rejected.
   */
  [EModalSettingRoutes.SettingListSubModal]: { name?: string; title?: string } | undefined
}
