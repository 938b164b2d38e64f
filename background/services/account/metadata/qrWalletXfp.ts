/*
 * Builds the full fingerprint of a QR wallet from the short one and the first taproot key, both of
 * which came from its device. When either is lacking, the wallet stays unchanged and no error is
 * thrown.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { FIRST_BTC_TAPROOT_ADDRESS_PATH } from '@shared/constants/derivationPaths'
import type { AirGapAccount } from '@shared/types/airGapWallet'
import type { RefilledWallet } from '@shared/types/refilledRecords'

/** Nothing when the device didn't export the key that it takes. */
function buildQrWalletFullXfp({
  shortXfp,
  airGapAccounts = [],
}: {
  shortXfp?: string
  airGapAccounts?: AirGapAccount[]
}): string | undefined {
  // The path has to match exactly; a key for another account or purpose won't do.
  const first = airGapAccounts.find(({ path }) => path === FIRST_BTC_TAPROOT_ADDRESS_PATH)
  if (!shortXfp || !first?.extendedPublicKey) return undefined
  return accountHelpers.buildFullXfp({ xfp: shortXfp, firstTaprootXpub: first.extendedPublicKey })
}

export async function completeQrWalletXfp({
  backgroundApi: { localDb },
  wallet: { id, xfp: shortXfp, airGapAccountsInfo },
}: {
  backgroundApi: BackgroundApi
  wallet: RefilledWallet
}): Promise<void> {
  // Despite its name, the value may be full already. A short one such as 73c5da0a doesn't pass as
  // valid and goes on.
  if (accountHelpers.isValidWalletXfp({ xfp: shortXfp })) return
  const xfp = buildQrWalletFullXfp({ shortXfp, airGapAccounts: airGapAccountsInfo?.accounts })
  if (xfp) await localDb.updateWalletsHashAndXfp({ [id]: { xfp } })
}
