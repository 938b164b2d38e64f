/*
 * Ties the exchange to the host's calls, HTTP answers and sockets, but starts it only when
 * something needs it. Whatever needs it running goes through open, which keeps one shared start.
 * After a page connects, a timer starts it early if its store already holds a state. Once stop was
 * called, no new start is possible.
 */
import { HttpError } from '../../HttpError'
import { readBody } from '../../readBody'
import { ServerError } from '../ServerError'
import { findChain } from '../wallet/readInput'
import type { Answer, StartService } from '../Service'
import { quoteDeposit } from './deposits/quoteDeposit'
import { readDepositState } from './deposits/readDepositState'

const longestMessage = 1_000_000
/** Until then, a page that has just been opened has the host to itself. */
const pauseMs = 3000

const readJson = (bytes: Uint8Array): unknown => {
  try {
    return JSON.parse(new TextDecoder().decode(bytes))
  } catch {
    throw new HttpError({ status: 422, message: 'The body must be JSON' })
  }
}

/** A perpetuals exchange on the test chain, under the paths of the real one. */
export const startPerps: StartService = ({ chains, openStore }) => {
  const served = chains.find(({ hasPerps }) => hasPerps)
  const findPlace = () => {
    if (served) return served
    throw new ServerError({ code: 501, message: 'No perpetuals are traded here' })
  }
  const start = async () => {
    const { runPerps } = await import('./runPerps')
    return runPerps({ served: findPlace(), openStore, now: Date.now })
  }
  let running: ReturnType<typeof start> | undefined
  let timer: ReturnType<typeof setTimeout> | undefined
  let isStopped = false

  const open = () => {
    if (isStopped) throw new Error('The host is ending')
    // Calls that come while it starts share this promise, so the exchange isn't opened twice on
    // the same store.
    running ??= start().catch((error: unknown) => {
      // The next call tries again.
      running = undefined
      // Those who already wait for this start still have to hear that it failed.
      throw error
    })
    return running
  }

  /** Whoever has positions there can't wait until somebody looks at them. */
  const resume = async () => {
    // A look into the store is enough: without a state there is nothing to resume, and the
    // exchange stays closed until the first call.
    const store = await openStore<string>('perps')
    if (store.doesExist('state')) await open()
  }

  const answerWith =
    (way: 'info' | 'exchange'): Answer =>
    async ({ request, response }) => {
      const message = readJson(await readBody({ request, maxBytes: longestMessage }))
      const answer = await (await open())[way](message)
      response
        .writeHead(200, { 'content-type': 'application/json', 'cache-control': 'no-store' })
        .end(JSON.stringify(answer))
    }

  return {
    calls: {
      fetchPerpConfig: async (home) => {
        const { describePerpConfig } = await import('./perpConfig')
        return describePerpConfig(findPlace(), home)
      },
      fetchPerpDepositQuote: quoteDeposit,
      fetchPerpDepositOrderStatus: async ({ input, chains }) =>
        readDepositState({
          perps: await open(),
          served: findChain({ input, chains }),
          txid: String(input.txId),
        }),
    },
    answers: { '/info': answerWith('info'), '/exchange': answerWith('exchange') },
    sockets: { '/ws': async (...upgrade) => (await open()).connect(...upgrade) },
    connect: () => {
      if (!served) return
      // Each connection begins the wait anew: pages opened two seconds apart lead to one resume,
      // three seconds after the later one.
      clearTimeout(timer)
      // It is tried again with the next call.
      timer = setTimeout(() => void resume().catch(() => undefined), pauseMs)
    },
    stop: async () => {
      // Comes first, so that a resume still waiting for the store fails in open instead of
      // starting an exchange that nobody would stop.
      isStopped = true
      clearTimeout(timer)
      // A start under way is awaited and then stopped. One that failed, or never began, leaves
      // nothing to stop.
      await (await running?.catch(() => undefined))?.stop()
    },
  }
}
