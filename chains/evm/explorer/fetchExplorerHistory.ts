import { HISTORY_PAGE_SIZE } from '@shared/constants/history'
import { UnreadableAnswerError } from '@shared/errors'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { newestFirst } from '@shared/helpers/readPastTime'
import { getTimeDurationMs, wait } from '@shared/helpers/timingHelpers'
import { httpClient } from '@shared/request/httpClient'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import type { ExplorerHistory } from '../../base/types'
import { buildExplorerHistory } from './buildExplorerHistory'
import type { ExplorerRow } from './buildExplorerHistory'

/** What the account signed, the moves of its tokens, and the coins that contracts passed on to it. */
const actions = ['txlist', 'tokentx', 'txlistinternal'] as const

/** The last answer to each question. Without it, what was shown would be gone whenever an explorer has too much to do. */
const lastRows = new Map<string, ExplorerRow[]>()
const mostKept = 100

/** The lists that most explorers of EVM networks answer in one common form. An explorer without them has nothing. */
export async function fetchExplorerHistory({
  network,
  accountAddress,
}: {
  network: ServerNetwork
  accountAddress: string
}): Promise<ExplorerHistory | undefined> {
  if (!network.explorerURL) return undefined
  const url = `${network.explorerURL.replace(/\/+$/, '')}/api`
  const ask = async (action: string): Promise<ExplorerRow[] | undefined> => {
    const list = { page: 1, offset: HISTORY_PAGE_SIZE, sort: 'desc' }
    const params = { module: 'account', action, address: accountAddress, ...list }
    try {
      const reply = await httpClient.get<unknown>(url, { params, timeout: getTimeDurationMs({ seconds: 5 }) })
      return readRows(reply.data)
    } catch {
      return undefined
    }
  }
  const answers = await Promise.all(actions.map(ask))
  const isThere = answers.some((rows) => rows)
  if (isThere && answers.includes(undefined)) {
    // Many take only a few questions a second, or one at a time.
    await wait(getTimeDurationMs({ seconds: 1 }))
    for (const [index, rows] of answers.entries()) answers[index] = rows ?? (await ask(actions[index]))
  }
  const [transactions, tokenMoves = [], coinMoves = []] = answers.map((rows, index) =>
    keepRows([url, actions[index], accountAddress].join(' '), rows),
  )
  // Who signed a move isn't known without them.
  if (!transactions) return undefined
  try {
    return {
      ...buildExplorerHistory({
        network,
        accountAddress,
        transactions,
        isOld: !answers[0],
        tokenMoves,
        coinMoves,
      }),
      isIncomplete: answers.includes(undefined),
    }
  } catch {
    return undefined
  }
}

function keepRows(key: string, rows = lastRows.get(key)): ExplorerRow[] | undefined {
  lastRows.delete(key)
  if (rows) lastRows.set(key, rows)
  const [oldest] = lastRows.keys()
  if (lastRows.size > mostKept && oldest !== undefined) lastRows.delete(oldest)
  return rows
}

/**
 * What an explorer refuses comes with a text in place of the list, which is empty where there is nothing. Some give ten
 * thousand rows whatever they are asked for, which would keep the page busy for many seconds.
 */
function readRows(reply: unknown): ExplorerRow[] {
  if (!isPlainObject(reply) || !Array.isArray(reply.result)) {
    throw new UnreadableAnswerError('The explorer gave no list')
  }
  const rows: unknown[] = reply.result
  return rows
    .filter(isPlainObject)
    .toSorted(newestFirst(({ timeStamp }) => Number(timeStamp) * 1000))
    .slice(0, HISTORY_PAGE_SIZE)
    .map((row) => Object.fromEntries(Object.entries(row).map(([name, value]) => [name, String(value ?? '')])))
}
