/*
 * Rules out wallets step by step: first by the switches and the wallet's state, then by its kind.
 * What remains qualifies through hidden wallets it already has or through its device's features.
 */
import { accountHelpers } from '@shared/accounts/accountHelpers'
import type { RefilledWallet } from '@shared/types/refilledRecords'

/** Whether a wallet is a device's standard one, under which hidden ones are offered. */
export function canAddHiddenWallet({
  wallet,
  isEditMode,
  showAddHiddenInWalletSidebar,
}: {
  wallet: RefilledWallet | undefined
  isEditMode: boolean
  showAddHiddenInWalletSidebar: boolean
}): boolean {
  if (!wallet || !isEditMode || !showAddHiddenInWalletSidebar || wallet.deprecated) return false
  const { id: walletId, hiddenWallets, associatedDeviceInfo } = wallet
  if (!accountHelpers.isHwOrQrWallet({ walletId }) || accountHelpers.isHwHiddenWallet({ wallet }))
    return false
  const hasHiddenWallets = Boolean(hiddenWallets?.length)
  // Missing features count as no, since only an explicit true passes.
  const takesPassphrases = associatedDeviceInfo?.featuresInfo?.passphrase_protection === true
  // Existing hidden wallets are enough for either kind of device. The passphrase setting counts
  // for a hardware wallet only, so an air-gap wallet with the setting on and no hidden wallets
  // gets false.
  return hasHiddenWallets || (accountHelpers.isHwWallet({ walletId }) && takesPassphrases)
}
