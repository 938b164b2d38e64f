import type { MessageOf } from '@hardware-sdk/protocol/messageTable'
import type { PinReason, Prompt } from './DeviceOwner'
import type { DeviceHandlers, DeviceSide } from './DeviceSide'
import type { DeviceState } from './DeviceState'

/** What only the device's own messages may do with it. */
export type Firmware = DeviceSide & {
  readonly state: DeviceState
  change(changes: Partial<DeviceState>): void
  describe(): MessageOf<'Features'>
  /** Goes on with an app's session, where the device still knows it. */
  openSession(id: string | undefined): void
  /** Asks for the PIN where it is due. */
  unlock(): Promise<void>
  lock(): void
  /** Fails for what the owner rejects. */
  askOwner(prompt: Prompt): Promise<string>
  /** Typed on the device, or in the app at places that only the device explains. */
  askPin(reason: PinReason): Promise<string>
  /** Once the answer is out. */
  restart(changes: Partial<DeviceState>): void
  /** By their paths, until the device is off. */
  readonly files: Map<string, Uint8Array>
  /** How long each piece of a file takes. */
  readonly writingMs: number
  /** Of an update, in percent. */
  showProgress(percentage: number | undefined): void
}

export type FirmwareHandlers = DeviceHandlers<Firmware>
