import { useEffect, useRef, type RefObject } from 'react'
import type { View } from 'react-native'
import { hostElementOf } from '../overlay/hostElementOf'

/**
 * For a box that scrolls its first child. When something at its end goes, all above slides down by as much as was
 * scrolled, and another button comes to lie under the finger: what is in sight keeps its place.
 */
export function useSteadyScroll(isEnabled: boolean): RefObject<View | null> {
  const scroller = useRef<View>(null)
  useEffect(() => {
    const box = hostElementOf(scroller)
    const content = box?.firstElementChild
    if (!isEnabled || !box || !(content instanceof HTMLElement)) return undefined
    const keepHeight = () => {
      const { scrollTop, clientHeight } = box
      content.style.minHeight = scrollTop > 0 ? `${Math.floor(scrollTop) + clientHeight}px` : ''
    }
    box.addEventListener('scroll', keepHeight, { passive: true })
    return () => box.removeEventListener('scroll', keepHeight)
  }, [isEnabled])
  return scroller
}
