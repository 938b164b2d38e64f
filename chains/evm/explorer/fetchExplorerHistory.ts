import { HISTORY_PAGE_SIZE } from '@shared/constants/history'
import { KelvraLocalError } from '@shared/errors'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { httpClient } from '@shared/request/httpClient'
import type { OnChainHistoryList } from '@shared/types/onChainHistory'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import { buildExplorerHistory } from './buildExplorerHistory'
import type { ExplorerRow } from './buildExplorerHistory'

/** The lists that most explorers of EVM networks answer in one common form. An explorer without them has nothing. */
export async function fetchExplorerHistory({
  network,
  accountAddress,
}: {
  network: ServerNetwork
  accountAddress: string
}): Promise<OnChainHistoryList | undefined> {
  if (!network.explorerURL) return undefined
  const url = `${network.explorerURL.replace(/\/+$/, '')}/api`
  const ask = async (action: string): Promise<ExplorerRow[]> => {
    const list = { page: 1, offset: HISTORY_PAGE_SIZE, sort: 'desc' }
    const params = { module: 'account', action, address: accountAddress, ...list }
    const reply = await httpClient.get<unknown>(url, { params, timeout: getTimeDurationMs({ seconds: 10 }) })
    return readRows(reply.data)
  }
  try {
    const [transactions, tokenMoves] = await Promise.all([
      ask('txlist'),
      // Some explorers know no tokens, or take one question at a time.
      ask('tokentx').catch(() => undefined),
    ])
    if (!tokenMoves && transactions.length === 0) return undefined
    return buildExplorerHistory({ network, accountAddress, transactions, tokenMoves: tokenMoves ?? [] })
  } catch {
    return undefined
  }
}

/**
 * What an explorer refuses comes with a text in place of the list, which is empty where there is nothing. Some give ten
 * thousand rows whatever they are asked for, which would keep the page busy for many seconds.
 */
function readRows(reply: unknown): ExplorerRow[] {
  if (!isPlainObject(reply) || !Array.isArray(reply.result)) {
    throw new KelvraLocalError('The explorer gave no list')
  }
  const rows: unknown[] = reply.result
  return rows
    .filter(isPlainObject)
    .toSorted((a, b) => (Number(b.timeStamp) || 0) - (Number(a.timeStamp) || 0))
    .slice(0, HISTORY_PAGE_SIZE)
    .map((row) => Object.fromEntries(Object.entries(row).map(([name, value]) => [name, String(value ?? '')])))
}
