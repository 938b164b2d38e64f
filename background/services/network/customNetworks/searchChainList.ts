import type { ServerNetwork } from '@shared/types/serverNetwork'
import type { BackgroundApi } from '../../../api/BackgroundApi'

/** What is publicly known of a chain, as the server tells it. */
export async function searchChainList({
  backgroundApi: { callServer },
  chainId,
}: {
  backgroundApi: BackgroundApi
  chainId: number
}): Promise<ServerNetwork | undefined> {
  const networks = await callServer('searchChainList', { keywords: chainId, showTestNet: true })
  return networks.find((network) => Number(network.chainId) === chainId)
}
