import { createRequestsThroughHost } from '../common/createRequestsThroughHost'
import type { Requests } from '../ports/requests'

/** Real requests from Node: directly, or through a device host that the test started. */
export const createMemoryRequests = ({ host }: { host?: { origin: string; token: string } } = {}): Requests =>
  createRequestsThroughHost({
    host: host && { origin: host.origin, getToken: async () => host.token },
  })
