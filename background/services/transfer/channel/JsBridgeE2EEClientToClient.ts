/*
 * Carries requests and answers between two paired or pairing devices, both under the same socket
 * event. Each outgoing message is wrapped with the room's id, and an incoming one is passed on
 * only if it bears the same id.
 */
import type { JsBridgeConfig } from '@bridge/JsBridgeBase'
import type { JsBridgeMessage } from '@bridge/messages'
import { ETransferSocketEvents } from '@shared/endpoints/transferRooms'
import { readFields } from '@shared/helpers/readFields'
import type { Socket } from 'socket.io-client'
import { SocketBridge } from './SocketBridge'

/** To the other device in a room. Both ask and both answer. */
export class JsBridgeE2EEClientToClient extends SocketBridge {
  private readonly roomId: string

  constructor({
    socket,
    roomId,
    receiveHandler,
  }: Pick<JsBridgeConfig, 'receiveHandler'> & { socket: Socket; roomId: string }) {
    super({ socket, receiveHandler })
    this.roomId = roomId
    // Field initializers run right after super(), so the handler exists by now.
    socket.on(ETransferSocketEvents.peer, this.take)
  }

  protected override sendPayload(payload: string | JsBridgeMessage): void {
    this.emit(ETransferSocketEvents.peer, { roomId: this.roomId, payload })
  }

  override close(): void {
    this.socket.off(ETransferSocketEvents.peer, this.take)
    super.close()
  }

  /**
   * An arrow function kept in a field, since off() removes a listener only when given the very
   * function that on() got.
   */
  private readonly take = (message: unknown) => {
    const { roomId, payload } = readFields(message)
    // A message for another room on the same socket is ignored.
    if (roomId === this.roomId) this.hear(payload, { origin: 'e2ee-client-to-client', internal: true })
  }
}
