import { vaultFactory } from '@chains/vaultFactory'

/** In the form in which the chain compares addresses. What it can't read stays as it is. */
export async function normalizeAddress({
  networkId,
  address,
}: {
  networkId: string
  address: string
}): Promise<string> {
  try {
    const vault = await vaultFactory.getChainOnlyVault({ networkId })
    return await vault.normalizeAddress(address)
  } catch {
    return address
  }
}
