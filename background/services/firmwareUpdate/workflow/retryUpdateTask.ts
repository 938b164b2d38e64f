/*
 * Runs a failed task again through the workflow, with a step before it that waits and then asks
 * the device for its features, for up to 30 seconds.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { makeTimeoutPromise } from '@background/api/makeTimeoutPromise'
import { DeviceInitializeFailed } from '@shared/errors'
import { restartPauses } from '@shared/hardware/restartPauses'
import { getTimeDurationMs, wait } from '@shared/helpers/timingHelpers'
import type { FirmwareReleaseResult } from '@shared/types/firmwareUpdateInfo'
import { showInstalling } from './installFirmware'

/** Another try of what has failed, once the device can be reached. */
export async function retryUpdateTask({
  backgroundApi: { serviceFirmwareUpdate, serviceHardware },
  id,
  connectId,
  releaseResult: { totalPhase, updateInfos },
}: {
  backgroundApi: BackgroundApi
  id: string
  connectId: string
  releaseResult: FirmwareReleaseResult
}): Promise<void> {
  const reachDevice = makeTimeoutPromise({
    asyncFunc: () =>
      serviceHardware.getFeaturesWithoutCache({ connectId, params: { allowEmptyConnectId: true } }),
    timeout: getTimeDurationMs({ seconds: 30 }),
    timeoutRejectError: new DeviceInitializeFailed({ message: 'Retry Timeout' }),
  })
  // The workflow runs this step before the task. An id that no longer waits there does nothing,
  // and the device isn't asked.
  await serviceFirmwareUpdate.workflow.retryTask(id, async () => {
    await wait(restartPauses.retry)
    try {
      await reachDevice(undefined)
    } catch (error) {
      await showInstalling({ totalPhase, currentPhase: '', updateInfo: updateInfos })
      // Thrown on so that the workflow skips the task and keeps it waiting for another try.
      // Swallowed, it would start the install on a device that didn't answer.
      throw error
    }
  })
}
