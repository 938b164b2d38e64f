/*
 * Decides by the kind of wallet what can be done in the background. For a hardware wallet it only
 * updates the note that the device has to be asked. HD and QR wallets go through the same path as
 * with a user, provided that it won't have to prompt.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { runAndLogFailure } from '@background/api/runAndLogFailure'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { isXfpMissing, setXfpMissing } from './hardwareXfpStatus'

/** Does what needs nobody's help, and notes what does. Never rejects. */
export const generateWalletsMissingMetaSilently = ({
  backgroundApi,
  walletId,
}: {
  backgroundApi: BackgroundApi
  walletId: string
}): Promise<void> =>
  runAndLogFailure('A wallet could not be completed', async () => {
    const { serviceAccount, servicePassword } = backgroundApi
    if (accountHelpers.isHwWallet({ walletId })) return updateXfpStatus({ backgroundApi, walletId })
    // Given along, so that it can't run out on the way and bring up a prompt.
    const cachePassword = servicePassword.getCachedPassword()
    // An HD wallet needs the cached password, a QR wallet needs nothing. For wallets of other
    // kinds this is false, and they are left alone.
    const needsNobody = accountHelpers.isHdWallet({ walletId })
      ? cachePassword !== undefined
      : accountHelpers.isQrWallet({ walletId })
    if (needsNobody) {
      await serviceAccount.generateWalletsMissingMetaWithUserInteraction({ walletId, cachePassword })
    }
  })

async function updateXfpStatus({
  backgroundApi: { localDb },
  walletId,
}: {
  backgroundApi: BackgroundApi
  walletId: string
}): Promise<void> {
  const wallet = await localDb.getWalletSafe({ walletId })
  if (!wallet) return
  // A deprecated wallet isn't noted as missing. The note is taken back only where it stands, which
  // spares the atom a needless write.
  if (!accountHelpers.isValidWalletXfp(wallet)) {
    if (!wallet.deprecated) await setXfpMissing({ walletId, xfpMissing: true })
  } else if (await isXfpMissing({ walletId })) {
    await setXfpMissing({ walletId, xfpMissing: false })
  }
}
