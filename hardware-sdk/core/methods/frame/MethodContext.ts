import type { ReleaseSource } from '../../releases/ReleaseSource'
import type { Device } from '../../session/Device'
import type { TransportManager } from '../../transport/TransportManager'

/** What few methods ask for: the search for devices, and those that manage one. */
export type MethodContext = {
  readonly transports: TransportManager
  readonly releases: ReleaseSource
  /** The method's own, with all that can be done to it. */
  readonly getDevice: () => Device
}
