/*
 * Runs an update when the page mounts and sums up how it stands. Two sources meet here: `end`, set
 * once `install` settles, and shared atoms that tell the current step and a failed part. A
 * rejected `install` counts as refused and is called anew on retry. A failure in the atom is
 * retried through the service, while the first call of `install` still decides the end.
 */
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

/**
 * Undefined while the update runs, empty once it is done, and with an error if it was refused.
 */
type End = { error?: unknown }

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
  const [end, setEnd] = useState<End>()
  const [step] = useFirmwareUpdateStepInfoAtom()
  const [failed] = useFirmwareUpdateRetryAtom()

  const run = async (): Promise<End> => {
    // Has to come before `install`: the new start time lets `useInstallStep` tell this run from
    // the one before.
    await tellStart()
    try {
      await install({ releaseResult: result })
      return {}
    } catch (error) {
      return { error }
    }
  }
  const begin = useEffectEvent(run)
  // The effect event lets this run once on mount and still see the current props. Leaving the page
  // ends the workflow.
  useEffect(() => {
    void begin().then(setEnd)
    return () => void serviceFirmwareUpdate.exitUpdateWorkflow()
  }, [])

  if (end?.error !== undefined) {
    const startAnew = () => {
      // Cleared first, so that the page shows a running update again during the new try.
      setEnd(undefined)
      void run().then(setEnd)
    }
    return { state: 'refused', error: end.error, retry: startAnew }
  }
  if (end) return { state: 'done' }
  // A failure still in the atom is ignored while the step is `updateStart`. That is why a retry
  // tells the start first: the old error disappears at once.
  if (!failed || step?.step === EFirmwareUpdateSteps.updateStart) return { state: 'running' }
  const { id, error } = failed
  const retryPart = async () => {
    await tellStart()
    const connectId = result.updatingConnectId
    await serviceFirmwareUpdate.retryUpdateTask({ id, connectId, releaseResult: result })
  }
  return { state: 'failed', error, retry: () => void retryPart() }
}
