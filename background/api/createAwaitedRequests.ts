import { BridgeError, createTimeoutError } from '@bridge/bridgeErrors'
import type { AwaitedRequest, JsBridgeRequest } from '@bridge/messages'
import { runAfter } from '@shared/helpers/timingHelpers'

/** Less than the ten minutes after which a page gives up: nobody may confirm what counts as failed there. */
const longestWait = 590_000

const createGoneError = () => new BridgeError({ code: 4900, message: 'The page that asked is gone' })

type Page = Pick<JsBridgeRequest, 'origin' | 'remoteId'>

/** Knows which page a frame shows, and so which requests are still waited for. */
export function createAwaitedRequests() {
  const waiting = new Set<{ page: Page; end: AbortController }>()
  let current: Page = {}

  const isCurrent = (page: Page) => page.origin === current.origin && page.remoteId === current.remoteId
  const showPage = (page: Page) => {
    current = page
    for (const request of waiting) if (!isCurrent(request.page)) request.end.abort(createGoneError())
  }

  return {
    readOrigin: () => current.origin,
    /** Its last words may come after the first ones of the next page. */
    pageLeft: (page: Page): void => {
      if (isCurrent(page)) showPage({})
    },
    close: () => showPage({}),
    /** Hands a request on with the signal that it isn't waited for any more. */
    answer: async <Answer>(
      message: JsBridgeRequest,
      answer: (request: AwaitedRequest) => Promise<Answer>,
    ): Promise<Answer> => {
      const { origin, remoteId } = message
      const page = { origin, remoteId }
      // The first words of a new page: the one before is gone.
      if (!isCurrent(page)) showPage(page)
      const request = { page, end: new AbortController() }
      const endTimer = runAfter(longestWait, () => request.end.abort(createTimeoutError()))
      waiting.add(request)
      try {
        return await answer({ ...message, signal: request.end.signal })
      } finally {
        endTimer()
        waiting.delete(request)
      }
    },
  }
}
