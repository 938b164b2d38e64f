/*
 * Lists the devices that the current transport finds, each once, with the id to connect by and a
 * type guessed from the Bluetooth name. The transports are configured before one is asked for.
 */
import type { EDeviceType } from '@shared/enums/deviceType'
import { getDeviceTypeByBleName } from '../../facts/deviceFacts'
import type { TransportDescriptor } from '../../transport/Transport'
import { ManagementMethod } from './ManagementMethod'

type FoundDevice = TransportDescriptor & { connectId: string; deviceType: EDeviceType }

/** All devices that are near. */
export class SearchDevices extends ManagementMethod<object, FoundDevice[]> {
  override useDevice = false

  async run() {
    const { transports } = this.context
    await transports.configure()
    const { descriptors } = await transports.getTransport().enumerate()
    const first = new Map<string, TransportDescriptor>()
    for (const descriptor of descriptors) {
      // Ids that differ only in case are one device: of "aB" and "Ab" the first is kept, in its
      // own spelling.
      const id = descriptor.id.toLowerCase()
      if (!first.has(id)) first.set(id, descriptor)
    }
    return [...first.values()].map((descriptor) => ({
      ...descriptor,
      connectId: descriptor.id,
      deviceType: getDeviceTypeByBleName(descriptor.name),
    }))
  }
}
