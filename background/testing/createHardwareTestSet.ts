/*
 * Starts a background whose hardware service uses an SDK connected to the given simulated devices.
 * The same SDK goes back to the caller with the switches for the devices, so turning one on or off
 * is felt by the app too.
 */
import type { ReleaseSettings } from '@hardware-sdk/core/releases/ReleaseSource'
import { createConnectedSdk } from '@simulated-device/testing/createConnectedSdk'
import type { SimulatedDevice } from '@simulated-device/firmware/SimulatedDevice'
import type { HardwareUiState } from '@shared/types/hardwareUiState'
import { createSdkLoader } from '../services/hardware/createSdkLoader'
import { hardwareUiStateAtom } from '../states/atoms'
import { createTestBackground } from './createTestBackground'

/** An app with simulated devices near. */
export async function createHardwareTestSet<Device extends SimulatedDevice>(
  devices: readonly Device[],
  settings?: ReleaseSettings,
) {
  const { backgroundApi } = createTestBackground()
  const { sdk, turnOn, turnOff } = await createConnectedSdk({ devices, settings })
  backgroundApi.serviceHardware.sdkLoader = createSdkLoader(async () => sdk)
  /** Until the dialogs show this. */
  const waitForState = async (
    action: HardwareUiState['action'] | undefined,
  ): Promise<HardwareUiState | undefined> => {
    for (;;) {
      // With `undefined` as the action this waits until there is no dialog state. There is no time
      // limit here, so a state that never comes ends with the test's own timeout.
      const state = await hardwareUiStateAtom.get()
      if (state?.action === action) return state
      // Gives timers and pending work a turn between two looks.
      await new Promise((resolve) => setTimeout(resolve, 1))
    }
  }
  return { backgroundApi, sdk, turnOn, turnOff, waitForState }
}
