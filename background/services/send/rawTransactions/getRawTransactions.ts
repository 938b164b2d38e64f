/*
 * Fetches raw transactions for a list of ids in chunks, several requests at a time, and merges the
 * partial maps into one. Each chunk retries by itself, so a failure repeats one request and not
 * the whole list. A chunk that rejects in the end fails the whole call through Promise.all.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { ServerReply, ServerRequest } from '@shared/endpoints/serverCalls'
import { getErrorText } from '@shared/errors/getErrorText'
import { retry } from '@shared/helpers/retry'
import { Semaphore } from '@shared/helpers/Semaphore'
import { splitIntoChunks } from '@shared/helpers/splitIntoChunks'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { defaultLogger } from '@shared/logger/defaultLogger'

type RawTransactions = ServerReply<'fetchRawTransactions'>['transactionMap']

const chunkSize = 10
const requestsAtOnce = 5
const retries = 5

/** By transaction id. */
export async function getRawTransactions({
  backgroundApi,
  networkId,
  txids,
}: {
  backgroundApi: BackgroundApi
  networkId: string
  txids: string[]
}): Promise<RawTransactions> {
  // Made anew for each call, so the limit holds within one call and not across several.
  const semaphore = new Semaphore(requestsAtOnce)
  const maps = await Promise.all(
    splitIntoChunks({ items: txids, size: chunkSize }).map((hashList) =>
      semaphore.runExclusive(() => fetchChunk({ backgroundApi, networkId, hashList })),
    ),
  )
  return Object.assign({}, ...maps)
}

function fetchChunk({
  backgroundApi: { callServer },
  ...request
}: ServerRequest<'fetchRawTransactions'> & { backgroundApi: BackgroundApi }): Promise<RawTransactions> {
  let attemptNumber = 0
  return retry({
    retries,
    firstWaitMs: getTimeDurationMs({ seconds: 3 }),
    run: async () => {
      const timeout = getTimeDurationMs({ minute: 1 })
      return (await callServer('fetchRawTransactions', request, { timeout })).transactionMap
    },
    onFailure: (error) => {
      // Counts from 1 for the log: after the first failure retriesLeft is 5 + 1 - 1 = 5, after the
      // sixth it is 0.
      attemptNumber += 1
      defaultLogger.transaction.send.rawTxFetchFailed({
        network: request.networkId,
        txids: request.hashList,
        error: getErrorText(error),
        attemptNumber,
        retriesLeft: retries + 1 - attemptNumber,
      })
    },
  })
}
