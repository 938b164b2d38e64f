import { createHardwareSDK } from './createHardwareSDK'
import type { HardwareSDK } from './HardwareSDK'
import { listenToLog, type LogListener } from './log/coreLog'
import type { ReleaseSettings } from './releases/ReleaseSource'
import type { Transport } from './transport/Transport'

/** The SDK over this way to the devices, ready for calls. */
export async function initCore(
  settings: ReleaseSettings,
  transport: Transport,
  onLog?: LogListener,
): Promise<HardwareSDK> {
  listenToLog(onLog)
  const sdk = createHardwareSDK(transport)
  await sdk.init(settings)
  return sdk
}
