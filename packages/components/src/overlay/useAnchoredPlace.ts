import { useLayoutEffect, type RefObject } from 'react'
import { hostElementOf } from './hostElementOf'
import { placePanel, type Placement } from './placePanel'

type AnchoredPlace = {
  panel: RefObject<unknown>
  anchor?: RefObject<unknown>
  isOpen: boolean
  placement: Placement
  offset: number
}

/** Keeps a panel beside its anchor, also while its content or the window changes. Renders nothing for it. */
export function useAnchoredPlace({ panel, anchor, isOpen, placement, offset }: AnchoredPlace): void {
  const isAnchored = anchor !== undefined
  useLayoutEffect(() => {
    const element = hostElementOf(panel)
    if (!isAnchored || !element) return undefined
    return () => {
      element.style.left = element.style.top = element.style.maxHeight = ''
    }
  }, [panel, isAnchored])

  useLayoutEffect(() => {
    const element = hostElementOf(panel)
    const from = anchor && hostElementOf(anchor)
    const frame = element?.offsetParent
    if (!isOpen || !element || !from || !frame) return undefined

    const place = () => {
      const room = frame.getBoundingClientRect()
      const { left, top, width, height } = from.getBoundingClientRect()
      const found = placePanel({
        anchor: { left: left - room.left, top: top - room.top, width, height },
        panel: { width: element.offsetWidth, height: element.scrollHeight },
        room,
        placement,
        offset,
      })
      element.style.left = `${found.left}px`
      element.style.top = `${found.top}px`
      element.style.maxHeight = `${found.maxHeight}px`
    }
    place()
    const observer = new ResizeObserver(place)
    observer.observe(element)
    observer.observe(frame)
    return () => observer.disconnect()
  }, [panel, anchor, isOpen, placement, offset])
}
