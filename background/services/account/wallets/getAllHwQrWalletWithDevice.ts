/*
 * Lists hardware and QR wallets with their devices, after the filters the caller picks. It works
 * on the refilled wallets of getAllWallets, so the device is already at hand and needs no further
 * read.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import type { RefilledDevice, RefilledWallet } from '@shared/types/refilledRecords'

/** By wallet id. */
type HwQrWalletMap = Record<string, { wallet: RefilledWallet; device?: RefilledDevice }>

export async function getAllHwQrWalletWithDevice({
  backgroundApi: { serviceAccount },
  filterQrWallet = false,
  filterHiddenWallet = false,
  skipDuplicateDevice = false,
}: {
  backgroundApi: BackgroundApi
  /** Leaves them out, as the next one does. */
  filterQrWallet?: boolean
  filterHiddenWallet?: boolean
  /** Leaves out the QR wallet of a device that also has a standard hardware wallet. */
  skipDuplicateDevice?: boolean
}): Promise<HwQrWalletMap> {
  const { wallets } = await serviceAccount.getAllWallets()
  const isHidden = (wallet: RefilledWallet) => accountHelpers.isHwHiddenWallet({ wallet })
  // Collected before the filtering, because a QR wallet can stand before or after the hardware
  // wallet of the same device. Hidden wallets don't count here.
  const devicesWithStandardWallet = new Set(
    wallets
      .filter((wallet) => accountHelpers.isHwWallet({ walletId: wallet.id }) && !isHidden(wallet))
      .map(({ associatedDevice }) => associatedDevice),
  )
  const isListed = (wallet: RefilledWallet) => {
    if (!accountHelpers.isHwOrQrWallet({ walletId: wallet.id })) return false
    if (filterHiddenWallet && isHidden(wallet)) return false
    if (!accountHelpers.isQrWallet({ walletId: wallet.id })) return true
    // Reached by QR wallets only. With skipDuplicateDevice, one on device A is dropped if A is in
    // the set, and one on device B stays if B isn't.
    return !filterQrWallet && !(skipDuplicateDevice && devicesWithStandardWallet.has(wallet.associatedDevice))
  }
  return Object.fromEntries(
    wallets.filter(isListed).map((wallet) => [wallet.id, { wallet, device: wallet.associatedDeviceInfo }]),
  )
}
