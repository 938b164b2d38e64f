import { useEffect, useEffectEvent, useRef } from 'react'
import { useFirmwareUpdateWorkflowRunningAtom } from '@background/states/atoms'
import { useFirmwareUpdateActions } from '@kit/hooks/useFirmwareUpdateActions'
import { useRouteIsFocused } from '@kit/hooks/useRouteIsFocused'

/** The way to the device's update, and back to the page. */
export function useUpdateFirst({
  connectId,
  onReturn,
}: {
  connectId: string
  /** Also when the device was left as it is. */
  onReturn: () => unknown
}): () => void {
  const { openChangeLogModal } = useFirmwareUpdateActions()
  const isFocused = useRouteIsFocused()
  const isAway = useRef(false)
  const [isUpdating] = useFirmwareUpdateWorkflowRunningAtom()
  const comeBack = useEffectEvent(() => {
    if (!isAway.current) return
    isAway.current = false
    onReturn()
  })
  // A device that waits in its bootloader leads to its update by itself.
  useEffect(() => {
    if (isUpdating) isAway.current = true
  }, [isUpdating])
  useEffect(() => {
    if (isFocused) comeBack()
  }, [isFocused])
  return () => {
    isAway.current = true
    openChangeLogModal({ connectId })
  }
}
