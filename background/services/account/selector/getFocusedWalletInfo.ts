/*
 * Reads a wallet and, for a hardware wallet, its device, and turns a failure of either read into
 * undefined.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import type { RefilledDevice, RefilledWallet } from '@shared/types/refilledRecords'

export type FocusedWalletInfo = { wallet: RefilledWallet; device?: RefilledDevice }

/** The wallet whose accounts are listed, with its device. Nothing when it is gone. */
export async function getFocusedWalletInfo({
  backgroundApi: { serviceAccount },
  focusedWallet: walletId,
}: {
  backgroundApi: BackgroundApi
  focusedWallet?: string
}): Promise<FocusedWalletInfo | undefined> {
  if (!walletId) return undefined
  try {
    const wallet = await serviceAccount.getWallet({ walletId })
    // Other kinds of wallet skip the device lookup. Both reads are awaited inside the try, as a
    // rejection would otherwise get past the catch.
    const device = accountHelpers.isHwWallet({ walletId })
      ? await serviceAccount.getWalletDeviceSafe({ dbWallet: wallet, walletId })
      : undefined
    return { wallet, device }
  } catch {
    return undefined
  }
}
