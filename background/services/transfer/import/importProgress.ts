import type { BackgroundApi } from '@background/api/BackgroundApi'
import { devSettingsPersistAtom, vudadTransferAtom } from '@background/states/atoms'
import type { SelectedTransferData } from '@shared/types/selectedTransferData'
import type { TransferHDWallet } from '@shared/types/transferData'
import type { TransferImportError, TransferImportTotals } from '@shared/types/transferImport'
import { listRestoredAccounts } from './listRestoredAccounts'

type BatchNetwork = TransferImportTotals['defaultNetworks'][number]

/** Counts what is going to be made, and shows it. */
export async function initImportProgress({
  backgroundApi: { serviceBatchCreateAccount },
  selectedTransferData: { wallets, importedAccounts, watchingAccounts },
  isFromCloudBackupRestore = false,
}: {
  backgroundApi: BackgroundApi
  selectedTransferData: SelectedTransferData
  isFromCloudBackupRestore?: boolean
}): Promise<void> {
  const networks = isFromCloudBackupRestore
    ? await serviceBatchCreateAccount.buildDefaultNetworksForBatchCreate({ walletId: '' })
    : []
  const defaultNetworks = networks.map(({ networkId, deriveType }) => ({ networkId, deriveType }))
  const counted = wallets.map(({ id, item }) => {
    const saved = item.accounts.length || item.accountIdsLength || 0
    const created = isFromCloudBackupRestore ? countPairs({ item, defaultNetworks }) : 0
    return [id, { accountsCount: Math.max(saved, created), walletId: id, walletItemId: item.id }] as const
  })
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

/** Of each account on each of its networks. */
function countPairs({
  item,
  defaultNetworks,
}: {
  item: TransferHDWallet
  defaultNetworks: BatchNetwork[]
}): number {
  const pairs = listRestoredAccounts(item).flatMap(({ index, customNetworks = [] }) =>
    [...customNetworks, ...defaultNetworks].map(
      ({ networkId, deriveType }) => `${networkId}_${deriveType}_${index}`,
    ),
  )
  return new Set(pairs).size
}

export async function completeImportProgress({
  backgroundApi: { serviceVudadTransfer },
  errorsInfo,
}: {
  backgroundApi: BackgroundApi
  errorsInfo: TransferImportError[]
}): Promise<void> {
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
  serviceVudadTransfer.currentImportTaskUUID = undefined
  await vudadTransferAtom.set((state) => ({
    ...state,
    importProgress: undefined,
    importCurrentCreatingTarget: undefined,
  }))
}
