/*
 * Lets the hardware service build the fingerprint of one wallet, with the wallet's passphrase
 * state given along, and stores it under the wallet's id if there is one.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { DBWallet } from '@shared/types/dbWallet'

/** Asks the wallet's device. */
export async function generateHwWalletsMissingXfpFn({
  backgroundApi: { localDb, serviceHardware },
  wallet: { id, passphraseState },
  ...call
}: {
  backgroundApi: BackgroundApi
  wallet: DBWallet
  connectId: string
  deviceId: string
  throwError: boolean
  withUserInteraction: boolean
}): Promise<void> {
  const xfp = await serviceHardware.buildHwWalletXfp({ ...call, passphraseState })
  if (xfp) await localDb.updateWalletsHashAndXfp({ [id]: { xfp } })
}
