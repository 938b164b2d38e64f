/*
 * Folds HD wallets that hold the same phrase into the oldest of them. A first, read-only pass
 * finds the duplicates, so that their backup copies can go before anything is merged. A second
 * pass, in a writing transaction, looks for them again and merges them one by one. What that pass
 * really merged is then announced and handed to the clean-up.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { runAndLogFailure } from '@background/api/runAndLogFailure'
import { EIndexedDBBucketNames } from '@background/dbs/local/records/EIndexedDBBucketNames'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import type { DBWallet } from '@shared/types/dbWallet'
import { cleanUpAfterWalletRemoval } from '../../wallets/cleanUpAfterWalletRemoval'
import { maySameHDWalletBeAdded } from '../maySameHDWalletBeAdded'
import { txFindWalletsOfOnePhrase } from './txFindWalletsOfOnePhrase'
import { txMergeHDWallet } from './txMergeHDWallet'

/** Leaves one wallet for each phrase, with the accounts of all that had it. */
export async function mergeDuplicateHDWallets({
  backgroundApi,
  password,
  skipAppStatusCheck,
}: {
  backgroundApi: BackgroundApi
  /** Encoded. */
  password: string
  skipAppStatusCheck?: boolean
}): Promise<void> {
  if (await maySameHDWalletBeAdded()) return
  const { localDb, serviceAccount, serviceDBBackup, simpleDb } = backgroundApi
  const groups = await serviceAccount.getLocalSameHDWallets({ password, skipAppStatusCheck })
  if (groups.length === 0) return

  const duplicatesBefore = await localDb.withTransaction(
    EIndexedDBBucketNames.account,
    async (tx) => {
      const sorted = groups.map(({ walletHash }) => txFindWalletsOfOnePhrase({ tx, walletHash, password }))
      // The first wallet of a group is the one that stays, so it is left out: of three wallets
      // with one phrase, two are listed.
      return (await Promise.all(sorted)).flatMap(([, ...duplicates]) => duplicates.map(describe))
    },
    { readOnly: true },
  )
  if (duplicatesBefore.length === 0) return
  // The daily copy lets go first: a wallet that it alone still had would be taken for lost, and offered again.
  await serviceDBBackup.expireBackup()
  await runAndLogFailure('The copy of a merged wallet may last for a day', async () => {
    for (const wallet of duplicatesBefore) await serviceDBBackup.removeBackupHDWallet(wallet)
  })

  const mergedWallets = await localDb.withTransaction(EIndexedDBBucketNames.account, async (tx) => {
    const merged: ReturnType<typeof describe>[] = []
    for (const { walletHash } of groups) {
      // Searched anew, since wallets may have come or gone after the read-only pass. With no
      // wallet found, kept is undefined, but then there are no duplicates either and the loop
      // below doesn't run.
      const [kept, ...duplicates] = await txFindWalletsOfOnePhrase({ tx, walletHash, password })
      for (const duplicate of duplicates) {
        // One after the other, because each merge changes the same kept record: the second
        // duplicate has to meet the name and counters that the first one left.
        const items = await txMergeHDWallet({ tx, kept, duplicate })
        // Before anything is final, so that no name can get lost on the way.
        if (items.length > 0) await simpleDb.changeHistory.addChangeHistory({ items })
        merged.push(describe(duplicate))
      }
    }
    return merged
  })
  if (mergedWallets.length === 0) return
  appEventBus.emit(EAppEventBusNames.WalletUpdate)
  await cleanUpAfterWalletRemoval({ backgroundApi, wallets: mergedWallets })
}

const describe = ({ id: walletId, hash }: DBWallet) => ({ walletId, hash })
