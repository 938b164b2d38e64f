/*
 * Reads an account's address and public key from its vault and shapes them into query parameters;
 * the key goes along only on Bitcoin networks, and elsewhere its field is absent.
 */
import { vaultFactory } from '@chains/vaultFactory'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { EarnAccountParam } from '@shared/types/earn'

/** An account as the lists of positions ask about it. */
export async function describeEarnAccount({
  accountId,
  networkId,
}: {
  accountId: string
  networkId: string
}): Promise<EarnAccountParam> {
  const vault = await vaultFactory.getVault({ accountId, networkId })
  const { address: accountAddress, pub } = await vault.getAccount()
  return { accountAddress, networkId, ...(networkHelpers.isBTCNetwork(networkId) && { publicKey: pub }) }
}
