/*
 * Builds the page's requests on top of a host if there is a greeting, and without a host
 * otherwise. The greeting's first word names the key; its second is the challenge answered
 * whenever a caller passes none.
 */
import type { Requests } from '../ports/requests'
import { createRequestsThroughHost } from '../common/createRequestsThroughHost'
import { getHostGreeting } from './hostGreeting'
import { createHostKey } from './hostKey'

export const createBrowserRequests = (): Requests => {
  const greeting = getHostGreeting()
  if (!greeting) return createRequestsThroughHost({ host: undefined })
  const [name, firstChallenge] = greeting.split(' ')
  const key = createHostKey({ name })
  return createRequestsThroughHost({
    host: {
      origin: location.origin,
      storeKeyAgain: key.storeAgain,
      getToken: ({ challenge = firstChallenge }) => key.answer(challenge),
    },
  })
}
