import { hardwareWalletXfpStatusAtom } from '@background/states/atoms'

/** Tells the screens that a device still has to be asked for its wallet's fingerprint, or no longer. */
export const setXfpMissing = ({ walletId, xfpMissing }: { walletId: string; xfpMissing: boolean }) =>
  hardwareWalletXfpStatusAtom.set((status) => ({
    ...status,
    [walletId]: { ...status[walletId], xfpMissing },
  }))

export const isXfpMissing = async ({ walletId }: { walletId: string }): Promise<boolean> =>
  (await hardwareWalletXfpStatusAtom.get())[walletId]?.xfpMissing ?? false
