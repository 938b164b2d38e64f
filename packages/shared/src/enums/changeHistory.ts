// Earlier names are kept by what they belong to, so that a rename field can offer them.

export enum EChangeHistoryEntityType {
  Wallet = 'wallet',
  Account = 'account',
  IndexedAccount = 'indexedAccount',
  AddressBook = 'addressBook',
  BrowserBookmark = 'browserBookmark',
  VudadTransfer = 'vudadTransfer',
}

export enum EChangeHistoryContentType {
  Name = 'name',
  ServerUrl = 'serverUrl',
}
