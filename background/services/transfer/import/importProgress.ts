/*
 * Keeps the state of an import in vudadTransferAtom from start to end. initImportProgress sets the
 * total before anything is made, and ImportRun raises current while it works.
 * completeImportProgress then marks it as done and releases the task id, while resetImportProgress
 * throws the progress away. The total is an estimate made up front, so it can differ from what is
 * really made.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { devSettingsPersistAtom, vudadTransferAtom } from '@background/states/atoms'
import type { SelectedTransferData } from '@shared/types/selectedTransferData'
import type { TransferHDWallet } from '@shared/types/transferData'
import type { TransferImportError, TransferImportTotals } from '@shared/types/transferImport'
import { listRestoredAccounts } from './listRestoredAccounts'
import { planBatches } from './planBatches'

type BatchNetwork = TransferImportTotals['defaultNetworks'][number]

/** Counts what is going to be made, and shows it. */
export async function initImportProgress({
  backgroundApi,
  selectedTransferData: { wallets, importedAccounts, watchingAccounts },
  isFromCloudBackupRestore = false,
}: {
  backgroundApi: BackgroundApi
  selectedTransferData: SelectedTransferData
  isFromCloudBackupRestore?: boolean
}): Promise<void> {
  // The network params in a cloud backup are written without the default pairs, so a restore has
  // to count these networks too. Any other import adds none.
  const networks = isFromCloudBackupRestore
    ? await backgroundApi.serviceBatchCreateAccount.buildDefaultNetworksForBatchCreate({ walletId: '' })
    : []
  const defaultNetworks = networks.map(({ networkId, deriveType }) => ({ networkId, deriveType }))
  const counted = await Promise.all(
    wallets.map(async ({ id, item }) => {
      // An empty accounts list also falls back to the saved length, hence || and not ??.
      const saved = item.accounts.length || item.accountIdsLength || 0
      const created = isFromCloudBackupRestore
        ? await countRestored({ backgroundApi, item, defaultNetworks })
        : 0
      // The larger number wins: 5 saved accounts that become 8 on a restore count as 8. In an
      // ordinary import created is 0, so the saved number stands.
      return [id, { accountsCount: Math.max(saved, created), walletId: id, walletItemId: item.id }] as const
    }),
  )
  const totalDetailInfo: TransferImportTotals = {
    defaultNetworks,
    hdWallets: Object.fromEntries(counted),
    importedAccounts: { accountsCount: importedAccounts.length },
    watchingAccounts: { accountsCount: watchingAccounts.length },
  }
  const hdCount = counted.reduce((sum, [, { accountsCount }]) => sum + accountsCount, 0)
  const importProgress = {
    total: hdCount + importedAccounts.length + watchingAccounts.length,
    current: 0,
    isImporting: true,
    ...((await devSettingsPersistAtom.get()).enabled && { totalDetailInfo }),
  }
  await vudadTransferAtom.set((state) => ({
    ...state,
    importCurrentCreatingTarget: undefined,
    importProgress,
  }))
}

/** As the import makes them: each account on each of its networks. */
async function countRestored({
  backgroundApi,
  item,
  defaultNetworks,
}: {
  backgroundApi: BackgroundApi
  item: TransferHDWallet
  defaultNetworks: BatchNetwork[]
}): Promise<number> {
  const { id: walletId, accounts } = item
  const built = await backgroundApi.serviceVudadTransfer.buildHdWalletAccountsCreateParams({
    walletId,
    accounts,
  })
  // The same two steps as in importHdWallet, so that the count follows what will be made. If they
  // change there, they must change here.
  const createNetworkParams = listRestoredAccounts({ item, built })
  const batches = await planBatches({ backgroundApi, createNetworkParams, defaultNetworks })
  // An account counts once per batch it is in: [0, 1] on one network and [0, 1, 2] on another make
  // 5.
  return batches.reduce((sum, { indexes }) => sum + indexes.length, 0)
}

export async function completeImportProgress({
  backgroundApi: { serviceVudadTransfer },
  errorsInfo,
}: {
  backgroundApi: BackgroundApi
  errorsInfo: TransferImportError[]
}): Promise<void> {
  // current jumps to total even if some accounts failed, and the true number stays in stats. With
  // total 10 and current 8, the screen gets 10 and progressCurrent keeps 8. After a reset there is
  // no progress, and the state stays as it is.
  await vudadTransferAtom.set((state) => {
    const { importProgress } = state
    if (!importProgress) return state
    const { total, current } = importProgress
    const stats = { errorsInfo, progressTotal: total, progressCurrent: current }
    return { ...state, importProgress: { ...importProgress, isImporting: false, current: total, stats } }
  })
  if (!serviceVudadTransfer.currentImportTaskUUID) return
  // The announcement comes later, when the next import may be running.
  serviceVudadTransfer.currentImportTaskUUID = undefined
  serviceVudadTransfer.finallyImportProgress()
}

/** Also stops an import that runs: what it has made until then stays. */
export async function resetImportProgress({
  backgroundApi: { serviceVudadTransfer },
}: {
  backgroundApi: BackgroundApi
}): Promise<void> {
  serviceVudadTransfer.givenUpImports += 1
  // This is what stops a running import: ensureNotCancelled throws at its next check because the
  // id no longer matches. It comes before the atom is cleared, so a showProgress that starts
  // meanwhile writes nothing.
  serviceVudadTransfer.currentImportTaskUUID = undefined
  await vudadTransferAtom.set((state) => ({
    ...state,
    importProgress: undefined,
    importCurrentCreatingTarget: undefined,
  }))
}
