import { useEffect, useEffectEvent, useState, type KeyboardEvent } from 'react'
import type { PointerEvent } from 'react-native'

type Drag = { id: string; startIndex: number; startY: number }

const steps: Record<string, number | undefined> = { ArrowUp: -1, ArrowDown: 1 }

/** Lets a row's handle move it among the others, by finger or by the arrow keys. */
export function useRowDrag({
  ids,
  rowHeight,
  onMove,
  onEnd,
}: {
  ids: string[]
  rowHeight: number
  /** The new order, each time that the row passes another one. */
  onMove: (ids: string[]) => void
  onEnd: (ids: string[]) => void
}) {
  const [drag, setDrag] = useState<Drag>()

  const place = (id: string, wanted: number) => {
    const others = ids.filter((other) => other !== id)
    const at = Math.min(Math.max(wanted, 0), others.length)
    return others.toSpliced(at, 0, id)
  }
  const follow = useEffectEvent((y: number) => {
    if (!drag) return
    const at = drag.startIndex + Math.round((y - drag.startY) / rowHeight)
    const order = place(drag.id, at)
    if (order.join() !== ids.join()) onMove(order)
  })
  const end = useEffectEvent(() => {
    setDrag(undefined)
    onEnd(ids)
  })

  const isDragging = drag !== undefined
  useEffect(() => {
    if (!isDragging) return undefined
    // The handle itself moves with its row, and would lose the finger.
    const watch = new AbortController()
    const options = { signal: watch.signal }
    window.addEventListener('pointermove', ({ clientY }) => follow(clientY), options)
    window.addEventListener('pointerup', end, options)
    window.addEventListener('pointercancel', end, options)
    return () => watch.abort()
  }, [isDragging])

  const handleOf = (id: string) => ({
    onPointerDown: ({ nativeEvent: { clientY } }: PointerEvent) =>
      setDrag({ id, startIndex: ids.indexOf(id), startY: clientY }),
    onKeyDown: (event: KeyboardEvent) => {
      const step = steps[event.key]
      if (!step) return
      event.preventDefault()
      const order = place(id, ids.indexOf(id) + step)
      onMove(order)
      onEnd(order)
    },
  })
  return { draggedId: drag?.id, handleOf }
}
