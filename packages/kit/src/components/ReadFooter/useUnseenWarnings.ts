import { useEffect, useState } from 'react'
import { useWarnings } from '@components/index'
import { findScrollArea } from '@kit/hooks/findScrollArea'

/** Less than all that is in sight: a site's mark covers the top. */
const partOfSight = 0.7

/** The end of what is higher than the page comes into sight between two of them. */
const steps = Array.from({ length: 21 }, (_, step) => step / 20)

const checkIsEndInSight = ({
  isIntersecting,
  boundingClientRect,
  intersectionRect,
}: IntersectionObserverEntry): boolean =>
  isIntersecting && intersectionRect.bottom >= boundingClientRect.bottom - 1

/**
 * Whether something warns in this page or dialog that was never in sight, and the way there. Undefined until that is
 * known.
 */
export function useUnseenWarnings(): {
  /** Another text whenever one comes or goes; empty without any. */
  warnings: string
  hasUnseen?: boolean
  showNextPart: () => void
} {
  const ids = useWarnings(true)?.split(' ') ?? []
  const list = ids.join(' ')
  const [looks, setLooks] = useState<Record<string, boolean>>({})

  useEffect(() => {
    const observers = list.split(' ').flatMap((id) => {
      const element = document.getElementById(id)
      if (!element) return []
      const look = (entries: IntersectionObserverEntry[]) => {
        const isSeen = entries.some(checkIsEndInSight)
        setLooks((before) => ({ ...before, [id]: isSeen || before[id] === true }))
      }
      // In its page, which may still come in.
      const observer = new IntersectionObserver(look, { root: findScrollArea(element), threshold: steps })
      observer.observe(element)
      return [observer]
    })
    return () => {
      for (const observer of observers) observer.disconnect()
    }
  }, [list])

  const unseen = ids.find((id) => looks[id] === false)
  /** Who was led to the end at once wouldn't have seen what stands between. */
  const showNextPart = () => {
    const element = unseen ? document.getElementById(unseen) : null
    const area = element && findScrollArea(element)
    if (!area) return
    const { top, height } = area.getBoundingClientRect()
    const part = height * partOfSight
    area.scrollBy({ top: Math.min(part, element.getBoundingClientRect().bottom - top - part) })
  }
  const isKnown = ids.every((id) => looks[id] !== undefined)
  return { warnings: list, hasUnseen: unseen !== undefined || (isKnown ? false : undefined), showNextPart }
}
