import type { DeviceHandlers } from '../firmware/DeviceSide'
import { bitcoinHandlers } from './bitcoin/handlers'
import { keyHandlers } from './keys'
import { confluxHandlers } from './conflux'
import { evmHandlers } from './evm/handlers'
import { nearHandlers } from './near'

/** One file for each chain. Loaded when the device is first asked for one of them. */
export const chainHandlers: DeviceHandlers = {
  ...evmHandlers,
  ...confluxHandlers,
  ...keyHandlers,
  ...bitcoinHandlers,
  ...nearHandlers,
}
