import { useState } from 'react'
import { useFirmwareUpdateStepInfoAtom } from '@background/states/atoms'
import { EFirmwareUpdateSteps } from '@shared/enums/firmwareUpdateSteps'
import type { FirmwareUpdateInfo } from '@shared/types/firmwareUpdateInfo'

/** What is installed together. */
export type InstallSteps = readonly FirmwareUpdateInfo['firmwareType'][][]

/** Where an update is, also while it waits for another try. */
export function useInstallStep(steps: InstallSteps): { index: number; startedAt?: number } {
  const [info] = useFirmwareUpdateStepInfoAtom()
  const [startedAt, setStartedAt] = useState<number>()
  const [index, setIndex] = useState(0)
  if (info?.step === EFirmwareUpdateSteps.updateStart && info.payload.startAtTime !== startedAt) {
    setStartedAt(info.payload.startAtTime)
  }
  // Until this one has started, it is told of the one before.
  if (info?.step === EFirmwareUpdateSteps.installing && startedAt !== undefined) {
    const { currentPhase } = info.payload.installingTarget
    const next = steps.findIndex((parts) => parts.some((part) => part === currentPhase))
    if (next > index) setIndex(next)
  }
  return { index, startedAt }
}
