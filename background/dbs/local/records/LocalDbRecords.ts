/*
 * Maps the name of each store to the type of its records. The database, its transactions and the
 * helpers that take a store name find their record type here, so a record that doesn't fit its
 * store fails to compile. The schemas are typed from the same map, so a store added here needs a
 * schema too.
 */
import type { DBAccount } from '@shared/types/dbAccount'
import type { DBAccountDerivation } from '@shared/types/dbAccountDerivation'
import type { DBAddress } from '@shared/types/dbAddress'
import type { DBCloudSyncItem } from '@shared/types/dbCloudSyncItem'
import type { DBContext } from '@shared/types/dbContext'
import type { DBCredential } from '@shared/types/dbCredential'
import type { DBDevice } from '@shared/types/dbDevice'
import type { DBHardwareHomeScreen } from '@shared/types/dbHardwareHomeScreen'
import type { DBIndexedAccount } from '@shared/types/dbIndexedAccount'
import type { DBConnectedSite, DBSignedMessage, DBSignedTransaction } from '@shared/types/dbSignatureRecords'
import type { DBWallet } from '@shared/types/dbWallet'

/** The record of each store. */
export type LocalDbRecords = {
  Context: DBContext
  Credential: DBCredential
  Wallet: DBWallet
  Account: DBAccount
  AccountDerivation: DBAccountDerivation
  IndexedAccount: DBIndexedAccount
  Device: DBDevice
  Address: DBAddress
  SignedMessage: DBSignedMessage
  SignedTransaction: DBSignedTransaction
  ConnectedSite: DBConnectedSite
  CloudSyncItem: DBCloudSyncItem
  HardwareHomeScreen: DBHardwareHomeScreen
}
