import type { BackgroundApi } from '@background/api/BackgroundApi'
import { runAndLogFailure } from '@background/api/runAndLogFailure'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import type { DBWallet } from '@shared/types/dbWallet'
import type { RenamingOptions } from './setAccountName'

type Renamed = {
  backgroundApi: BackgroundApi
  /** Of the recovery phrase whose wallets are all meant. */
  walletXfp?: string
  /** The one that the user renames. */
  indexedAccountId?: string
}

/** Gives the account of one index the same name in every wallet that was made from its recovery phrase. */
export async function setUniversalIndexedAccountName({
  backgroundApi,
  index,
  walletXfp,
  indexedAccountId: ownId,
  shouldCheckDuplicate = false,
  skipSaveLocalSyncItem = false,
  skipEventEmit = false,
  ...renaming
}: Renamed & RenamingOptions & { index: number; name: string }): Promise<void> {
  const { serviceAccount } = backgroundApi
  const wallets = await getWallets({ backgroundApi, walletXfp, indexedAccountId: ownId })
  const own = { ...renaming, indexedAccountId: ownId, shouldCheckDuplicate, skipSaveLocalSyncItem }

  // A name that is taken fails everything, so it comes first.
  if (shouldCheckDuplicate && ownId) await serviceAccount.setAccountName({ ...own, skipEventEmit: true })
  for (const { id: walletId } of wallets) {
    const indexedAccountId = accountHelpers.buildIndexedAccountId({ walletId, index })
    // The synced name counts for all wallets of the phrase.
    const others = { ...renaming, indexedAccountId, skipSaveLocalSyncItem: true }
    const target = indexedAccountId === ownId ? own : others
    await runAndLogFailure('An account could not be renamed in all wallets of its phrase', () =>
      serviceAccount.setAccountName({ ...target, skipEventEmit: true }),
    )
  }
  if (wallets.length > 0 && !skipEventEmit) appEventBus.emit(EAppEventBusNames.AccountUpdate)
}

async function getWallets({
  backgroundApi: { localDb },
  walletXfp,
  indexedAccountId: id = '',
}: Renamed): Promise<Pick<DBWallet, 'id'>[]> {
  if (walletXfp) return localDb.getWalletsByXfp({ xfp: walletXfp })
  const indexedAccount = await localDb.getIndexedAccountSafe({ id })
  const wallet = indexedAccount && (await localDb.getWalletSafe(indexedAccount))
  return wallet ? [wallet] : []
}
