import type { BackgroundApi } from '@background/api/BackgroundApi'
import { AccountSyncManager } from './AccountSyncManager'
import { AddressBookSyncManager } from './AddressBookSyncManager'
import { BrowserBookmarkSyncManager } from './BrowserBookmarkSyncManager'
import { CustomNetworkSyncManager } from './CustomNetworkSyncManager'
import { CustomRpcSyncManager } from './CustomRpcSyncManager'
import { CustomTokenSyncManager } from './CustomTokenSyncManager'
import { IndexedAccountSyncManager } from './IndexedAccountSyncManager'
import { LockSyncManager } from './LockSyncManager'
import { MarketWatchListSyncManager } from './MarketWatchListSyncManager'
import { WalletSyncManager } from './WalletSyncManager'

/** One for each type of item, in the order in which their items are applied: networks come after their nodes. */
export const createSyncManagers = (options: { backgroundApi: BackgroundApi }) => ({
  lock: new LockSyncManager(options),
  wallet: new WalletSyncManager(options),
  account: new AccountSyncManager(options),
  indexedAccount: new IndexedAccountSyncManager(options),
  browserBookmark: new BrowserBookmarkSyncManager(options),
  marketWatchList: new MarketWatchListSyncManager(options),
  addressBook: new AddressBookSyncManager(options),
  customRpc: new CustomRpcSyncManager(options),
  customNetwork: new CustomNetworkSyncManager(options),
  customToken: new CustomTokenSyncManager(options),
})
