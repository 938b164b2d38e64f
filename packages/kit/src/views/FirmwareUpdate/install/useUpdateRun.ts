import { useEffect, useEffectEvent, useState } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import {
  firmwareUpdateStepInfoAtom,
  useFirmwareUpdateRetryAtom,
  useFirmwareUpdateStepInfoAtom,
} from '@background/states/atoms'
import { EFirmwareUpdateSteps } from '@shared/enums/firmwareUpdateSteps'
import type { FirmwareReleaseResult } from '@shared/types/firmwareUpdateInfo'

const { serviceFirmwareUpdate } = backgroundApiProxy

export type Install = (update: { releaseResult: FirmwareReleaseResult }) => Promise<void>

type UpdateRun =
  | { state: 'running' | 'done' }
  /** What is refused has changed nothing. After a failure, the device may be in the middle of the update. */
  | { state: 'refused' | 'failed'; error: unknown; retry: () => void }

const tellStart = () =>
  firmwareUpdateStepInfoAtom.set({
    step: EFirmwareUpdateSteps.updateStart,
    payload: { startAtTime: Date.now() },
  })

/** Updates the device for as long as the page is there. */
export function useUpdateRun({
  result,
  install,
}: {
  result: FirmwareReleaseResult
  install: Install
}): UpdateRun {
  const [end, setEnd] = useState<{ error?: unknown }>()
  const [step] = useFirmwareUpdateStepInfoAtom()
  const [failed] = useFirmwareUpdateRetryAtom()

  const run = async () => {
    await tellStart()
    try {
      await install({ releaseResult: result })
      setEnd({})
    } catch (error) {
      setEnd({ error })
    }
  }
  const begin = useEffectEvent(run)
  useEffect(() => {
    void begin()
    return () => void serviceFirmwareUpdate.exitUpdateWorkflow()
  }, [])

  if (end?.error !== undefined) {
    const startAnew = () => {
      setEnd(undefined)
      void run()
    }
    return { state: 'refused', error: end.error, retry: startAnew }
  }
  if (end) return { state: 'done' }
  if (!failed || step?.step === EFirmwareUpdateSteps.updateStart) return { state: 'running' }
  const { id, error } = failed
  const retryPart = async () => {
    await tellStart()
    const connectId = result.updatingConnectId
    await serviceFirmwareUpdate.retryUpdateTask({ id, connectId, releaseResult: result })
  }
  return { state: 'failed', error, retry: () => void retryPart() }
}
