import type { BackgroundApi } from '@background/api/BackgroundApi'
import { vaultFactory } from '@chains/vaultFactory'
import { EServiceEndpointEnum } from '@shared/endpoints/EServiceEndpointEnum'
import { serverCalls } from '@shared/endpoints/serverCalls'
import type { ServerReply, ServerRequest } from '@shared/endpoints/serverCalls'
import { KelvraLocalError, KelvraServerApiError } from '@shared/errors'
import type { OnChainHistoryList } from '@shared/types/onChainHistory'
import type { ServerApiEnvelope } from '@shared/types/serverApiEnvelope'
import { fetchExplorerHistory } from './explorer/fetchExplorerHistory'
import type { HistoryPage } from './HistoryPage'

type Query = {
  backgroundApi: BackgroundApi
  accountId: string
  request: ServerRequest<'fetchHistory'> & { accountAddress: string }
}

type HistoryList = OnChainHistoryList & Pick<HistoryPage, 'isFromExplorer'>

const EXPIRED_TOKEN = 50_401

const nothing: OnChainHistoryList = { data: [], tokens: {}, nfts: {}, addressMap: {}, hasMore: false }

/** From the wallet server or, where that can't tell, from the network's block explorer. */
export async function fetchHistoryList(query: Query): Promise<HistoryList> {
  const { backgroundApi, accountId, request } = query
  const { networkId } = request
  const { serviceNetwork } = backgroundApi
  const { onChainHistoryDisabled } = await serviceNetwork.getVaultSettings({ networkId })
  if (onChainHistoryDisabled) return nothing

  const askExplorer = async () => {
    const list = await fetchExplorerHistory({ ...request, backgroundApi })
    return { ...(list ?? nothing), isFromExplorer: true }
  }
  if (await serviceNetwork.isCustomNetwork({ networkId })) return askExplorer()
  try {
    return await askServer(query)
  } catch (error) {
    if (!(error instanceof KelvraServerApiError) || error.code !== EXPIRED_TOKEN) return askExplorer()
  }
  await (await vaultFactory.getVault({ accountId, networkId })).exchangeToken()
  return askServer(query)
}

async function askServer({
  backgroundApi: { serviceAccountProfile },
  accountId,
  request,
}: Query): Promise<OnChainHistoryList> {
  const [client, headers] = await Promise.all([
    serviceAccountProfile.getClient(EServiceEndpointEnum.Wallet),
    serviceAccountProfile._getWalletTypeHeader({ accountId }),
  ])
  const reply = await client.post<ServerApiEnvelope<ServerReply<'fetchHistory'>>>(
    serverCalls.fetchHistory.path,
    request,
    { headers },
  )
  const list = reply.data.data
  if (!Array.isArray(list?.data)) throw new KelvraLocalError('The server gave no history')
  return list
}
