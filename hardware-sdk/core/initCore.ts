import { createHardwareSDK } from './createHardwareSDK'
import type { CoreSettings, HardwareSDK } from './HardwareSDK'
import type { Transport } from './transport/Transport'

/** The SDK over this way to the devices, ready for calls. */
export async function initCore(settings: CoreSettings, transport: Transport): Promise<HardwareSDK> {
  const sdk = createHardwareSDK(transport)
  await sdk.init(settings)
  return sdk
}
