import { JsBridgeBase } from '@bridge/JsBridgeBase'
import type { JsBridgeConfig } from '@bridge/JsBridgeBase'
import { TransferInterruptedError } from '@shared/errors'
import type { Socket } from 'socket.io-client'

/** Requests over the transfer's socket. They end with it. */
export abstract class SocketBridge extends JsBridgeBase {
  protected readonly socket: Socket
  private isClosed = false

  constructor({ socket, ...config }: JsBridgeConfig & { socket: Socket }) {
    super({ ...config, sendAsString: false })
    this.socket = socket
  }

  /** While it is cut, the socket would keep what it is given, and send it to whomever it meets next. */
  protected emit(event: string, message: object): void {
    // Once closed, nobody would hear the answer.
    if (this.isClosed || !this.socket.connected) throw new TransferInterruptedError()
    this.socket.emit(event, message)
  }

  /** Whoever would have answered is gone. */
  endCalls(): void {
    for (const id of this.callbacks.keys()) this.rejectCallback(id, new TransferInterruptedError())
  }

  override close(): void {
    super.close()
    this.isClosed = true
    this.endCalls()
  }
}
