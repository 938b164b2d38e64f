/*
 * Changes a wallet's name or avatar, tells the interface, and keeps the former name in the change
 * history. The database does the write and may refuse it, and then neither the event nor the
 * history entry follows.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { EChangeHistoryContentType, EChangeHistoryEntityType } from '@shared/enums/changeHistory'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import type { RefilledWallet } from '@shared/types/refilledRecords'
import type { WalletAvatarInfo } from '@shared/types/walletAvatarInfo'

export async function setWalletNameAndAvatar({
  backgroundApi: { localDb, simpleDb },
  skipEmitEvent = false,
  ...changes
}: {
  backgroundApi: BackgroundApi
  walletId: string
  name?: string
  avatar?: WalletAvatarInfo
  shouldCheckDuplicate?: boolean
  skipSaveLocalSyncItem?: boolean
  skipEmitEvent?: boolean
}): Promise<RefilledWallet> {
  const { walletId, name: value } = changes
  // Read before the write, after which the old name would be gone. A change of the avatar alone
  // skips the lookup.
  const oldValue = value ? (await localDb.getWalletSafe({ walletId }))?.name : undefined
  const wallet = await localDb.setWalletNameAndAvatar(changes)
  if (!skipEmitEvent) appEventBus.emit(EAppEventBusNames.WalletUpdate)
  // Entered only for a real change: setting the same name again still emits, but adds no entry.
  if (value && oldValue && oldValue !== value) {
    const item = {
      entityType: EChangeHistoryEntityType.Wallet,
      entityId: walletId,
      contentType: EChangeHistoryContentType.Name,
      oldValue,
      value,
    }
    await simpleDb.changeHistory.addChangeHistory({ items: [item] })
  }
  return wallet
}
