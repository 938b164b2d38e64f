/*
 * Replaces the loader through which the hardware service gets its SDK, so that its calls meet the
 * test's answers, laid over an SDK that is connected to no devices.
 */
import type { HardwareSdk } from '@chains/base/types'
import { createHardwareSdk } from '@chains/testing/testDevices'
import { createConnectedSdk } from '@simulated-device/testing/createConnectedSdk'
import type { BackgroundApi } from '../api/BackgroundApi'
import { createSdkLoader } from '../services/hardware/createSdkLoader'

/** Has the background ask these answers instead of a device. Anything else fails. */
export function answerForDevices({
  backgroundApi: { serviceHardware },
  answers,
}: {
  backgroundApi: BackgroundApi
  answers: Partial<HardwareSdk>
}): void {
  serviceHardware.sdkLoader = createSdkLoader(async () => {
    const { sdk } = await createConnectedSdk({ devices: [] })
    // Writes into the connected SDK itself, so the answers win wherever both have the same name.
    return Object.assign(sdk, createHardwareSdk(answers))
  })
}
