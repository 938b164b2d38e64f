import { useEffect, useEffectEvent, useRef, type ReactNode } from 'react'
import type { View } from 'react-native'
import { Stack } from '@components/index'

type Move = { from: number; to: number }

const rowOf = (element: HTMLElement) => Number(element.dataset.row)
const middleOf = ({ offsetTop, offsetHeight }: HTMLElement) => offsetTop + offsetHeight / 2

/** Carries the row with the pointer, and lets the others make room. Answers its new place when it is dropped. */
function carryRow(
  row: HTMLElement,
  list: HTMLElement,
  start: PointerEvent,
  onDrop: (move: Move) => void,
): void {
  const others = [...list.querySelectorAll<HTMLElement>('[data-row]')].filter((other) => other !== row)
  const from = rowOf(row)
  let to = from
  const watch = new AbortController()
  const options = { signal: watch.signal }

  const follow = ({ clientY }: PointerEvent) => {
    const way = clientY - start.clientY
    const middle = middleOf(row) + way
    const passed = others.filter((other) =>
      rowOf(other) > from ? middleOf(other) <= middle : middleOf(other) >= middle,
    )
    for (const other of others) {
      const shift = passed.includes(other) ? Math.sign(from - rowOf(other)) * row.offsetHeight : 0
      other.style.transition = 'transform 150ms'
      other.style.transform = shift ? `translateY(${shift}px)` : ''
    }
    row.style.transform = `translateY(${way}px)`
    to = from + Math.sign(way) * passed.length
  }
  const end = () => {
    watch.abort()
    for (const element of [row, ...others]) element.style.transform = element.style.transition = ''
    row.style.zIndex = row.style.position = row.style.background = ''
  }
  row.style.position = 'relative'
  row.style.zIndex = '1'
  row.style.background = 'var(--bgApp)'
  window.addEventListener('pointermove', follow, options)
  window.addEventListener('pointercancel', end, options)
  window.addEventListener(
    'pointerup',
    () => {
      end()
      if (to !== from) onDrop({ from, to })
    },
    options,
  )
}

const steps: Partial<Record<string, number>> = { ArrowUp: -1, ArrowDown: 1 }

type SortableRowsProps = {
  onMoved: (move: Move) => void
  /** A list, each of whose rows has a control with `sortHandle` in its data. */
  children: ReactNode
}

/** Lets rows be moved by their handles: dragged, or by the arrow keys. */
export function SortableRows({ onMoved, children }: SortableRowsProps) {
  const frame = useRef<View>(null)
  const tell = useEffectEvent(onMoved)
  useEffect(() => {
    const list = frame.current
    if (!(list instanceof HTMLElement)) return undefined
    const watch = new AbortController()
    const rowAt = ({ target }: Event) =>
      target instanceof Element
        ? target.closest('[data-sort-handle]')?.closest<HTMLElement>('[data-row]')
        : undefined
    const onPointerDown = (event: PointerEvent) => {
      const row = rowAt(event)
      if (row && event.isPrimary && event.button === 0) carryRow(row, list, event, (move) => tell(move))
    }
    const onKeyDown = (event: KeyboardEvent) => {
      const row = rowAt(event)
      const step = steps[event.key]
      if (!row || !step) return
      event.preventDefault()
      tell({ from: rowOf(row), to: rowOf(row) + step })
    }
    list.addEventListener('pointerdown', onPointerDown, { signal: watch.signal })
    list.addEventListener('keydown', onKeyDown, { signal: watch.signal })
    return () => watch.abort()
  }, [])
  return (
    <Stack ref={frame} flex={1}>
      {children}
    </Stack>
  )
}
