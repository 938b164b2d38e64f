import { devicePaths } from '@platform/ports/hostProtocol'
import type { StartService } from '../Service'
import { answerDeviceCall } from './answerDeviceCall'

/** Does what a page can't: requests to other origins, names, connections. */
export const startRelay: StartService = ({ ca }) => ({
  answers: Object.fromEntries(
    Object.values(devicePaths).map((path) => [
      path,
      (exchange) => answerDeviceCall({ path, ca, ...exchange }),
    ]),
  ),
})
