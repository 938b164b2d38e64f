import type { AnyMessage, MessageName } from '@hardware-sdk/protocol/messageTable'
import { createListeners } from '@platform/common/createListeners'
import { createFirmware } from './createFirmware'
import { getBluetoothName } from './describeFeatures'
import { DeviceAccess } from './DeviceAccess'
import type { DeviceOwner } from './DeviceOwner'
import { DeviceFailure, type DeviceHandlers } from './DeviceSide'
import type { DeviceState } from './DeviceState'
import { Exchange } from './Exchange'
import type { FirmwareHandlers } from './Firmware'
import { managementHandlers } from './managementHandlers'
import { runHandler } from './runHandler'
import { sessionHandlers, succeed } from './sessionHandlers'
import { updateHandlers } from './updateHandlers'

const ownHandlers: FirmwareHandlers = { ...sessionHandlers, ...managementHandlers, ...updateHandlers }
const inBootloader: readonly string[] = [
  'Initialize',
  'GetFeatures',
  'KelvraGetFeatures',
  ...Object.keys(updateHandlers),
]

/** A hardware wallet without a body: messages come in, answers go out. */
export class SimulatedDevice {
  private stored: DeviceState
  private exchange: Exchange | undefined
  private readonly access: DeviceAccess
  private readonly files = new Map<string, Uint8Array>()
  /** Of an update that comes in, in percent. */
  progress: number | undefined
  private readonly owner: DeviceOwner
  private readonly writingMs: number
  private readonly loadChain: (type: MessageName, isBitcoinOnly: boolean) => Promise<DeviceHandlers>
  /** The state is another one, or who has unlocked it. */
  readonly changes = createListeners<void>()
  /** Each ends the connection. */
  readonly restarts = createListeners<void>()

  constructor({
    state,
    owner,
    now = Date.now,
    writingMs = 0,
    // Big: a device that is only looked for doesn't need it.
    loadChain = async (type, isBitcoinOnly) =>
      (await import('../chains/index')).loadChain(type, isBitcoinOnly),
  }: {
    state: DeviceState
    owner: DeviceOwner
    now?: () => number
    writingMs?: number
    loadChain?: (type: MessageName, isBitcoinOnly: boolean) => Promise<DeviceHandlers>
  }) {
    this.stored = state
    this.owner = owner
    this.writingMs = writingMs
    this.access = new DeviceAccess(now)
    this.loadChain = loadChain
  }

  get state(): DeviceState {
    return this.stored
  }

  get isLocked(): boolean {
    return this.access.getUnlockedBy(this.stored) === undefined
  }

  /** By this a search finds it, and tells its model. */
  get bluetoothName(): string {
    return getBluetoothName(this.stored)
  }

  /**
   * Each message gets one answer, in their order: a question or the final one. "Cancel" and new requests end what the
   * device was asked before, which fails then.
   */
  answer(message: AnyMessage): Promise<AnyMessage> {
    this.access.stayAwake(this.stored)
    if (this.exchange?.isWaitingFor(message)) return this.exchange.goOn(message)
    this.exchange?.end()
    if (message.type === 'Cancel') return Promise.resolve(succeed('Cancelled'))
    const exchange = new Exchange()
    this.exchange = exchange
    return exchange.begin(() => this.serve(message, exchange))
  }

  /** The app is gone, and waits for nothing any more. */
  disconnect(): void {
    this.exchange?.end()
  }

  lock = (): void => {
    this.access.lock()
    this.changes.emit()
  }

  showProgress = (percentage: number | undefined): void => {
    this.progress = percentage
    this.changes.emit()
  }

  change = (changes: Partial<DeviceState>): void => {
    const { deviceId, hasPassphrases } = this.stored
    this.stored = { ...this.stored, ...changes }
    if (this.stored.deviceId !== deviceId || this.stored.hasPassphrases !== hasPassphrases) {
      this.access.forgetSessions()
    }
    this.changes.emit()
  }

  restart = (changes: Partial<DeviceState> = {}): void => {
    this.exchange?.end()
    this.access.lock()
    this.access.forgetSessions()
    this.progress = undefined
    this.change(changes)
    this.restarts.emit()
  }

  private async serve(request: AnyMessage, exchange: Exchange): Promise<AnyMessage> {
    if (this.stored.isInBootloader && !inBootloader.includes(request.type)) {
      throw new DeviceFailure('Failure_UnexpectedMessage', 'The device is in its bootloader')
    }
    const handlers =
      request.type in ownHandlers
        ? ownHandlers
        : await this.loadChain(request.type, this.stored.isBitcoinOnly)
    const { access, owner, files, writingMs } = this
    const device = createFirmware({ device: this, access, exchange, owner, files, writingMs })
    return runHandler({ handlers, request, device })
  }
}
