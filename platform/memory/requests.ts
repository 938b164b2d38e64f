import { createRequestsThroughHost } from '../browser/requestsThroughHost'
import type { DeviceHost } from '../browser/requestsThroughHost'
import type { Requests } from '../ports/requests'

/** Real requests from Node: directly, or through a device host that the test started. */
export const createMemoryRequests = ({ host }: { host?: DeviceHost } = {}): Requests =>
  createRequestsThroughHost({ host })
