import { useEffect, useEffectEvent, useRef } from 'react'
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
  const comeBack = useEffectEvent(() => {
    if (!isAway.current) return
    isAway.current = false
    onReturn()
  })
  useEffect(() => {
    if (isFocused) comeBack()
  }, [isFocused])
  return () => {
    isAway.current = true
    openChangeLogModal({ connectId })
  }
}
