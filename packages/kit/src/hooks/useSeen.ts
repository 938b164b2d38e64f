import { useEffect, useRef, useState } from 'react'
import type { View } from 'react-native'

/** Further taps on what leads there must not meet what appears in its place: nobody has looked while still tapping. */
const tapMs = 600
const moves = ['pointerdown', 'keydown', 'scroll']

/** Less than all that is in sight: a site's mark covers the top. */
const partOfSight = 0.7

export function findScrollArea(element: HTMLElement): HTMLElement | undefined {
  let area = element.parentElement
  while (area && !/auto|scroll/.test(getComputedStyle(area).overflowY)) area = area.parentElement
  return area ?? undefined
}

const measurePart = (area: HTMLElement) => area.clientHeight * partOfSight

/** Whether a box has been in sight since what stands there is ready, as soon as that is known, and the way to it. */
export function useSeen({ isReady }: { isReady: boolean }) {
  const [box, setBox] = useState<View | null>(null)
  const [isSeen, setIsSeen] = useState<boolean>()
  const found: unknown = box
  const element = found instanceof HTMLElement ? found : undefined
  /** How far down nothing was left out: from field to field, the keyboard leaps past what stands between. */
  const readTo = useRef(0)

  useEffect(() => {
    if (isSeen || !element) return undefined
    const area = findScrollArea(element)
    let timer: ReturnType<typeof setTimeout> | undefined
    let isInSight = false
    const giveTimeToLook = () => {
      clearTimeout(timer)
      // Browsers round where they scroll to.
      if (area && area.scrollTop > readTo.current + measurePart(area) + 1) {
        if (isReady) setIsSeen(false)
        return
      }
      readTo.current = Math.max(readTo.current, area?.scrollTop ?? 0)
      if (isReady && isInSight) timer = setTimeout(() => setIsSeen(true), tapMs)
    }
    const sight = new IntersectionObserver((entries) => {
      isInSight = entries.some(({ isIntersecting }) => isIntersecting)
      giveTimeToLook()
    })
    // A page that still comes in is out of sight as a whole. Who was asked to read on there would press in vain.
    const page = new IntersectionObserver(
      (entries) => {
        if (isReady && !entries.some(({ isIntersecting }) => isIntersecting)) setIsSeen(false)
      },
      { root: element.closest('[data-page]') },
    )
    for (const observer of [sight, page]) observer.observe(element)
    for (const move of moves) window.addEventListener(move, giveTimeToLook, true)
    return () => {
      clearTimeout(timer)
      for (const observer of [sight, page]) observer.disconnect()
      for (const move of moves) window.removeEventListener(move, giveTimeToLook, true)
    }
  }, [element, isReady, isSeen])

  /** Who was led to the end at once wouldn't have seen what stands between. */
  const showNextPart = () => {
    const area = element && findScrollArea(element)
    area?.scrollBy({ top: Math.min(0, readTo.current - area.scrollTop) + measurePart(area) })
  }
  return { ref: setBox, isSeen, show: showNextPart }
}
