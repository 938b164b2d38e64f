import type { BackgroundApi } from '@background/api/BackgroundApi'
import { EServiceEndpointEnum } from '@shared/endpoints/EServiceEndpointEnum'
import { serverCalls } from '@shared/endpoints/serverCalls'
import type { ServerReply, ServerRequest } from '@shared/endpoints/serverCalls'
import { getErrorText } from '@shared/errors/getErrorText'
import { retry } from '@shared/helpers/retry'
import { Semaphore } from '@shared/helpers/Semaphore'
import { splitIntoChunks } from '@shared/helpers/splitIntoChunks'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { defaultLogger } from '@shared/logger/defaultLogger'
import type { ServerApiEnvelope } from '@shared/types/serverApiEnvelope'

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
  const semaphore = new Semaphore(requestsAtOnce)
  const maps = await Promise.all(
    splitIntoChunks({ items: txids, size: chunkSize }).map((hashList) =>
      semaphore.runExclusive(() => fetchChunk({ backgroundApi, networkId, hashList })),
    ),
  )
  return Object.assign({}, ...maps)
}

function fetchChunk({
  backgroundApi: { serviceSend },
  ...body
}: ServerRequest<'fetchRawTransactions'> & { backgroundApi: BackgroundApi }): Promise<RawTransactions> {
  let attemptNumber = 0
  return retry({
    retries,
    firstWaitMs: getTimeDurationMs({ seconds: 3 }),
    run: async () => {
      const client = await serviceSend.getClient(EServiceEndpointEnum.Wallet)
      const reply = await client.post<ServerApiEnvelope<ServerReply<'fetchRawTransactions'>>>(
        serverCalls.fetchRawTransactions.path,
        body,
        { timeout: getTimeDurationMs({ minute: 1 }) },
      )
      return reply.data.data.transactionMap
    },
    onFailure: (error) => {
      attemptNumber += 1
      defaultLogger.transaction.send.rawTxFetchFailed({
        network: body.networkId,
        txids: body.hashList,
        error: getErrorText(error),
        attemptNumber,
        retriesLeft: retries + 1 - attemptNumber,
      })
    },
  })
}
