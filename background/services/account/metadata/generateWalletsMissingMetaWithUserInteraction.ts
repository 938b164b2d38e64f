/*
 * Picks the way to complete one wallet by its kind: HD wallets need the password, hardware wallets
 * their device, QR wallets neither. A wallet that is complete already returns early, before any
 * prompt. After the work, one sync of the account names follows for whichever way was taken.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { KelvraLocalError } from '@shared/errors'
import { devicePauses } from '@shared/hardware/devicePauses'
import { wait } from '@shared/helpers/timingHelpers'
import type { RefilledWallet } from '@shared/types/refilledRecords'
import { generateHwWalletsMissingXfpFn } from './generateHwWalletsMissingXfpFn'
import { setXfpMissing } from './hardwareXfpStatus'
import { runLocalSyncForIndexedAccount } from './runLocalSyncForIndexedAccount'

type Background = { backgroundApi: BackgroundApi }

/** Completes a wallet, for which the user may have to enter the password or take the device in hand. */
export async function generateWalletsMissingMetaWithUserInteraction({
  backgroundApi,
  walletId,
  cachePassword,
}: Background & {
  walletId: string
  /** Encoded. */
  cachePassword?: string
}): Promise<void> {
  const { localDb, serviceAccount, servicePassword } = backgroundApi
  if (!walletId) throw new KelvraLocalError('walletId is required')
  const wallet = await localDb.getWalletSafe({ walletId })
  if (!wallet) throw new KelvraLocalError('wallet not found')
  const hasXfp = accountHelpers.isValidWalletXfp(wallet)

  if (accountHelpers.isHdWallet({ walletId })) {
    // An HD wallet needs both: a fingerprint alone may be there while the hash is still missing.
    if (hasXfp && wallet.hash) return
    // Prompts only without a cached password. The user may refuse, and the rejection then goes to
    // the caller.
    const password = cachePassword || (await servicePassword.promptPasswordVerify()).password
    // Goes over all HD and QR wallets, not just this one, as the password is at hand now. The sync
    // is skipped because it follows below.
    await serviceAccount.generateAllHdAndQrWalletsHashAndXfp({ password, skipLocalSync: true })
  } else if (accountHelpers.isHwWallet({ walletId })) {
    if (hasXfp) return
    await completeHwWallet({ backgroundApi, wallet })
  } else if (accountHelpers.isQrWallet({ walletId })) {
    if (hasXfp) return
    await serviceAccount.generateAllQrWalletsMissingXfp({ skipLocalSync: true })
  } else return
  await runLocalSyncForIndexedAccount({ backgroundApi })
}

/**
 * Asks the device while the hardware dialog is up. Throws when no device is stored for the wallet,
 * since there would be nothing to connect to.
 */
async function completeHwWallet({ backgroundApi, wallet }: Background & { wallet: RefilledWallet }) {
  const { localDb, serviceHardwareUI } = backgroundApi
  const dbDevice = await localDb.getWalletDeviceSafe({ dbWallet: wallet })
  if (!dbDevice) throw new KelvraLocalError('wallet associated device not found')
  const { connectId, deviceId } = dbDevice
  await serviceHardwareUI.withHardwareProcessing(
    async () => {
      // The device needs a moment before and after.
      await wait(devicePauses.aroundFingerprint)
      await generateHwWalletsMissingXfpFn({
        backgroundApi,
        wallet,
        connectId,
        deviceId,
        throwError: true,
        withUserInteraction: true,
      })
      await wait(devicePauses.aroundFingerprint)
    },
    { deviceParams: { dbDevice } },
  )
  // Comes after the device work, so a failed attempt leaves the note standing and the wallet can
  // be completed later.
  await setXfpMissing({ walletId: wallet.id, xfpMissing: false })
}
