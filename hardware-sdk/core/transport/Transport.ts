import type { AnyMessage, MessageName, MessageOf } from '../../protocol/messageTable'

/** A device that was found. The id is also its connect id and the session. */
export type TransportDescriptor = { id: string; name: string }

/** The way to the devices. Every failure is a `HardwareError`. */
export type Transport = {
  /** The command channel tells the bridge ("HttpTransport") from the others by it. */
  readonly name: string
  /** Fails where nothing can be reached now, such as with Bluetooth off. */
  configure(): Promise<void>
  enumerate(): Promise<{ descriptors: TransportDescriptor[] }>
  /** A device that restarted is connected anew. The `uuid` is the session for what follows. */
  acquire(id: string, isRestarted?: boolean): Promise<{ uuid: string }>
  /** Begins when the exchange before is over. Only "Cancel" goes out at once. */
  call<Name extends MessageName>(session: string, name: Name, fields?: MessageOf<Name>): Promise<AnyMessage>
  /** Goes out at once, also while another call waits for its answer. Its own answer is dropped. */
  post<Name extends MessageName>(session: string, name: Name, fields?: MessageOf<Name>): Promise<void>
  /** Hears when the device goes away, also while it was asked nothing. Gives the function that ends it. */
  watch(session: string, onLost: (error: Error) => void): () => void
  /** Never fails, and never waits for an answer. */
  release(session: string): Promise<boolean>
  /** Fails the session's calls at once. The device doesn't learn of it: post "Cancel" for that. */
  cancel(session: string): void
}
