/*
 * Takes a call's payload, finds its method, and runs it either on its own or with a device,
 * turning every outcome into a success or failure response. With a device, the call first becomes
 * the owner of the connect id, then connects, checks the device, opens the wallet if needed, and
 * only then runs the method. One abort controller per call ties together the waiting, the prompts
 * and the device session, so cancelling, disposing or a newer call all end it the same way.
 */
import { HardwareErrorCode } from '@shared/errors/HardwareErrorCode'
import { createDeferred, type Deferred } from '../definitions/createDeferred'
import type { UiResponse } from '../definitions/events'
import { DEVICE, IFRAME, UI_REQUEST } from '../definitions/events'
import { HardwareError, toErrorPayload, TypedError } from '../definitions/HardwareError'
import type { Features } from '../facts/Features'
import type { SdkResponse } from '../HardwareSDK'
import { createLog } from '../log/coreLog'
import { findMethod } from '../methods/findMethod'
import type { BaseMethod, CallMessage, PostMessage } from '../methods/frame/BaseMethod'
import { handleSkippableHardwareError } from '../methods/frame/handleSkippableHardwareError'
import type { ReleaseSource } from '../releases/ReleaseSource'
import { Device } from '../session/Device'
import { isConnectionLost } from '../session/isConnectionLost'
import { SessionCache } from '../session/SessionCache'
import { untilAborted } from '../session/untilAborted'
import type { TransportManager } from '../transport/TransportManager'
import { checkDevice } from './checkDevice'
import { createDevicePrompts } from './createDevicePrompts'
import { openWallet } from './openWallet'
import { Prompts } from './Prompts'

type CallParams = CallMessage['payload']

const firmwareMethods = [
  'firmwareUpdateV2',
  'firmwareUpdateV3',
  'checkFirmwareRelease',
  'checkBootloaderRelease',
  'checkBLEFirmwareRelease',
]

const log = createLog('Core')

/**
 * `ending` stops the call; `over` resolves once it has cleaned up, which is what silent calls wait
 * for.
 */
type Owner = { ending: AbortController; over: Deferred<void> }

/**
 * Runs the calls. A device belongs to one call at a time: the newest one, which ends the one before. Whoever ends a
 * call aborts its controller, and with it its exchange, its questions and its attempt to connect.
 */
export class Core {
  private readonly transports: TransportManager
  private readonly releases: ReleaseSource
  private readonly post: PostMessage
  private readonly prompts: Prompts
  private readonly sessions = new SessionCache()
  /**
   * Holds calls without a device too, so `cancel` reaches more than the owners below.
   */
  private readonly running = new Set<AbortController>()
  /**
   * By connect id, the call that holds the device now.
   */
  private readonly owners = new Map<string, Owner>()
  /**
   * Entries stay after a call ends, so that `dispose` can release each device that was used.
   */
  private readonly connectIds = new Set<string>()
  private lastId = 0

  constructor({
    transports,
    releases,
    post,
  }: {
    transports: TransportManager
    releases: ReleaseSource
    post: PostMessage
  }) {
    this.transports = transports
    this.releases = releases
    this.post = post
    this.prompts = new Prompts(post)
  }

  async call(payload: CallParams): Promise<SdkResponse<unknown>> {
    const ending = new AbortController()
    this.running.add(ending)
    try {
      this.lastId += 1
      const method = findMethod({ id: this.lastId, type: IFRAME.CALL, payload })
      // Field names only; values such as `passphraseState` stay out of the log.
      log.debug('call', method.name, ...Object.keys(payload))
      method.abortController = ending
      method.postMessage = this.post
      method.init()
      const result = await (method.useDevice
        ? this.runWithDevice(method, ending)
        : this.run(method, ending.signal))
      log.debug('success', method.name)
      return { success: true, payload: result }
    } catch (caught) {
      // Whatever was thrown, even a plain string, ends as a failure response, so callers need no
      // catch.
      const error = TypedError(caught instanceof Error ? caught : String(caught))
      log.error('failure', String(payload.method), HardwareErrorCode[error.errorCode])
      return { success: false, payload: toErrorPayload(error, payload) }
    } finally {
      this.running.delete(ending)
    }
  }

  /** Ends the calls of all devices. */
  cancel(): void {
    this.endAll(new HardwareError(HardwareErrorCode.CallQueueActionCancelled))
    this.post({ type: UI_REQUEST.CLOSE_UI_WINDOW })
  }

  uiResponse(response: UiResponse): void {
    this.prompts.answer(response)
  }

  dispose(): void {
    this.endAll(new HardwareError(HardwareErrorCode.CallQueueActionCancelled))
    // The releases are started but not awaited.
    for (const connectId of this.connectIds) void this.transports.getTransport().release(connectId)
  }

  private run(method: BaseMethod, signal: AbortSignal): Promise<unknown> {
    method.context = {
      transports: this.transports,
      releases: this.releases,
      // A method that runs without a device but asks for one fails here.
      getDevice: () => {
        throw new HardwareError(HardwareErrorCode.DeviceNotFound)
      },
    }
    return untilAborted(signal, method.run())
  }

  private async runWithDevice(method: BaseMethod, ending: AbortController): Promise<unknown> {
    const { transports, releases, sessions, prompts, post } = this
    const { payload } = method
    const { signal } = ending
    const connectId = method.connectId || (await untilAborted(signal, this.findOnlyDevice(method.name)))
    // A loop, because several silent calls may wait for the same owner. The first to wake takes
    // the device, and the others must find it taken and wait again.
    while (payload.isSilent && this.owners.has(connectId)) {
      await untilAborted(signal, Promise.resolve(this.owners.get(connectId)?.over.promise))
    }
    signal.throwIfAborted()

    // Nothing is awaited from here until the new owner is stored, so two calls can't both take the
    // device as free.
    const before = this.owners.get(connectId)
    before?.ending.abort(new HardwareError(HardwareErrorCode.DeviceInterruptedFromOutside))
    const owner: Owner = { ending, over: createDeferred() }
    this.owners.set(connectId, owner)
    this.connectIds.add(connectId)
    const device = new Device({
      connectId,
      transports,
      sessions,
      signal,
      createPrompts: (asking) => createDevicePrompts({ device: asking, payload, prompts, post, signal }),
    })
    method.device = device
    method.context = { transports, releases, getDevice: () => device }
    try {
      // Not awaited: the check below uses whatever releases are known once the device is
      // connected.
      void releases.refresh()
      const features = await this.connect(device, method)
      checkDevice(features, method, releases.current)
      post({ type: DEVICE.FEATURES, payload: { features } })
      if (method.useDevicePassphraseState) await openWallet(device, payload)
      // Awaited inside the try, so that a failing method still reaches the catch and the cleanup
      // comes after its end.
      return await untilAborted(signal, method.run())
    } catch (error) {
      // Or the device may go on asking for what nobody waits for.
      ending.abort(error)
      throw handleSkippableHardwareError(error, device, method) ?? error
    } finally {
      // A replaced call gets here after its successor is stored. If B took over from A, A finds
      // B's entry and must leave it, or the device would look free while B uses it.
      if (this.owners.get(connectId) === owner) this.owners.delete(connectId)
      // After the delete, so that waiting calls wake to a map that is already up to date.
      owner.over.resolve()
      prompts.uncover()
    }
  }

  private async connect(device: Device, method: BaseMethod): Promise<Features> {
    const { deriveCardano, deviceId, payload } = method
    const { initSession, passphraseState, useEmptyPassphrase } = payload
    // An empty string and undefined differ: the first names the wallet with the empty passphrase,
    // the second names none.
    const known = passphraseState || (useEmptyPassphrase ? '' : undefined)
    // `initSession` wins over any known state, so "abc" is then passed on as undefined.
    const options = { deviceId, passphraseState: initSession ? undefined : known, deriveCardano }
    await device.acquire()
    try {
      // Without the await, a rejection would skip the catch below and never be tried again.
      return await device.initialize(options)
    } catch (error) {
      // The connection may have been lost since the last call. Nothing was asked yet that could be asked twice.
      if (!isConnectionLost(error)) throw error
      // One retry only; a second failure goes to the caller.
      await device.acquire({ isRestarted: true })
      return device.initialize(options)
    }
  }

  /** For calls that don't know their device yet. */
  private async findOnlyDevice(methodName: string): Promise<string> {
    const { descriptors } = await this.transports.getTransport().enumerate()
    const { DeviceNotFound, FirmwareUpdateLimitOneDevice, SelectDevice } = HardwareErrorCode
    const [only, ...others] = descriptors
    if (!only) throw new HardwareError(DeviceNotFound)
    if (others.length === 0) return only.id
    // With two devices, "firmwareUpdateV3" gets the limit error, while a method outside the list
    // is told to select a device.
    throw new HardwareError(
      firmwareMethods.includes(methodName) ? FirmwareUpdateLimitOneDevice : SelectDevice,
    )
  }

  private endAll(reason: HardwareError): void {
    // Aborting only signals; each call removes itself from the set when it finishes.
    for (const ending of this.running) ending.abort(reason)
  }
}
