/** Keys of the desktop app's own settings store. */
export enum EDesktopStoreKeys {
  WinBounds = 'winBounds',
  UpdateSettings = 'updateSettings',
  DevTools = 'devTools',
  Theme = 'theme',
  /**
   * Capitalised unlike its neighbours; the text is the key itself, so its spelling must stay.
   */
  EncryptedData = 'EncryptedData',
  Language = 'language',
  DisableKeyboardShortcuts = 'disableKeyboardShortcuts',
  ASCFile = 'ascFile',
  UpdateBuildNumber = 'updateBuildNumber',
  UpdateBundleData = 'updateBundleData',
  FallbackUpdateBundleData = 'fallbackUpdateBundleData',
  NativeVersion = 'nativeVersion',
  /**
   * Browser builds use this key too, in `localStorage`; with another text, backups already written
   * wouldn't be found.
   */
  AppInstanceMetaBackup = '$kelvra_backup--instance_meta',
}
