import { useEffect, useState } from 'react'
import type { View } from 'react-native'

/** Further taps on what leads there must not meet what appears in its place: nobody has looked while still tapping. */
const tapMs = 600
const presses = ['pointerdown', 'keydown']

/** Of the button that shows the rest. */
export const readOnLook = { variant: 'secondary', icon: 'ArrowBottomOutline' } as const

/** Less than all that is in sight: a site's mark covers the top. */
const partOfSight = 0.7

/** Who was led to the end at once wouldn't have seen what stands between. */
function showNextPart(element: HTMLElement): void {
  let area = element.parentElement
  while (area && !/auto|scroll/.test(getComputedStyle(area).overflowY)) area = area.parentElement
  area?.scrollBy({ top: area.clientHeight * partOfSight })
}

/** Whether a box has been in sight since what stands there is ready, as soon as that is known, and the way to it. */
export function useSeen({ isReady }: { isReady: boolean }) {
  const [box, setBox] = useState<View | null>(null)
  const [isSeen, setIsSeen] = useState<boolean>()
  const found: unknown = box
  const element = found instanceof HTMLElement ? found : undefined

  useEffect(() => {
    if (!isReady || isSeen || !element) return undefined
    let timer: ReturnType<typeof setTimeout> | undefined
    let isInSight = false
    const giveTimeToLook = () => {
      clearTimeout(timer)
      if (isInSight) timer = setTimeout(() => setIsSeen(true), tapMs)
    }
    const sight = new IntersectionObserver((entries) => {
      isInSight = entries.some(({ isIntersecting }) => isIntersecting)
      giveTimeToLook()
    })
    // A page that still comes in is out of sight as a whole. Who was asked to read on there would press in vain.
    const page = new IntersectionObserver(
      (entries) => {
        if (!entries.some(({ isIntersecting }) => isIntersecting)) setIsSeen(false)
      },
      { root: element.closest('[data-page]') },
    )
    for (const observer of [sight, page]) observer.observe(element)
    for (const press of presses) window.addEventListener(press, giveTimeToLook, true)
    return () => {
      clearTimeout(timer)
      for (const observer of [sight, page]) observer.disconnect()
      for (const press of presses) window.removeEventListener(press, giveTimeToLook, true)
    }
  }, [element, isReady, isSeen])

  return { ref: setBox, isSeen, show: () => element && showNextPart(element) }
}
