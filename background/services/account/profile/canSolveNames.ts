import type { BackgroundApi } from '@background/api/BackgroundApi'
import { vaultFactory } from '@chains/vaultFactory'

/** Whether names can be looked up on a network, by the chain or by the server. Who can answers also for no name. */
export async function canSolveNames({
  backgroundApi: { serviceNameResolver },
  networkId,
}: {
  backgroundApi: BackgroundApi
  networkId: string
}): Promise<boolean> {
  const vault = await vaultFactory.getChainOnlyVault({ networkId })
  const query = { name: '' }
  const answer =
    (await vault.resolveDomainName(query)) ?? (await serviceNameResolver.resolveName({ ...query, networkId }))
  return answer !== undefined
}
