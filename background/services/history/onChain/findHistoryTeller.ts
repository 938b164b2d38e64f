import type { BackgroundApi } from '@background/api/BackgroundApi'

/** Who tells what accounts did on a network. An explorer doesn't know of all networks, and may not answer. */
type HistoryTeller = 'server' | 'explorer' | 'nobody'

export async function findHistoryTeller({
  backgroundApi: { serviceNetwork },
  networkId,
}: {
  backgroundApi: BackgroundApi
  networkId: string
}): Promise<HistoryTeller> {
  const { onChainHistoryDisabled } = await serviceNetwork.getVaultSettings({ networkId })
  if (onChainHistoryDisabled) return 'nobody'
  return (await serviceNetwork.isCustomNetwork({ networkId })) ? 'explorer' : 'server'
}
