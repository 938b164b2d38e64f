/*
 * Keeps a socket.io connection to the notification server and turns what arrives on it into events
 * of the shared emitter. `connect` stores the promise of `open` and `getSocket` waits for it, so
 * whoever asks while the library is still loading gets the socket all the same. When the endpoint
 * changes, `moveToEndpoint` replaces the socket; listeners that others have put on the old one
 * don't move along.
 */
import { appSocketPath } from '@platform/ports/hostProtocol'
import { EServiceEndpointEnum } from '@shared/endpoints/EServiceEndpointEnum'
import { getEndpointByServiceName, isPageHost } from '@shared/endpoints/endpoints'
import { EAppSocketEventNames } from '@shared/enums/notification'
import type { ENotificationPushMessageAckAction } from '@shared/enums/notification'
import { readFields } from '@shared/helpers/readFields'
import { Semaphore } from '@shared/helpers/Semaphore'
import { readNotificationMessage } from '@shared/notifications/readNotificationMessage'
import type { Socket } from 'socket.io-client'
import { createHostPass } from '../../../api/createHostPass'
import { EPushProviderEventNames } from './PushProviderEvents'
import type { PushProviderEventEmitter } from './PushProviderEvents'

const ACK_TIMEOUT_MS = 5000

/** Owns the app's one socket to the server. Others may listen on it, and send while it is connected. */
export class PushProviderWebSocket {
  private readonly eventEmitter: PushProviderEventEmitter
  private readonly instanceId: string
  private socket: Socket | undefined
  /**
   * The one that the socket was opened for, which `moveToEndpoint` compares with the current one.
   */
  private endpoint: string | undefined
  private opening: Promise<void> | undefined
  private readonly hostPass = createHostPass()
  /** Two at once would leave a socket that nobody closes. */
  private readonly moves = new Semaphore()

  constructor({ eventEmitter, instanceId }: { eventEmitter: PushProviderEventEmitter; instanceId: string }) {
    this.eventEmitter = eventEmitter
    this.instanceId = instanceId
  }

  /** Nothing where it can't be had. */
  async getSocket(): Promise<Socket | undefined> {
    // A failure to open is for the caller of `connect` to handle; here it only means that there
    // may be no socket.
    await this.opening?.catch(() => undefined)
    return this.socket
  }

  /** From then on it connects again by itself. */
  connect(): Promise<void> {
    this.opening = this.open()
    return this.opening
  }

  /** Whether another server answers from now on, over another socket. */
  moveToEndpoint(): Promise<boolean> {
    return this.moves.runExclusive(async () => {
      const endpoint = await getEndpointByServiceName(EServiceEndpointEnum.NotificationWebSocket)
      const former = await this.getSocket()
      // Without a socket there is nothing to move: a later `connect` looks up the endpoint itself.
      if (!former || endpoint === this.endpoint) return false
      // Disconnecting by hand also ends socket.io's own attempts to reconnect, so the old socket
      // doesn't come back beside the new one.
      former.disconnect()
      await this.connect()
      return true
    })
  }

  private async open(): Promise<void> {
    const endpoint = await getEndpointByServiceName(EServiceEndpointEnum.NotificationWebSocket)
    this.endpoint = endpoint
    const { io } = await import('socket.io-client')
    const socket = io(endpoint, {
      path: appSocketPath,
      // The other one's first request names no origin, which the device host insists on.
      transports: ['websocket'],
      // A function, because socket.io calls it for each connection. A fixed object would repeat
      // the old token after the pass was renewed.
      auth: (tell) => void this.introduce(endpoint).then(tell),
    })
    this.socket = socket
    socket.on('connect', () =>
      this.eventEmitter.emit(EPushProviderEventNames.ws_connected, { socketId: socket.id }),
    )
    socket.on('connect_error', (error) => {
      // socket.io retries by itself when the network fails, but not when the server refuses the
      // connection. With a renewed pass it has to be told to.
      if (this.hostPass.renew(error)) socket.connect()
    })
    socket.on(EAppSocketEventNames.vudadDeviceLogout, () =>
      this.eventEmitter.emit(EPushProviderEventNames.member_logged_out, undefined),
    )
    for (const name of [EAppSocketEventNames.vudadConfigChanged, EAppSocketEventNames.vudadConfigFlush]) {
      socket.on(name, () => this.eventEmitter.emit(EPushProviderEventNames.member_data_changed, undefined))
    }
    socket.on(EAppSocketEventNames.vudadLockChanged, (value: unknown) => {
      const { pwdHash } = readFields(value)
      // Checks the type and not for a value, since an empty name is a valid one that stands for a
      // reset.
      if (typeof pwdHash !== 'string') return
      this.eventEmitter.emit(EPushProviderEventNames.master_password_changed, { pwdHash })
    })
    socket.on(EAppSocketEventNames.notification, (value: unknown) => {
      const message = readNotificationMessage(value)
      if (!message) return
      // `pushSource` comes after the spread, so it wins over one that the message may bring.
      this.eventEmitter.emit(EPushProviderEventNames.notification_received, {
        ...message,
        pushSource: 'websocket',
      })
    })
  }

  /** Once the server has it. False when the socket can't carry it. */
  async ackMessage(ack: { msgId?: string; action: ENotificationPushMessageAckAction }): Promise<boolean> {
    // While disconnected, socket.io would hold the message back, and the caller would wait out the
    // whole timeout for nothing.
    if (!ack.msgId || !this.socket?.connected) return false
    try {
      await this.socket.timeout(ACK_TIMEOUT_MS).emitWithAck(EAppSocketEventNames.ack, ack)
      return true
    } catch {
      return false
    }
  }

  private async introduce(endpoint: string): Promise<{ instanceId: string; token?: string }> {
    // Only a page host is given the token; any other server gets the instance id alone.
    const token = isPageHost(endpoint) ? await this.hostPass.read() : undefined
    return { instanceId: this.instanceId, token }
  }
}
