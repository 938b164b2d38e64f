/*
 * Opens the exchange and its feeds and returns the functions through which the host reaches them:
 * questions, actions, sockets, lookups of deposits and the end. All of them work on the one perps
 * object opened here.
 */
import { HttpError } from '../../HttpError'
import { answerExchange } from './answerExchange'
import { answerInfo } from './answerInfo'
import { createFeeds } from './createFeeds'
import { openPerps } from './openPerps'
import { Refusal } from './readMessage'

/** The exchange with all ways that lead to it. */
export const runPerps = async (place: Parameters<typeof openPerps>[0]) => {
  const perps = await openPerps(place)
  const feeds = createFeeds(perps)
  return {
    info: async (message: unknown): Promise<unknown> => {
      try {
        return answerInfo(perps, message)
      } catch (error) {
        // What was refused becomes a 422 with the same words, and other errors pass unchanged.
        // Actions get no such translation here.
        throw error instanceof Refusal ? new HttpError({ status: 422, message: error.message }) : error
      }
    },
    exchange: (message: unknown) => answerExchange(perps, message),
    connect: feeds.connect,
    look: perps.look,
    hasCredited: (txId: string): boolean => perps.members.deposits.has(txId),
    /** In dollars, as its owner's ledger says. */
    findCredit: (txId: string): string | undefined => {
      const { delta } = [...perps.histories.ledger.values()].flat().find(({ hash }) => hash === txId) ?? {}
      return delta?.type === 'deposit' ? delta.usdc : undefined
    },
    stop: async () => {
      // The feeds are made from perps, so they end before it does.
      feeds.stop()
      await perps.stop()
    },
  }
}
