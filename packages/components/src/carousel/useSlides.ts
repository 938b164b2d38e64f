import { useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react'
import type { View } from 'react-native'
import { wantsLessMotion } from '../animation/wantsLessMotion'
import { hostElementOf } from '../overlay/hostElementOf'

type SlidesProps = {
  count: number
  defaultIndex?: number
  /** Milliseconds that each slide stays; without them only the user moves on. */
  autoPlayMs?: number
  loop?: boolean
  onIndexChange?: (index: number) => void
}

/** Follows slides that the browser scrolls, and turns them by itself while nobody touches, reads or leaves them. */
export function useSlides({ count, defaultIndex = 0, autoPlayMs, loop = false, onIndexChange }: SlidesProps) {
  const track = useRef<View>(null)
  const [currentIndex, setCurrentIndex] = useState(defaultIndex)
  const tell = useEffectEvent((index: number) => onIndexChange?.(index))
  const start = useRef(defaultIndex)

  const goTo = (index: number, behavior: ScrollBehavior = wantsLessMotion() ? 'instant' : 'smooth') => {
    const element = hostElementOf(track)
    element?.scrollTo({ left: index * element.clientWidth, behavior })
  }
  const goOn = useEffectEvent(() => {
    const element = hostElementOf(track)
    const isBusy = document.hidden || element?.matches(':hover, :active, :focus-within')
    const isLast = currentIndex >= count - 1
    if (!isBusy && (loop || !isLast)) goTo(isLast ? 0 : currentIndex + 1)
  })

  useLayoutEffect(() => {
    const element = hostElementOf(track)
    if (element) element.scrollLeft = start.current * element.clientWidth
  }, [])

  useEffect(() => {
    const element = hostElementOf(track)
    if (!element) return undefined
    let last = start.current
    const onScroll = () => {
      const index = Math.round(element.scrollLeft / Math.max(element.clientWidth, 1))
      if (index === last) return
      last = index
      setCurrentIndex(index)
      tell(index)
    }
    element.addEventListener('scroll', onScroll, { passive: true })
    return () => element.removeEventListener('scroll', onScroll)
  }, [])

  useEffect(() => {
    if (!autoPlayMs || count < 2 || wantsLessMotion()) return undefined
    const timer = setInterval(() => goOn(), autoPlayMs)
    return () => clearInterval(timer)
  }, [autoPlayMs, count, currentIndex])

  return { track, currentIndex, goTo }
}
