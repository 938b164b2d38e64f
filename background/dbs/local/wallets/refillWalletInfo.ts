/*
 * Adds to a stored wallet what the app reads from it: its order, its parsed JSON fields and its
 * device, picked by id from the given list.
 */
import type { AirGapAccountsInfo } from '@shared/types/airGapWallet'
import type { DBWallet } from '@shared/types/dbWallet'
import type { RefilledDevice, RefilledWallet } from '@shared/types/refilledRecords'
import type { WalletAvatarInfo } from '@shared/types/walletAvatarInfo'
import { parseStoredJson } from '../storage/parseStoredJson'

/**
 * A saved order of 0 counts, as only a missing one falls back to walletNo. The original record is
 * left unchanged.
 */
export const refillWalletInfo = ({
  wallet,
  allDevices,
  hiddenWallets,
}: {
  wallet: DBWallet
  allDevices: RefilledDevice[]
  hiddenWallets?: RefilledWallet[]
}): RefilledWallet => ({
  ...wallet,
  walletOrder: wallet.walletOrderSaved ?? wallet.walletNo,
  avatarInfo: parseStoredJson<WalletAvatarInfo>(wallet.avatar),
  associatedDeviceInfo: allDevices.find(({ id }) => id === wallet.associatedDevice),
  airGapAccountsInfo: parseStoredJson<AirGapAccountsInfo>(wallet.airGapAccountsInfoRaw),
  ...(hiddenWallets && { hiddenWallets }),
})
