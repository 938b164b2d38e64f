import { hostTokenMeta } from '../ports/hostProtocol'
import type { Requests } from '../ports/requests'
import { createRequestsThroughHost } from '../common/createRequestsThroughHost'

/** The device host leaves its token in the page it serves; without one the page stands alone. */
export const createBrowserRequests = (): Requests => {
  const token = document.querySelector<HTMLMetaElement>(`meta[name="${hostTokenMeta}"]`)?.content
  return createRequestsThroughHost({ host: token ? { origin: location.origin, token } : undefined })
}
