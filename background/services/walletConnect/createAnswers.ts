import { runAndLogFailure } from '@background/api/runAndLogFailure'
import type { EngineTypes, ISignClient } from '@walletconnect/types'

type Answer = EngineTypes.RespondParams

const storageKey = 'answers'

/**
 * Answers that a site doesn't have yet are kept until it does, also over a restart: who isn't answered asks for the same
 * payment again.
 */
export async function createAnswers({ wallet }: { wallet: ISignClient }) {
  const { storage, relayer } = wallet.core
  const kept = new Map<number, Answer>(await storage.getItem<[number, Answer][]>(storageKey))
  const sending = new Set<number>()

  const store = () => storage.setItem(storageKey, [...kept])

  const deliver = async (answer: Answer) => {
    const { id } = answer.response
    if (sending.has(id)) return
    sending.add(id)
    try {
      await wallet.respond(answer)
    } finally {
      sending.delete(id)
      // A request that ran out, or whose session ended, can't be answered any more.
      const isWaiting = wallet.getPendingSessionRequests().some((request) => request.id === id)
      if (!isWaiting) kept.delete(id)
      await store()
    }
  }

  const send = async (answer: Answer): Promise<void> => {
    kept.set(answer.response.id, answer)
    await store()
    await deliver(answer)
  }
  const sendKept = () => {
    for (const answer of kept.values()) {
      void runAndLogFailure('A site could not be answered', () => deliver(answer))
    }
  }
  relayer.on('relayer_connect', sendKept)

  return {
    send,
    /** The user has answered this one already. */
    has: (id: number) => kept.has(id),
    stop: () => relayer.off('relayer_connect', sendKept),
  }
}
