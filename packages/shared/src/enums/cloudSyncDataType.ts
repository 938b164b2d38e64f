/** What a cloud sync item describes. */
export enum EVudadCloudSyncDataType {
  /**
   * Proves the master password; `fetchVudadSyncLock` gets this item by itself, and gets none until
   * a password is set.
   */
  Lock = 'Lock',
  Wallet = 'Wallet',
  IndexedAccount = 'IndexedAccount',
  Account = 'Account',
  BrowserBookmark = 'BrowserBookmark',
  AddressBook = 'AddressBook',
  MarketWatchList = 'MarketWatchList',
  CustomToken = 'CustomToken',
  CustomNetwork = 'CustomNetwork',
  CustomRpc = 'CustomRpc',
}
