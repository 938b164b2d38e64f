import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { DeviceFacts } from '@shared/types/deviceFacts'
import type { RefilledDevice, RefilledWallet } from '@shared/types/refilledRecords'

export type DeviceDetails = {
  wallet: RefilledWallet
  /** Missing for a wallet that only knows codes. */
  device?: RefilledDevice
  facts?: DeviceFacts
  /** As its owner calls it, or as it was found. */
  name: string
}

/** By what is stored: the device itself isn't asked. */
export async function describeDevice({
  wallet,
  device,
}: Pick<DeviceDetails, 'wallet' | 'device'>): Promise<DeviceDetails> {
  const features = device?.featuresInfo
  return {
    wallet,
    device,
    facts: features && (await backgroundApiProxy.serviceHardware.getDeviceFacts({ features })),
    name: features?.label || device?.name || wallet.name,
  }
}
