import type { Features } from '../facts/Features'
import type { Transport } from './Transport'

/** Older firmware knows other messages for EVM chains. */
export type MessageVersion = 'latest' | 'v1'

/** Holds the way to the devices, and which messages each of them knows. */
export class TransportManager {
  private readonly transport: Transport
  private readonly getVersion: (features: Features | undefined) => MessageVersion
  private readonly versions = new Map<string, MessageVersion>()

  constructor({
    transport,
    getVersion,
  }: {
    transport: Transport
    getVersion: (features: Features | undefined) => MessageVersion
  }) {
    this.transport = transport
    this.getVersion = getVersion
  }

  getTransport(): Transport {
    return this.transport
  }

  /** Before devices are looked for. Fails where that can't work now. */
  configure(): Promise<void> {
    return this.transport.configure()
  }

  /** After each "Initialize": the firmware may have changed. */
  reconfigure(session: string, features: Features): void {
    this.versions.set(session, this.getVersion(features))
  }

  getMessageVersion(session: string): MessageVersion {
    return this.versions.get(session) ?? this.getVersion(undefined)
  }
}
