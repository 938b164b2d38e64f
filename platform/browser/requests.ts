import { hostMeta } from '../ports/hostProtocol'
import type { Requests } from '../ports/requests'
import { createRequestsThroughHost } from '../common/createRequestsThroughHost'
import { createHostKey } from './hostKey'

/** The device host introduces itself in the page it serves; without one the page stands alone. */
export const createBrowserRequests = (): Requests => {
  const greeting = document.querySelector<HTMLMetaElement>(`meta[name="${hostMeta}"]`)?.content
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
