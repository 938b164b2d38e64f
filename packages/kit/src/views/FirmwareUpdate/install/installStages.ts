import { EHardwareUiStateAction as Action } from '@shared/enums/hardwareUiStateAction'
import { FirmwareUpdateTipMessage as Tip } from '@shared/enums/firmwareUpdateTipMessage'
import { ETranslations } from '@shared/locale/ETranslations'
import type { HardwareUiState } from '@shared/types/hardwareUiState'

export type InstallStage = {
  title: ETranslations
  description?: ETranslations
  /** Its stretch of the progress, in percent. */
  startAt: number
  maxAt: number
}

/** What happens from the press on "Update now" to the end, in this order. */
export const installStages = {
  connect: { title: ETranslations.hardware_checking_device, startAt: 0, maxAt: 6 },
  download: { title: ETranslations.update_stage_download, startAt: 6, maxAt: 15 },
  restart: {
    title: ETranslations.update_stage_restart,
    description: ETranslations.update_stage_restart_desc,
    startAt: 15,
    maxAt: 25,
  },
  transfer: { title: ETranslations.update_stage_transfer, startAt: 25, maxAt: 75 },
  install: {
    title: ETranslations.update_stage_install,
    description: ETranslations.update_stage_install_desc,
    startAt: 75,
    maxAt: 99,
  },
} satisfies Record<string, InstallStage>

const stagesByTip: Partial<Record<string, InstallStage>> = {
  [Tip.StartDownloadFirmware]: installStages.download,
  [Tip.FinishDownloadFirmware]: installStages.download,
  [Tip.AutoRebootToBootloader]: installStages.restart,
  [Tip.GoToBootloaderSuccess]: installStages.restart,
  [Tip.FirmwareUpdating]: installStages.install,
}

/** Nothing when the device speaks of something else, or not at all. */
export function readInstallStage(
  state: HardwareUiState | undefined,
): { stage: InstallStage; currentProgress?: number } | undefined {
  if (!state) return undefined
  const { firmwareProgress, firmwareTipData } = state.payload
  if (state.action === Action.FIRMWARE_PROGRESS) {
    return { stage: installStages.transfer, currentProgress: firmwareProgress }
  }
  const stage = stagesByTip[firmwareTipData?.message ?? '']
  return stage && { stage }
}

/** How far it has come in the stretch from `startAt` to `maxAt`, and never beyond. */
export const calculateProgressInRange = ({
  startAt,
  maxAt,
  currentProgress = 0,
}: {
  startAt: number
  maxAt: number
  /** From 0 to 100. */
  currentProgress?: number
}): number => Math.min(maxAt, startAt + (currentProgress * (maxAt - startAt)) / 100)
