import type { BackgroundApi } from '@background/api/BackgroundApi'
import { vaultFactory } from '@chains/vaultFactory'

/** Whether names can be looked up on a network, by the chain or by the server. A silent one may do so soon. */
export async function canSolveNames({
  backgroundApi: { serviceNameResolver },
  networkId,
}: {
  backgroundApi: BackgroundApi
  networkId: string
}): Promise<boolean> {
  const vault = await vaultFactory.getChainOnlyVault({ networkId })
  const query = { name: '' }
  if (await vault.resolveDomainName(query)) return true
  return !(await serviceNameResolver.resolveName({ ...query, networkId }))?.isNotOffered
}
