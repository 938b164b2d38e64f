/*
 * Brings new firmware to a device inside one common frame: forget the last result, pause, check,
 * install, pause, then tidy up. The two exported functions differ in the install step they hand to
 * that frame: one task for everything, or one task per phase. The workflow service supplies
 * runTask, which wraps each piece that can be retried. What follows the install is reached only
 * once it has resolved, so an update that rejects leaves stored update info and the once-only
 * flags as they were.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import {
  firmwareUpdateDevSettingsPersistAtom,
  firmwareUpdateResultVerifyAtom,
} from '@background/states/atoms'
import { EDeviceType } from '@shared/enums/deviceType'
import { KelvraLocalError } from '@shared/errors'
import { isHavraDevice } from '@shared/hardware/isHavraDevice'
import { restartPauses } from '@shared/hardware/restartPauses'
import { wait } from '@shared/helpers/timingHelpers'
import type { FirmwareReleaseResult } from '@shared/types/firmwareUpdateInfo'
import { detectMap } from '../detectMap'
import { checkBeforeUpdate } from './checkBeforeUpdate'
import { updatingBootloader, updatingFirmware, updatingFirmwareV3 } from './installFirmware'
import type { RunTask } from './UpdateWorkflow'

type Update = { backgroundApi: BackgroundApi; releaseResult: FirmwareReleaseResult }

/** What was asked for once is done. */
const clearOnceUpdateDevSettings = () =>
  firmwareUpdateDevSettingsPersistAtom.set((flags) => ({
    ...flags,
    forceUpdateOnceFirmware: false,
    forceUpdateOnceBle: false,
    forceUpdateOnceBootloader: false,
  }))

/** Ends when the device has everything, or with what keeps it from that. What fails on the way can be tried again. */
async function runUpdate({
  backgroundApi,
  releaseResult,
  install,
}: Update & { install: (runTask: RunTask) => Promise<void> }): Promise<void> {
  const { serviceFirmwareUpdate, serviceHardware } = backgroundApi
  const { deviceType, originalConnectId, updatingConnectId } = releaseResult
  await serviceFirmwareUpdate.workflow.run(async (runTask) => {
    // Cleared first, so that the result of an earlier run can't be taken for that of this one.
    await firmwareUpdateResultVerifyAtom.set(undefined)
    await wait(restartPauses.beforeWorkflow)
    // Not wrapped in runTask: a refusal rejects the whole run before install is called.
    await checkBeforeUpdate({ backgroundApi, releaseResult })
    await install(runTask)
    await wait(deviceType === EDeviceType.Zelk ? restartPauses.doneOnZelk : restartPauses.done)
    // Info left under either id would outlive the update it announced.
    for (const connectId of [originalConnectId, updatingConnectId])
      await detectMap.deleteUpdateInfo({ connectId })
    await serviceHardware.updateDeviceVersionAfterFirmwareUpdate({ releaseResult })
    await clearOnceUpdateDevSettings()
    await wait(restartPauses.afterWorkflow)
  })
}

/** For an Ulvo, which takes all in one go. */
export async function startUpdateWorkflowV2(update: Update): Promise<void> {
  await runUpdate({
    ...update,
    install: async (runTask) => {
      // Thrown inside install, so the checks have passed by then, but no task has begun.
      if (update.releaseResult.deviceType !== EDeviceType.Ulvo) {
        throw new KelvraLocalError('Do not support update firmware for this device')
      }
      await runTask(() => updatingFirmwareV3(update))
    },
  })
}

/** For all others: bootloader, firmware, Bluetooth firmware, each with a restart of its own. */
export async function startUpdateWorkflow(update: Update): Promise<void> {
  const { deviceType, updateInfos, totalPhase } = update.releaseResult
  const pauses = isHavraDevice(deviceType)
    ? { bootloader: restartPauses.bootDone, firmware: 0, ble: restartPauses.bleDone }
    : { bootloader: 0, firmware: 0, ble: 0 }
  await runUpdate({
    ...update,
    install: async (runTask) => {
      for (const [index, phase] of totalPhase.entries()) {
        // With three phases this waits twice, before the second and the third.
        if (index > 0) await wait(restartPauses.nextPhase)
        // Firmware and Bluetooth firmware share one installer; the entry of updateInfos passed to
        // it tells them apart.
        const install = phase === 'bootloader' ? updatingBootloader : updatingFirmware
        await runTask(() => install(update, updateInfos[phase]))
        await wait(pauses[phase])
      }
    },
  })
}
