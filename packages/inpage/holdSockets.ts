let ownSend: WebSocket['send'] | undefined

/** While they are held, whatever the page sends through its sockets is dropped. They still receive. */
export function holdSockets(isHeld: boolean): void {
  if (isHeld) {
    ownSend ??= WebSocket.prototype.send
    WebSocket.prototype.send = () => undefined
  } else if (ownSend) WebSocket.prototype.send = ownSend
}
