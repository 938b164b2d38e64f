/*
 * Finds devices by a Bluetooth scan and passes encoded, framed messages to one BleTransport per
 * device. A session is simply the device's id: acquire has to come first, and after release the id
 * is unknown again until the next acquire. Queueing, retries and reconnecting are left to
 * BleTransport.
 */
import type { Bluetooth } from '@platform/ports/bluetooth'
import { HardwareErrorCode } from '@shared/errors/HardwareErrorCode'
import { HardwareError } from '../core/definitions/HardwareError'
import type { Transport, TransportDescriptor } from '../core/transport/Transport'
import { bluetoothIds } from '../protocol/bluetoothIds'
import { frameMessage } from '../protocol/framing'
import { encodeMessage } from '../protocol/messageCodec'
import type { AnyMessage, MessageName, MessageOf } from '../protocol/messageTable'
import { BleTransport } from './BleTransport'
import { subscribeBleOn } from './subscribeBleOn'

/** Reaches devices over the phone's Bluetooth. */
export class PhoneBleTransport implements Transport {
  readonly name = 'PhoneBleTransport'
  private readonly bluetooth: Bluetooth
  private readonly scanTimeout: number
  private readonly devices = new Map<string, BleTransport>()

  constructor({ bluetooth, scanTimeout = 3000 }: { bluetooth: Bluetooth; scanTimeout?: number }) {
    this.bluetooth = bluetooth
    this.scanTimeout = scanTimeout
  }

  configure(): Promise<void> {
    return subscribeBleOn(this.bluetooth)
  }

  async enumerate(): Promise<{ descriptors: TransportDescriptor[] }> {
    await this.configure()
    const found = new Map<string, TransportDescriptor>()
    const end = new AbortController()
    // Ends the scan through its signal, after 3000 ms by default. If the scan stops earlier, the
    // finally block clears the timer.
    const timer = setTimeout(() => end.abort(), this.scanTimeout)
    try {
      await this.bluetooth.scan({
        service: bluetoothIds.service,
        signal: end.signal,
        // A device seen twice keeps one entry, with the latest name.
        onFound: ({ id, name = '' }) => found.set(id, { id, name }),
      })
    } catch (error) {
      throw new HardwareError(
        HardwareErrorCode.BleScanError,
        undefined,
        error instanceof Error ? error : undefined,
      )
    } finally {
      clearTimeout(timer)
    }
    return { descriptors: [...found.values()] }
  }

  async acquire(id: string, isRestarted = false): Promise<{ uuid: string }> {
    // Reuses the device's object, since it holds the open connection and the answers still
    // awaited.
    const device = this.devices.get(id) ?? new BleTransport({ bluetooth: this.bluetooth, id })
    this.devices.set(id, device)
    await device.acquire(isRestarted)
    return { uuid: id }
  }

  async call<Name extends MessageName>(
    session: string,
    name: Name,
    fields: MessageOf<Name> = {},
  ): Promise<AnyMessage> {
    const device = this.getDevice(session)
    const message = frameMessage(encodeMessage(name, fields))
    // In the queue, Cancel would wait for the very call it is meant to end.
    return name === 'Cancel' ? device.callAtOnce(message) : device.call(message)
  }

  async post<Name extends MessageName>(
    session: string,
    name: Name,
    fields: MessageOf<Name> = {},
  ): Promise<void> {
    await this.getDevice(session).post(frameMessage(encodeMessage(name, fields)))
  }

  watch(session: string, onLost: (error: Error) => void): () => void {
    return this.getDevice(session).watch(onLost)
  }

  async release(session: string): Promise<boolean> {
    const device = this.devices.get(session)
    // Forgotten before the wait, so that a new acquire gets a fresh object: a released one refuses
    // to post.
    this.devices.delete(session)
    await device?.release()
    return true
  }

  cancel(session: string): void {
    // Does nothing for an unknown session, where call, post and watch fail with
    // BleDeviceDisconnected.
    this.devices.get(session)?.cancel()
  }

  private getDevice(session: string): BleTransport {
    const device = this.devices.get(session)
    if (!device) throw new HardwareError(HardwareErrorCode.BleDeviceDisconnected)
    return device
  }
}
