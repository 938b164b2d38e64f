import { useEffect, useRef } from 'react'
import { defaultLogger } from '@shared/logger/defaultLogger'
import type { PressEvent } from '../primitives/pressEvents'

export type SharedPressProps = {
  onPress?: (event: PressEvent) => unknown
  /** Waits this long after the last of several quick presses, and answers that one only. */
  onPressDebounce?: number
  onLongPress?: (event: PressEvent) => unknown
  stopPropagation?: boolean
  /** Presses are counted under this name. */
  trackID?: string
  testID?: string
}

/** The press handlers of everything that looks like a button. */
export function useSharedPress(props: SharedPressProps) {
  const { onPress, onPressDebounce = 0, onLongPress, stopPropagation = true, trackID, testID } = props
  const trackId = trackID ?? testID
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)
  useEffect(() => () => clearTimeout(timer.current), [])

  return {
    onPress:
      onPress &&
      ((event: PressEvent) => {
        if (stopPropagation) event.stopPropagation()
        if (trackId) defaultLogger.ui.button.click({ trackId })
        if (!onPressDebounce) return onPress(event)
        clearTimeout(timer.current)
        timer.current = setTimeout(() => onPress(event), onPressDebounce)
      }),
    onLongPress:
      onLongPress &&
      ((event: PressEvent) => {
        if (stopPropagation) event.stopPropagation()
        if (trackId) defaultLogger.ui.button.longPress({ trackId })
        return onLongPress(event)
      }),
  }
}
