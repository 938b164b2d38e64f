import { createRequestsThroughHost } from '../common/createRequestsThroughHost'
import type { DeviceHost } from '../common/createRequestsThroughHost'
import type { Requests } from '../ports/requests'

/** Real requests from Node: directly, or through a device host that the test started. */
export const createMemoryRequests = ({ host }: { host?: DeviceHost } = {}): Requests =>
  createRequestsThroughHost({ host })
