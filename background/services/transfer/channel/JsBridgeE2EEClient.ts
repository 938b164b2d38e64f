/*
 * Sends this device's requests to the transfer server under one socket event and hears the answers
 * under another. Closing removes only its own listener and ends open calls; the socket itself
 * stays open.
 */
import type { JsBridgeMessage } from '@bridge/messages'
import { ETransferSocketEvents } from '@shared/endpoints/transferRooms'
import type { Socket } from 'socket.io-client'
import { SocketBridge } from './SocketBridge'

const answerTimeoutMs = 20_000

/** To the transfer server. */
export class JsBridgeE2EEClient extends SocketBridge {
  constructor({ socket }: { socket: Socket }) {
    super({ socket, timeout: answerTimeoutMs })
    socket.on(ETransferSocketEvents.response, this.take)
  }

  protected override sendPayload(payload: string | JsBridgeMessage): void {
    // SocketBridge turns sendAsString off, so requests come as objects. A string is dropped
    // without an error.
    if (typeof payload !== 'string') this.emit(ETransferSocketEvents.request, payload)
  }

  override close(): void {
    this.socket.off(ETransferSocketEvents.response, this.take)
    super.close()
  }

  private readonly take = (payload: unknown) => this.hear(payload, { origin: 'e2ee-client', internal: true })
}
