import type { ChainCalls } from '@hardware-sdk/core/HardwareSDK'
import { chainMethods } from '@hardware-sdk/core/methods/index'
import { createDeviceState, type DeviceState } from '../firmware/DeviceState'
import type { DeviceHandlers, Question } from '../firmware/DeviceSide'
import { createConnectedSdk } from './createConnectedSdk'
import { createSimulatedDevice } from './createSimulatedDevice'

type Options = Partial<DeviceState> & {
  /** What the device's owner does with a question: true is Confirm. */
  press?: (question: Question) => boolean
  /** Takes the place of what the device knows of chains. */
  handlers?: DeviceHandlers
}

/** The SDK as keyrings call it, with the device of `testDeviceParams` at the other end of its Bluetooth. */
export function createDeviceSdk(options?: Options): ChainCalls
export function createDeviceSdk({ press, handlers, ...state }: Options = {}): object {
  const device = createSimulatedDevice({
    state: createDeviceState({ bluetoothId: 'connect', deviceId: 'device', pin: undefined, ...state }),
    answers: { confirm: press },
    ...(handlers && { loadChain: async () => handlers }),
  })
  const connecting = createConnectedSdk({ devices: [device] })
  const createCall = (method: string) => async (connectId: string, deviceId: string, params: object) => {
    const { sdk } = await connecting
    return sdk.call({ ...params, method, connectId, deviceId })
  }
  return Object.fromEntries(Object.keys(chainMethods).map((method) => [method, createCall(method)]))
}
