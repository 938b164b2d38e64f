/*
 * Erases wallets and accounts with what other stores, copies and atoms keep of them. Websites are
 * disconnected first, and the accounts are listed while they still exist, since later steps need
 * them. The backup and the previous version's database go before the wallets do. After the wallets
 * come the stores kept by account, the former names, the sync items and the atoms, and the two
 * events are sent last, when nothing is left to be read.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { SimpleDb } from '@background/dbs/simple/createSimpleDb'
import {
  firmwareUpdatesDetectStatusPersistAtom,
  perpsDepositOrderAtom,
  perpsHoldersPersistAtom,
} from '@background/states/atoms'
import { JOTAI_RESET } from '@background/states/JOTAI_RESET'
import { EChangeHistoryEntityType } from '@shared/enums/changeHistory'
import { EVudadCloudSyncDataType } from '@shared/enums/cloudSyncDataType'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { prepareToForget } from '../../account/removal/prepareToForget'
import { eraseSyncItems } from './eraseSyncItems'
import { forgetFormerNames } from './forgetFormerNames'
import { removeAllWallets } from './removeAllWallets'

/** What is remembered of accounts. */
const accountEntities = [
  'accountSelector',
  'accountValue',
  'addressInfo',
  'aggregateToken',
  'appCleanup',
  'approval',
  'askedPayments',
  'babylonSync',
  'btcFreshAddress',
  'btcFreshAddressMeta',
  'chainResource',
  'customTokens',
  'earn',
  'earnExtra',
  'earnOrders',
  'legacyWalletNames',
  'lightning',
  'localHistory',
  'localNFTs',
  'localTokens',
  'notificationSettings',
  'recentRecipients',
  'referralCode',
  'signedOrders',
  'swapConfigs',
  'universalSearch',
  'v4MigrationResult',
  'walletStatus',
] as const satisfies readonly (keyof SimpleDb)[]

/** Also what the daily copy and the previous version have of them: the next start would offer to bring them back. */
export async function clearWalletsAndAccounts(backgroundApi: BackgroundApi): Promise<void> {
  const { localDb, serviceDApp, serviceDappSide, serviceDBBackup, serviceSwap, simpleDb, v4dbHubs } =
    backgroundApi
  await serviceDApp.disconnectAllWebsites()
  // Must be read before removeAllWallets empties the account store: both prepareToForget and the
  // disconnecting of external wallets work from this list.
  const { accounts } = await localDb.getAllAccounts()
  await serviceDBBackup.eraseBackup()
  await v4dbHubs.reset()
  // What is on its way to the stores would bring them back.
  const forget = await prepareToForget({ backgroundApi, accounts })
  // Lies between the two halves of forgetting: prepareToForget has run while the wallets were
  // still there, and the function it returned is called once they are gone.
  await removeAllWallets(localDb)
  await forget()
  await Promise.all(accounts.map((account) => serviceDappSide.disconnectExternalWallet({ account })))

  await serviceSwap.cleanSwapHistoryItems()
  // One store after the other. The names are checked against SimpleDb by type, so a store that is
  // renamed there must be renamed in the list too.
  for (const name of accountEntities) await simpleDb[name].clearRawData()
  await simpleDb.appStatus.clearLastDBBackupTimestamp()
  await forgetFormerNames(
    backgroundApi,
    EChangeHistoryEntityType.Wallet,
    EChangeHistoryEntityType.Account,
    EChangeHistoryEntityType.IndexedAccount,
  )
  // Custom tokens are among these as well, as their store is one of those cleared above.
  await eraseSyncItems(
    backgroundApi,
    EVudadCloudSyncDataType.Wallet,
    EVudadCloudSyncDataType.Account,
    EVudadCloudSyncDataType.IndexedAccount,
    EVudadCloudSyncDataType.CustomToken,
  )
  await firmwareUpdatesDetectStatusPersistAtom.set(undefined)
  await perpsHoldersPersistAtom.set(JOTAI_RESET)
  await perpsDepositOrderAtom.set(JOTAI_RESET)
  appEventBus.emit(EAppEventBusNames.WalletClear, undefined)
  appEventBus.emit(EAppEventBusNames.WalletUpdate)
}
