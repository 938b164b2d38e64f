/*
 * Moves table rows under a finger by setting styles on their elements, without rendering at each
 * step. Touches on the body are noted all the time, but move nothing until `drag` is called for a
 * row. From then on each movement shifts the row and those it has passed, and lifting the finger
 * puts all of them back and reports the new place. The distance and the way to end the drag are
 * shared through `dragState`, where the row's long press reads them.
 */
import { useEffect, useEffectEvent, useRef, useState, type RefObject } from 'react'
import { hostElementOf } from '../overlay/hostElementOf'
import { dragState } from './dragState'

type RowDrag = {
  /** Holds the rows. */
  body: RefObject<unknown>
  isEnabled: boolean
  onMoved: (move: { from: number; to: number }) => void
}

/**
 * `row` is where the drag began, `to` where the row would land now, and `startY` the finger's
 * height at the start.
 */
type DraggedRow = { row: number; element: HTMLElement; to: number; startY: number }

const rowOf = (element: HTMLElement) => Number(element.dataset.row)

/** Lets a finger carry a row to another place. The others make room for it meanwhile. */
export function useRowDrag({ body, isEnabled, onMoved }: RowDrag) {
  const [activeRow, setActiveRow] = useState<number>()
  const dragged = useRef<DraggedRow>(undefined)
  // Kept from the first touch on, as `drag` is called by a long press that doesn't pass on a
  // position.
  const lastY = useRef(0)
  const tell = useEffectEvent(onMoved)

  // Searched anew at each use, since the list's elements can change between two touches.
  const rowElements = () => [...(hostElementOf(body)?.querySelectorAll<HTMLElement>('[data-row]') ?? [])]

  // Leaves `translationY` as it is, because a long press may still have to find out whether the
  // row was moved.
  const end = () => {
    for (const element of rowElements()) element.style.transform = element.style.zIndex = ''
    dragged.current = undefined
    setActiveRow(undefined)
  }

  const move = useEffectEvent((y: number) => {
    const drag = dragged.current
    if (!drag) return
    const way = y - drag.startY
    dragState.translationY = way
    const { offsetTop, offsetHeight } = drag.element
    // Offsets ignore transforms, so places are compared as they were before the drag. With rows of
    // 60, row 1 moved down by 70 has its middle at 60 + 30 + 70 = 160. That is past row 2's middle
    // at 150 but not row 3's at 210, so `to` becomes 2.
    const middle = offsetTop + offsetHeight / 2 + way
    const others = rowElements().filter((element) => element !== drag.element)
    const passed = others.filter((element) => {
      const place = element.offsetTop + element.offsetHeight / 2
      return rowOf(element) > drag.row ? place < middle : place > middle
    })
    // A passed row moves by the dragged row's height into the gap: up if it came after that row,
    // down if it came before. One that is no longer passed goes back.
    for (const element of others) {
      const shift = passed.includes(element) ? Math.sign(drag.row - rowOf(element)) * offsetHeight : 0
      element.style.transition = 'transform 150ms'
      element.style.transform = shift ? `translateY(${shift}px)` : ''
    }
    drag.element.style.transform = `translateY(${way}px)`
    drag.element.style.zIndex = '1'
    drag.to = drag.row + Math.sign(way) * passed.length
  })

  const drop = useEffectEvent(() => {
    const drag = dragged.current
    if (!drag) return
    // Takes the shifts away before the move is told, so that they don't add to the new order.
    // `drag` keeps the values, as `end` clears the ref.
    end()
    if (drag.to !== drag.row) tell({ from: drag.row, to: drag.to })
  })

  useEffect(() => {
    const element = hostElementOf(body)
    if (!element || !isEnabled) return undefined
    const watch = new AbortController()
    const options = { signal: watch.signal }
    const note = (event: TouchEvent) => {
      lastY.current = event.touches[0].clientY
    }
    const follow = (event: TouchEvent) => {
      note(event)
      if (!dragged.current) return
      // Keeps the page from scrolling along with the row. It works only because this listener
      // isn't passive; before a drag the touch scrolls as usual.
      event.preventDefault()
      move(lastY.current)
    }
    element.addEventListener('touchstart', note, { ...options, passive: true })
    element.addEventListener('touchmove', follow, { ...options, passive: false })
    element.addEventListener('touchend', drop, options)
    element.addEventListener('touchcancel', drop, options)
    // The one signal removes all four listeners.
    return () => watch.abort()
  }, [body, isEnabled])

  return {
    activeRow,
    drag: (row: number) => {
      const element = rowElements().find((candidate) => rowOf(candidate) === row)
      if (!element) return
      dragged.current = { row, element, to: row, startY: lastY.current }
      // Starts from 0, or the distance of the drag before would keep this row's menu shut.
      dragState.translationY = 0
      dragState.reset = end
      setActiveRow(row)
    },
  }
}
