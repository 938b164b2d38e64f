import { useEffect, useLayoutEffect, useRef, type RefObject } from 'react'
import type { View } from 'react-native'
import { hostElementOf } from './hostElementOf'

/** Whoever is about to press sees a row move, and holds back, only after this long. */
const reactionMs = 500

/**
 * For a list whose rows have buttons that act at once, given the rows' keys. When a row comes or goes, by a press or by
 * itself, others take the places where one was about to be pressed. Presses in the list then count for nothing until the
 * user pauses. The list takes the reference.
 */
export function useMovingRows(keys: readonly string[]): RefObject<View | null> {
  const list = useRef<View>(null)
  const former = useRef(keys)
  const restsAt = useRef(0)

  useLayoutEffect(() => {
    const hasMoved = former.current.some((key, index) => key !== keys[index])
    former.current = keys
    if (!hasMoved) return
    restsAt.current = Infinity
    // A busy phone shows late where they lie now.
    requestAnimationFrame(() =>
      requestAnimationFrame(() => (restsAt.current = performance.now() + reactionMs)),
    )
  })

  useEffect(() => {
    const judge = (event: MouseEvent) => {
      // Enter and Space click, too, but on what has the focus.
      if (event.detail === 0 || event.timeStamp > restsAt.current) return
      if (!(event.target instanceof Node && hostElementOf(list)?.contains(event.target))) return
      event.stopPropagation()
      event.preventDefault()
      restsAt.current = Math.max(restsAt.current, event.timeStamp + reactionMs)
    }
    window.addEventListener('click', judge, { capture: true })
    return () => window.removeEventListener('click', judge, { capture: true })
  }, [])

  return list
}
