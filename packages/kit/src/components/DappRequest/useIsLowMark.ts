import { useEffect, useRef, useState } from 'react'
import type { View } from 'react-native'
import { findScrollArea } from '@kit/hooks/findScrollArea'

/** Of what is in sight. "Read on" shows the next part beneath it, with a line of the last one. */
const highestPart = 0.2

/** Whether a site's mark can stay above what scrolls: a long name, which the site chooses, would hide what it asks. */
export function useIsLowMark() {
  const ref = useRef<View>(null)
  const [isLow, setIsLow] = useState(false)
  useEffect(() => {
    const mark: unknown = ref.current
    const area = mark instanceof HTMLElement ? findScrollArea(mark) : undefined
    if (!(mark instanceof HTMLElement) || !area) return undefined
    const resizes = new ResizeObserver(() => setIsLow(mark.offsetHeight <= area.clientHeight * highestPart))
    for (const element of [mark, area]) resizes.observe(element)
    return () => resizes.disconnect()
  }, [])
  return { ref, isLow }
}
