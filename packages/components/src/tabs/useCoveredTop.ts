import { useEffect, type RefObject } from 'react'
import { hostElementOf } from '../overlay/hostElementOf'

/** Tells the pages how much of their top the tab bar covers: lists stop their headers beneath it. */
export function useCoveredTop({ bar, pager }: Record<'bar' | 'pager', RefObject<unknown>>): void {
  useEffect(() => {
    const [covering, covered] = [hostElementOf(bar), hostElementOf(pager)]
    if (!covering || !covered) return undefined
    const resizes = new ResizeObserver(() =>
      covered.style.setProperty('--covered-top', `${covering.offsetHeight}px`),
    )
    resizes.observe(covering)
    return () => resizes.disconnect()
  }, [bar, pager])
}
