import type { Bluetooth, BluetoothConnection } from '@platform/ports/bluetooth'
import { BluetoothError } from '@platform/ports/BluetoothError'
import { HardwareErrorCode } from '@shared/errors/HardwareErrorCode'
import { wait } from '@shared/helpers/timingHelpers'
import { createDeferred, type Deferred } from '../core/definitions/createDeferred'
import { HardwareError } from '../core/definitions/HardwareError'
import { createLog } from '../core/log/coreLog'
import { bluetoothIds } from '../protocol/bluetoothIds'
import { createMessageReader } from '../protocol/createMessageReader'
import { splitIntoWrites } from '../protocol/framing'
import { decodeMessage } from '../protocol/messageCodec'
import type { AnyMessage } from '../protocol/messageTable'
import { remapError, remapMonitorError } from './remapError'
import { subscribeBleOn } from './subscribeBleOn'

const { service, write, notify } = bluetoothIds
const writeCharacteristic = { service, characteristic: write }
const notifyCharacteristic = { service, characteristic: notify }

/** How long a cancelled call's answer may take before a new connection is the quicker way. */
const lateAnswerMs = 1000
/** The rest of an answer that has begun follows at once, or is lost. */
const nextChunkMs = 3000

const log = createLog('BleTransport')

type Work = { isCancelled: boolean; cancelled: Deferred<never> }

const cancelled = () => new HardwareError(HardwareErrorCode.CallQueueActionCancelled)

const lostMidway = () => new BluetoothError({ code: 'disconnected', message: 'The device was disconnected' })

/** One device, and what it was asked over its connection. */
export class BleTransport {
  /** Of a failed write. */
  static readonly MAX_RETRIES = 3
  static readonly RETRY_DELAY = 100

  private readonly bluetooth: Bluetooth
  private readonly id: string
  private connection: BluetoothConnection | undefined
  private connecting: Promise<BluetoothConnection> | undefined
  /** What still comes over the old connection can't be told apart. */
  private needsNewConnection = false
  private isReleased = false
  private isWriting = false
  private stopMonitor = (): void => undefined
  /** What the device has still to answer, in the order in which it will. */
  private awaited: Deferred<AnyMessage>[] = []
  private readonly works = new Set<Work>()
  /** Whoever acquired it has to know: the device may have restarted, and have another wallet open. */
  private isGone = false
  private readonly watchers = new Set<(error: Error) => void>()
  private lastCall: Promise<unknown> = Promise.resolve()
  private lastWrite: Promise<unknown> = Promise.resolve()

  constructor({ bluetooth, id }: { bluetooth: Bluetooth; id: string }) {
    this.bluetooth = bluetooth
    this.id = id
  }

  async acquire(isRestarted: boolean): Promise<void> {
    await this.unlessCancelled(async () => {
      await subscribeBleOn(this.bluetooth)
      if (isRestarted) this.lose(new HardwareError(HardwareErrorCode.BleDeviceDisconnected))
      await this.connect()
      this.isGone = false
    })
  }

  /** One after the other. */
  call(message: Uint8Array): Promise<AnyMessage> {
    const before = this.lastCall
    const answer = this.unlessCancelled(async (work) => {
      await before
      this.checkIsThere()
      await this.dropLateAnswers()
      return (await this.send(message, () => work.isCancelled)).promise
    })
    this.lastCall = answer.catch(() => undefined)
    return answer
  }

  /** Doesn't wait for other calls. */
  callAtOnce(message: Uint8Array): Promise<AnyMessage> {
    return this.unlessCancelled(async (work) => (await this.send(message, () => work.isCancelled)).promise)
  }

  /** Goes out also when all calls are cancelled: the device has to learn of that. */
  async post(message: Uint8Array): Promise<void> {
    this.checkIsThere()
    await this.send(message, () => this.isReleased).catch((error: unknown) => {
      throw remapError(error)
    })
  }

  watch(onLost: (error: Error) => void): () => void {
    this.watchers.add(onLost)
    return () => this.watchers.delete(onLost)
  }

  cancel(): void {
    for (const work of this.works) {
      work.isCancelled = true
      work.cancelled.reject(cancelled())
    }
  }

  /** The device stays connected, unless a late answer could reach whoever comes next. */
  async release(): Promise<void> {
    this.isReleased = true
    this.cancel()
    const isBusy = this.awaited.length > 0 || this.isWriting || this.connecting !== undefined
    const mustEnd = isBusy || this.needsNewConnection
    this.lose(cancelled())
    if (mustEnd) await this.bluetooth.disconnect(this.id).catch(() => undefined)
  }

  private async unlessCancelled<Result>(run: (work: Work) => Promise<Result>): Promise<Result> {
    const work: Work = { isCancelled: false, cancelled: createDeferred<never>() }
    this.works.add(work)
    try {
      return await Promise.race([work.cancelled.promise, run(work)])
    } catch (error) {
      throw remapError(error)
    } finally {
      this.works.delete(work)
    }
  }

  private checkIsThere(): void {
    if (this.isGone) throw new HardwareError(HardwareErrorCode.BleDeviceDisconnected)
  }

  private connect(): Promise<BluetoothConnection> {
    if (this.connection) return Promise.resolve(this.connection)
    this.connecting ??= this.openConnection().finally(() => {
      this.connecting = undefined
    })
    return this.connecting
  }

  private async openConnection(): Promise<BluetoothConnection> {
    if (this.needsNewConnection) await this.bluetooth.disconnect(this.id)
    this.needsNewConnection = false
    const connection = await this.bluetooth.connect(this.id)
    this.connection = connection
    this._monitorCharacteristic(connection)
    return connection
  }

  /** Nothing more is heard over this connection. */
  private lose(error: HardwareError): void {
    this.stopMonitor()
    this.connection = undefined
    this.needsNewConnection = true
    for (const answer of this.awaited.splice(0)) answer.reject(error)
  }

  private async dropLateAnswers(): Promise<void> {
    const last = this.awaited.at(-1)
    if (!last) return
    let timer: ReturnType<typeof setTimeout> | undefined
    const limit = new Promise((resolve) => {
      timer = setTimeout(resolve, lateAnswerMs)
    })
    await Promise.race([last.promise.catch(() => undefined), limit])
    clearTimeout(timer)
    if (this.awaited.includes(last)) this.lose(new HardwareError(HardwareErrorCode.BleTimeoutError))
  }

  /** Messages go out whole, one after the other. Gives what will be answered. */
  private send(message: Uint8Array, isOver: () => boolean): Promise<Deferred<AnyMessage>> {
    const sent = this.lastWrite.then(() => this.writeWithRetry(message, isOver))
    this.lastWrite = sent.catch(() => undefined)
    return sent
  }

  /** Each time from the start of the message: nobody knows which parts arrived. */
  private async writeWithRetry(
    message: Uint8Array,
    isOver: () => boolean,
    retries = BleTransport.MAX_RETRIES,
  ): Promise<Deferred<AnyMessage>> {
    if (isOver()) throw cancelled()
    try {
      return await this.write(message)
    } catch (error) {
      log.warn(`Write retry attempt ${BleTransport.MAX_RETRIES - retries + 1}, error: ${String(error)}`)
      if (retries === 0) throw error
      await wait(BleTransport.RETRY_DELAY)
      // The next attempt connects, and listens, again.
      if (error instanceof BluetoothError && error.code !== 'other') this.lose(remapError(error))
      return this.writeWithRetry(message, isOver, retries - 1)
    }
  }

  private async write(message: Uint8Array): Promise<Deferred<AnyMessage>> {
    const connection = await this.connect()
    const parts = splitIntoWrites(message, connection.mtuSize)
    const answer = createDeferred<AnyMessage>()
    answer.promise.catch(() => undefined)
    this.isWriting = true
    try {
      for (const [index, part] of parts.entries()) {
        if (connection !== this.connection) throw lostMidway()
        // With its last part the message counts: the answer may be here before the phone says that it was sent.
        if (index === parts.length - 1) this.awaited.push(answer)
        await connection.writeWithoutResponse(writeCharacteristic, part)
      }
    } catch (error) {
      this.awaited = this.awaited.filter((other) => other !== answer)
      throw error
    } finally {
      this.isWriting = false
    }
    return answer
  }

  private _monitorCharacteristic(connection: BluetoothConnection): void {
    const reader = createMessageReader()
    let timer: ReturnType<typeof setTimeout> | undefined
    const read = (chunk: Uint8Array) => {
      clearTimeout(timer)
      const framed = reader.read(chunk)
      if (reader.isWithinMessage()) {
        timer = setTimeout(() => this.lose(new HardwareError(HardwareErrorCode.BleTimeoutError)), nextChunkMs)
      }
      return framed && decodeMessage(framed.number, framed.payload)
    }
    const stop = connection.monitor(notifyCharacteristic, {
      onValue: (chunk) => {
        try {
          const message = read(chunk)
          if (message) this.awaited.shift()?.resolve(message)
        } catch (error) {
          log.warn(`monitor data error: ${String(error)}`)
          this.lose(new HardwareError(HardwareErrorCode.BleWriteCharacteristicError))
        }
      },
      onError: (error) => {
        log.warn(`error monitor ${notify}, deviceId: ${this.id}: ${String(error)}`)
        this.isGone = true
        const lost = remapMonitorError(error)
        this.lose(lost)
        for (const tell of this.watchers) tell(lost)
      },
    })
    this.stopMonitor = () => {
      clearTimeout(timer)
      stop()
      this.stopMonitor = () => undefined
    }
  }
}
