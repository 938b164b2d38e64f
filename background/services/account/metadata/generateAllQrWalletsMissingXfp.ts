/*
 * Completes the fingerprints of the QR wallets from the keys that are stored with them, so neither
 * a password nor the device is needed. A flag in the app status ends later calls early.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { completeQrWalletXfp } from './qrWalletXfp'
import { runLocalSyncForIndexedAccount } from './runLocalSyncForIndexedAccount'

/** Tries each wallet once in the life of an installation. */
export async function generateAllQrWalletsMissingXfp({
  backgroundApi,
  skipLocalSync = false,
}: {
  backgroundApi: BackgroundApi
  skipLocalSync?: boolean
}): Promise<void> {
  const { serviceAccount, simpleDb } = backgroundApi
  if ((await simpleDb.appStatus.getRawData())?.allQrWalletsXfpGenerated) return
  const { wallets } = await serviceAccount.getAllWallets()
  const qrWallets = wallets.filter(({ id: walletId }) => accountHelpers.isQrWallet({ walletId }))
  // The flag stays unset here, so a QR wallet that is added later still gets its turn.
  if (qrWallets.length === 0) return
  await Promise.all(qrWallets.map((wallet) => completeQrWalletXfp({ backgroundApi, wallet })))
  await simpleDb.appStatus.setRawData((status) => ({ ...status, allQrWalletsXfpGenerated: true }))
  if (!skipLocalSync) await runLocalSyncForIndexedAccount({ backgroundApi })
}
