import { HardwareErrorCode } from '@shared/errors/HardwareErrorCode'
import type { DeviceMode, SdkMessage } from '../../definitions/events'
import { HardwareError } from '../../definitions/HardwareError'
import type { VersionRanges } from '../../facts/capabilityRules'
import type { MethodContext } from './MethodContext'
import type { MethodDevice, TypedCall } from './MethodDevice'
import { checkVersion } from './preCheckDeviceSupport'

/** What every call may carry beside its method's own parameters. */
export type CommonPayload = {
  method: string
  connectId?: string
  deviceId?: string
  passphraseState?: string
  useEmptyPassphrase?: boolean
  skipPassphraseCheck?: boolean
  initSession?: boolean
  detectBootloaderDevice?: boolean
  /** Nobody asked for the call: it doesn't take the device from another one, but waits for its end. */
  isSilent?: boolean
}

export type CallMessage<Params extends object = object> = {
  id: number
  type: string
  payload: CommonPayload & Params
}

/** Tells the SDK's user something while a method runs. */
export type PostMessage = (message: SdkMessage) => void

/**
 * One operation of the SDK. Each call gets an object of its own: `init` checks the parameters before any device is
 * asked, `run` does the work on the device.
 */
export abstract class BaseMethod<Params extends object = object, Result = unknown> {
  readonly responseID: number
  readonly payload: CommonPayload & Params
  readonly name: string
  readonly connectId: string | undefined
  readonly deviceId: string | undefined
  /** Ends a method that makes several calls, between them. */
  abortController: AbortController | undefined

  useDevice = true
  /** The wallet of the call's passphrase has to be open. */
  useDevicePassphraseState = true
  /** A device that isn't the call's, or was reset since, is refused. */
  checkDeviceId = false
  skipForceUpdateCheck = false
  /** A model without a version range is refused. */
  strictCheckDeviceSupport = false
  allowDeviceMode: readonly DeviceMode[] = []
  requireDeviceMode: readonly DeviceMode[] = []
  /** Has the session prepare the keys of Cardano. */
  deriveCardano = false

  private boundDevice: MethodDevice | undefined
  private boundContext: MethodContext | undefined
  postMessage: PostMessage = () => undefined

  constructor({ id, payload }: CallMessage<Params>) {
    this.responseID = id
    this.payload = payload
    this.name = payload.method
    this.connectId = payload.connectId
    this.deviceId = payload.deviceId
  }

  abstract init(): void
  abstract run(): Promise<Result>

  getVersionRange(): VersionRanges {
    return {}
  }

  get device(): MethodDevice {
    if (!this.boundDevice) throw new HardwareError(HardwareErrorCode.DeviceNotFound)
    return this.boundDevice
  }

  set device(device: MethodDevice) {
    this.boundDevice = device
  }

  get context(): MethodContext {
    if (!this.boundContext) throw new HardwareError(HardwareErrorCode.DeviceListNotInitialized)
    return this.boundContext
  }

  set context(context: MethodContext) {
    this.boundContext = context
  }

  protected readonly typedCall: TypedCall = (type, resType, message) =>
    this.device.commands.typedCall(type, resType, message)

  /** For what needs newer firmware than the method itself. */
  protected checkFeatureVersionLimit(
    condition: boolean,
    getVersionRange: () => VersionRanges,
    { strictCheckDeviceSupport = false }: { strictCheckDeviceSupport?: boolean } = {},
  ): void {
    if (!condition) return
    const { features } = this.device
    checkVersion({ features, name: this.name, getVersionRange, isStrict: strictCheckDeviceSupport })
  }
}
