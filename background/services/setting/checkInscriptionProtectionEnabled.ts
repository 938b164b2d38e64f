/*
 * Answers from the network, the derivation path and the address, looking the account up only when
 * it has to.
 */
import { isTaprootAddress, isTaprootPath } from '@shared/accounts/taproot'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { BackgroundApi } from '../../api/BackgroundApi'

/** Whether an account can hold inscriptions, which must not be spent as ordinary coins. */
export async function checkInscriptionProtectionEnabled({
  backgroundApi: { serviceAccount },
  networkId,
  accountId,
  mergeDeriveAssetsEnabled,
}: {
  backgroundApi: BackgroundApi
  networkId: string | undefined
  accountId: string | undefined
  mergeDeriveAssetsEnabled?: boolean
}): Promise<boolean> {
  if (!networkId || !accountId || !networkHelpers.isBTCNetwork(networkId)) return false
  // With derivations merged, one account's path doesn't settle it.
  if (mergeDeriveAssetsEnabled) return true
  const { path, address } = await serviceAccount.getAccount({ networkId, accountId })
  // Either is enough: a Taproot address counts even if the path doesn't show it.
  return isTaprootPath(path) || isTaprootAddress(address)
}
