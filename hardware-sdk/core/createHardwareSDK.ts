/*
 * Builds the object that the app uses to call methods and to listen. Calls go inwards: each
 * generated function folds its arguments into one object for `core.call`. Messages go outwards:
 * the core hands them to `post`, which passes them to the listeners by name. One core and one map
 * of listeners are shared by all members of the object.
 */
import { Core } from './calls/Core'
import { DEVICE, UI_EVENT } from './definitions/events'
import { getSupportMessageVersion } from './facts/getSupportMessageVersion'
import type { HardwareSDK, SdkMessage } from './HardwareSDK'
import type { PostMessage } from './methods/frame/BaseMethod'
import { chainMethods, deviceMethods, generalMethods } from './methods/index'
import { ReleaseSource } from './releases/ReleaseSource'
import type { Transport } from './transport/Transport'
import { TransportManager } from './transport/TransportManager'

/** Under their own names only: they ask nothing, or ask it once more. */
const toldApart: string[] = [DEVICE.BUTTON, DEVICE.FEATURES]

type Listener = (message: SdkMessage) => void

const mapNames = <Value>(table: object, create: (method: string) => Value): Record<string, Value> =>
  Object.fromEntries(Object.keys(table).map((method) => [method, create(method)]))

/** Over one way to the devices. Built by the methods' tables, from which its type follows, too. */
export function createHardwareSDK(transport: Transport): HardwareSDK
/**
 * Names that are made at run time can't be checked against `HardwareSDK`, so the body promises a
 * mere object and the signature above gives callers the full type. `satisfies` still checks the
 * members written by hand.
 */
export function createHardwareSDK(transport: Transport): object {
  const listeners = new Map<string, Set<Listener>>()
  const emit = (event: string, message: SdkMessage) =>
    listeners.get(event)?.forEach((listener) => listener(message))
  const post: PostMessage = (message) => {
    emit(message.type, message)
    // A PIN request is emitted twice, under its own name and as `UI_EVENT`, so a listener on both
    // gets it twice.
    if (!toldApart.includes(message.type)) emit(UI_EVENT, message)
  }
  const transports = new TransportManager({ transport, getVersion: getSupportMessageVersion })
  const releases = new ReleaseSource()
  const core = new Core({ transports, releases, post })

  // The ids and `method` come after `...params`, so a field of the same name in the parameters
  // can't redirect a call. Members written by hand follow the tables and would replace a generated
  // one of the same name.
  return {
    ...mapNames(
      chainMethods,
      (method) => (connectId: string, deviceId: string, params?: object) =>
        core.call({ ...params, connectId, deviceId, method }),
    ),
    ...mapNames(
      deviceMethods,
      (method) => (connectId: string, params?: object) => core.call({ ...params, connectId, method }),
    ),
    ...mapNames(generalMethods, (method) => (params?: object) => core.call({ ...params, method })),

    // Resolves as soon as `start` has returned; whatever that sets going isn't waited for.
    init: async (settings) => {
      releases.start(settings)
      return true
    },
    call: (params) => core.call(params),
    uiResponse: (response) => core.uiResponse(response),
    cancel: () => core.cancel(),
    on: (event, listener) => {
      // In a set, a listener that is added twice for an event is called once, and a single `off`
      // removes it.
      listeners.set(event, (listeners.get(event) ?? new Set()).add(listener))
    },
    off: (event, listener) => {
      listeners.get(event)?.delete(listener)
    },
    removeAllListeners: () => listeners.clear(),
    dispose: () => core.dispose(),
  } satisfies Partial<HardwareSDK>
}
