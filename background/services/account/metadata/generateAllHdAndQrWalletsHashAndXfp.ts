/*
 * Fills in the hash and fingerprint of the HD wallets and the fingerprint of the QR wallets in one
 * go, then notes in the app status that this is done. The account sync comes last, because it
 * builds on what has been filled in.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { generateAllQrWalletsMissingXfp } from './generateAllQrWalletsMissingXfp'
import { generateHDWalletMissingHashAndXfp } from './generateHDWalletMissingHashAndXfp'
import { runLocalSyncForIndexedAccount } from './runLocalSyncForIndexedAccount'

/** Once in the life of an installation: wallets that are made later have both from the start. */
export async function generateAllHdAndQrWalletsHashAndXfp({
  backgroundApi,
  password,
  skipLocalSync = false,
  skipAppStatusCheck = false,
}: {
  backgroundApi: BackgroundApi
  /** Encoded. */
  password: string
  skipLocalSync?: boolean
  /** Does it again. */
  skipAppStatusCheck?: boolean
}): Promise<void> {
  const { localDb, simpleDb } = backgroundApi
  const status = await simpleDb.appStatus.getRawData()
  if (status?.allHdWalletsHashAndXfpGenerated && !skipAppStatusCheck) return
  const { wallets } = await localDb.getAllWallets()
  const hdWallets = wallets.filter(({ id: walletId }) => accountHelpers.isHdWallet({ walletId }))
  // Its own sync is switched off, since one run at the end serves both kinds.
  await generateAllQrWalletsMissingXfp({ backgroundApi, skipLocalSync: true })
  await generateHDWalletMissingHashAndXfp({ backgroundApi, password, hdWallets })
  // Also reached when a phrase couldn't be read, as that failure is swallowed on the way: such a
  // wallet isn't tried again while the flag stands.
  await simpleDb.appStatus.setRawData((current) => ({
    ...current,
    allHdWalletsHashAndXfpGenerated: true,
    allQrWalletsXfpGenerated: true,
  }))
  if (!skipLocalSync) await runLocalSyncForIndexedAccount({ backgroundApi })
}
