/*
 * Tells whether a selected account or wallet can be used on a network, and answers with the
 * network's impl when it can't. The exported function works out that impl and turns the yes or no
 * of isSupported into the answer. The checks there run in a fixed order, and the first one that
 * applies settles the matter.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { KelvraInternalError } from '@shared/errors'
import { IMPL_ALLNETWORKS, IMPL_BTC } from '@shared/networks/chainImpls'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { DeviceFeatures } from '@shared/types/deviceFeatures'

type Selection = {
  backgroundApi: BackgroundApi
  accountId?: string
  walletId?: string
  accountImpl?: string
  /** What the caller knows of the wallet's device. */
  featuresInfoCache?: DeviceFeatures
}

/** Nothing when what is selected can be used on the network. */
export async function checkAccountNetworkNotSupported({
  activeNetworkId,
  ...selection
}: Selection & { activeNetworkId: string }): Promise<{ networkImpl: string } | undefined> {
  const networkImpl = networkHelpers.getNetworkImpl({ networkId: activeNetworkId })
  return (await isSupported({ ...selection, networkImpl })) ? undefined : { networkImpl }
}

async function isSupported({
  backgroundApi: { serviceAccount },
  accountId = '',
  walletId: givenWalletId,
  accountImpl,
  featuresInfoCache: featuresInfo,
  networkImpl,
}: Selection & { networkImpl: string }): Promise<boolean> {
  const walletId = givenWalletId || accountHelpers.getWalletIdFromAccountId({ accountId })
  if (!walletId) {
    throw new KelvraInternalError(
      'checkAccountNetworkNotSupported: either accountId or walletId must be provided',
    )
  }
  // Comes before the check for single accounts, so a watching wallet passes on whatever network is
  // active and its accounts' impl isn't compared.
  if (accountHelpers.isWatchingWallet({ walletId })) return true
  if (accountHelpers.isOthersAccount({ accountId })) {
    const impl = accountImpl || (await serviceAccount.getDBAccountSafe({ accountId }))?.impl
    // An account whose impl can't be found passes. With a known impl it has to match: 'evm' on a
    // Bitcoin network is refused, and the caller gets { networkImpl: 'btc' }.
    return !impl || impl === IMPL_ALLNETWORKS || impl === networkImpl
  }
  if (!accountId && accountHelpers.isOthersWallet({ walletId })) return false
  // On a Bitcoin network the firmware isn't asked about at all. Elsewhere a wallet with
  // Bitcoin-only firmware is refused.
  return (
    networkImpl === IMPL_BTC ||
    !(await serviceAccount.isBtcOnlyFirmwareByWalletId({ walletId, featuresInfo }))
  )
}
