import { useState } from 'react'
import { useFirmwareUpdateWorkflowRunningAtom } from '@background/states/atoms'

/** Why the last try failed. That a device waits for an update holds until it gets one. */
export function useFailure() {
  const [failure, setFailure] = useState<string>()
  const [isUpdating] = useFirmwareUpdateWorkflowRunningAtom()
  if (isUpdating && failure !== undefined) setFailure(undefined)
  return [failure, setFailure] as const
}
