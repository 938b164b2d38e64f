export const ELocalDBStoreNames = {
  Context: 'Context',
  Credential: 'Credential',
  Wallet: 'Wallet',
  Account: 'Account',
  AccountDerivation: 'AccountDerivation',
  IndexedAccount: 'IndexedAccount',
  Device: 'Device',
  Address: 'Address',
  SignedMessage: 'SignedMessage',
  SignedTransaction: 'SignedTransaction',
  ConnectedSite: 'ConnectedSite',
  CloudSyncItem: 'CloudSyncItem',
  HardwareHomeScreen: 'HardwareHomeScreen',
} as const

export type ELocalDBStoreNames = keyof typeof ELocalDBStoreNames

export const ALL_LOCAL_DB_STORE_NAMES = Object.values(ELocalDBStoreNames)

/** They grow with all that is ever signed, so their records stay on disk. They can be read in pages, newest first. */
export const storeNameSupportCreatedAt: ELocalDBStoreNames[] = [
  'SignedMessage',
  'SignedTransaction',
  'ConnectedSite',
]
