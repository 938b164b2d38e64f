/*
 * Gets one page of raw history from whoever tells it for the network, and marks on it what
 * couldn't be learned. findHistoryTeller picks the source; a server that fails is replaced by the
 * explorer, except when its token has expired. Then the token is renewed and the server asked one
 * last time. Without any source, the number of stored entries decides whether older ones may
 * exist.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { ExplorerHistory } from '@chains/base/types'
import { vaultFactory } from '@chains/vaultFactory'
import { HISTORY_PAGE_SIZE } from '@shared/constants/history'
import type { ServerRequest } from '@shared/endpoints/serverCalls'
import { KelvraServerApiError, UnreadableAnswerError } from '@shared/errors'
import type { OnChainHistoryList } from '@shared/types/onChainHistory'
import { findHistoryTeller } from './findHistoryTeller'
import type { HistoryPage } from './HistoryPage'

type Query = {
  backgroundApi: BackgroundApi
  accountId: string
  request: ServerRequest<'fetchHistory'> & { accountAddress: string }
}

type HistoryList = OnChainHistoryList &
  Pick<HistoryPage, 'isFromExplorer' | 'isUnanswered' | 'untoldNetworkIds'>

const EXPIRED_TOKEN = 50_401

/**
 * Copies made by spreading share these arrays and maps, so a page's data must not be changed in
 * place.
 */
const nothing: ExplorerHistory = { data: [], tokens: {}, nfts: {}, addressMap: {}, hasMore: false }

/** From the wallet server or, where that can't tell, from the network's block explorer. */
export async function fetchHistoryList(query: Query): Promise<HistoryList> {
  const { backgroundApi, accountId, request } = query
  const { networkId } = request
  const teller = await findHistoryTeller({ backgroundApi, networkId })
  const untold = { untoldNetworkIds: [networkId] }
  /** This device keeps the latest payments only. */
  const tellNothing = async (): Promise<ExplorerHistory> => {
    const kept = await backgroundApi.simpleDb.localHistory.getAccountLocalHistoryConfirmedTxs(request)
    return { ...nothing, hasMore: kept.length >= HISTORY_PAGE_SIZE }
  }
  if (teller === 'nobody') return { ...(await tellNothing()), ...untold }

  const askExplorer = async (lack: Pick<HistoryPage, 'isUnanswered' | 'untoldNetworkIds'>) => {
    const vault = await vaultFactory.getVault({ accountId, networkId })
    const { isIncomplete = true, ...list } =
      (await vault.fetchExplorerHistory(request)) ?? (await tellNothing())
    return { ...list, ...(isIncomplete && lack), isFromExplorer: true }
  }
  if (teller === 'explorer') return askExplorer(untold)
  try {
    // The await keeps a rejection inside this try; a bare return would pass it to the caller.
    return await askServer(query)
  } catch (error) {
    if (!(error instanceof KelvraServerApiError) || error.code !== EXPIRED_TOKEN) {
      return askExplorer({ isUnanswered: true })
    }
  }
  await (await vaultFactory.getVault({ accountId, networkId })).exchangeToken()
  // Outside the try, so a second refusal is thrown and can't start another renewal.
  return askServer(query)
}

async function askServer({
  backgroundApi: { callServer },
  accountId,
  request,
}: Query): Promise<OnChainHistoryList> {
  const list = await callServer('fetchHistory', request, { accountId })
  // On the first try this error leads to the explorer, as it isn't an expired token.
  if (!Array.isArray(list?.data)) throw new UnreadableAnswerError('The server gave no history')
  return list
}
