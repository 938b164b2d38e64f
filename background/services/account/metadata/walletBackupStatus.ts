/*
 * Keeps track of which wallets are backed up. The state of one wallet can be set either way, while
 * the cloud backup and the migration only ever turn it on, through a shared helper that differs in
 * which wallets it picks. Screens hear of a change by an event after the write.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { WALLET_TYPE_HD } from '@shared/constants/walletTypes'
import { KelvraLocalError } from '@shared/errors'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import type { DBWallet } from '@shared/types/dbWallet'

type Background = { backgroundApi: BackgroundApi }

export async function updateWalletBackupStatus({
  backgroundApi: { localDb },
  walletId,
  isBackedUp,
}: Background & { walletId?: string; isBackedUp: boolean }): Promise<void> {
  // No id is let pass quietly, whereas an id without a wallet throws.
  if (!walletId) return
  if (!(await localDb.getWalletSafe({ walletId }))) {
    throw new KelvraLocalError('updateWalletBackupStatus ERROR: wallet not found')
  }
  await localDb.updateWalletsBackupStatus({ [walletId]: { isBackedUp } })
  appEventBus.emit(EAppEventBusNames.WalletUpdate)
}

/** What a cloud backup tells about itself without its password. */
type CloudBackupPublicData = { walletDetails?: Record<string, { walletXfp?: string }> }

export async function updateHdWalletsBackedUpStatusForCloudBackup({
  backgroundApi,
  publicData,
}: Background & { publicData?: CloudBackupPublicData }): Promise<void> {
  const details = Object.values(publicData?.walletDetails ?? {})
  const xfps = new Set(details.map(({ walletXfp }) => walletXfp))
  // The check for an empty fingerprint matters: a backup entry without one puts undefined into the
  // set, and a wallet without one would then match it.
  await markHdWalletsBackedUp({ backgroundApi, isBackedUp: ({ xfp }) => Boolean(xfp) && xfps.has(xfp) })
}

/**
 * Wallets that were made before backups were kept track of count as backed up. Wallets made since then have to come
 * after this, and it has to run alone.
 */
export async function migrateHdWalletsBackedUpStatus({ backgroundApi }: Background): Promise<void> {
  const { appStatus } = backgroundApi.simpleDb
  if ((await appStatus.getRawData())?.hdWalletsBackupMigrated) return
  await markHdWalletsBackedUp({ backgroundApi, isBackedUp: () => true })
  // Also set when there was no wallet to mark. From then on, new wallets start as not backed up.
  await appStatus.setRawData((status) => ({ ...status, hdWalletsBackupMigrated: true }))
}

/**
 * Marks the HD wallets that the given test picks. Those marked already are left out, so a call
 * that changes nothing neither writes nor emits.
 */
async function markHdWalletsBackedUp({
  backgroundApi: { localDb },
  isBackedUp,
}: Background & { isBackedUp: (wallet: DBWallet) => boolean }): Promise<void> {
  const { wallets } = await localDb.getWallets()
  const marked = wallets.filter(
    (wallet) => wallet.type === WALLET_TYPE_HD && !wallet.backuped && isBackedUp(wallet),
  )
  if (marked.length === 0) return
  await localDb.updateWalletsBackupStatus(
    Object.fromEntries(marked.map(({ id }) => [id, { isBackedUp: true }])),
  )
  appEventBus.emit(EAppEventBusNames.WalletUpdate)
}
