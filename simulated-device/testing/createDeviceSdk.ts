import type { ChainCalls } from '@hardware-sdk/core/HardwareSDK'
import { chainMethods } from '@hardware-sdk/core/methods/index'
import { createDeviceState, type DeviceState } from '../firmware/DeviceState'
import type { DeviceHandlers, Question } from '../firmware/DeviceSide'
import { createConnectedSdk } from './createConnectedSdk'
import { createSimulatedDevice } from './createSimulatedDevice'

type Call = (connectId: string, deviceId: string, params: object) => Promise<unknown>

/** All that keyrings may call, each made by its name. */
export function createChainCalls(createCall: (method: string) => Call): ChainCalls
export function createChainCalls(createCall: (method: string) => Call): object {
  return Object.fromEntries(Object.keys(chainMethods).map((method) => [method, createCall(method)]))
}

type Options = Partial<DeviceState> & {
  /** What the device's owner does with a question: true is Confirm. */
  press?: (question: Question) => boolean
  /** Takes the place of what the device knows of chains. */
  handlers?: DeviceHandlers
}

/** The SDK as keyrings call it, with the device of `testDeviceParams` at the other end of its Bluetooth. */
export function createDeviceSdk({ press, handlers, ...state }: Options = {}): ChainCalls {
  const device = createSimulatedDevice({
    state: createDeviceState({ bluetoothId: 'connect', deviceId: 'device', pin: undefined, ...state }),
    answers: { confirm: press },
    ...(handlers && { loadChain: async () => handlers }),
  })
  const connecting = createConnectedSdk({ devices: [device] })
  return createChainCalls((method) => async (connectId, deviceId, params) => {
    const { sdk } = await connecting
    return sdk.call({ ...params, method, connectId, deviceId })
  })
}
