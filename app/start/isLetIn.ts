import { platform } from '@platform/index'
import { removeStrangeWorkers } from './removeStrangeWorkers'

/** Whether the device host serves this browser. It takes a while, in which the rest of the start's code is read. */
export const isLetIn = removeStrangeWorkers().then(platform.requests.isLetIn)
