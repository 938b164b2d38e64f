import { startTransition } from 'react'
import { flushSync } from 'react-dom'
import { wantsLessMotion } from '../animation/wantsLessMotion'
import { createRowSizes, type RowRange } from './createRowSizes'
import { scrollerOf } from './scrollerOf'
import { visiblePartOf, type Part } from './visiblePartOf'

/** The rows that are drawn, and the space that stands for those before and after them. */
export type DrawnRows = RowRange & { before: number; after: number }

export type RowTarget = {
  row: number
  animated?: boolean
  /** Points that stay free above the row. */
  viewOffset?: number
  /** Where the row goes: 0 for the top of what is seen, 1 for its bottom. */
  viewPosition?: number
  /** A row that stays at the top and would cover the wanted one. */
  beneathRow?: number
}

type Committed = {
  element: HTMLElement | null
  count: number
  drawn: DrawnRows
  /** Told at each look which rows are seen, and how far the last one lies below, in heights of what is seen. */
  onLook?: (heightsToEnd: number, seen: RowRange) => void
}

/** A page that lays nothing out, as in tests, tells no heights. */
const measureRows = (box: Element) =>
  [...box.querySelectorAll<HTMLElement>(':scope > [data-row]')]
    .map((element) => ({
      row: Number(element.dataset.row),
      size: Number.parseFloat(getComputedStyle(element).height),
    }))
    .filter(({ size }) => Number.isFinite(size))

const restMs = 150

/** Not every browser tells when a scroll ends: it has when nothing moves any more. */
function whenAtRest(run: () => void) {
  const watch = new AbortController()
  const end = () => {
    watch.abort()
    run()
  }
  let timer = setTimeout(end, restMs)
  const goOn = () => {
    clearTimeout(timer)
    timer = setTimeout(end, restMs)
  }
  document.addEventListener('scroll', goOn, { capture: true, passive: true, signal: watch.signal })
}

const widen = ({ from, to }: Part, by: number): Part => ({ from: from - by, to: to + by })
const covers = (outer: RowRange, inner: RowRange) => outer.first <= inner.first && outer.end >= inner.end

/**
 * Decides which rows of a list are drawn, whichever box scrolls it. After a jump the rows in sight are there before
 * the next frame; the screens above and below follow when there is time.
 */
export function createRowWindow({ estimate, draw }: { estimate: number; draw: (rows: DrawnRows) => void }) {
  const sizes = createRowSizes(estimate)
  let committed: Committed | undefined
  let wanted: RowTarget | undefined

  const place = ({ first, end }: RowRange, count: number): DrawnRows => ({
    first,
    end,
    before: sizes.startOf(first),
    after: sizes.startOf(count) - sizes.startOf(end),
  })

  function wayTo(element: Element, target: RowTarget): number {
    const { row, viewOffset = 0, viewPosition = 0, beneathRow } = target
    const seen = visiblePartOf(element)
    const from = seen.from + (beneathRow === undefined ? 0 : sizes.sizeOf(beneathRow))
    const freeSpace = seen.to - from - sizes.sizeOf(row)
    return sizes.startOf(row) - viewOffset - freeSpace * viewPosition - from
  }

  /**
   * The way to a row that was never measured is a guess: it is corrected as soon as the rows there are drawn. Before the
   * list has its whole length it can't be scrolled that far.
   */
  function approachTarget(element: Element, hasLength: boolean) {
    if (!wanted) return
    const scroller = scrollerOf(element)
    const before = scroller.scrollTop
    scroller.scrollTop += wayTo(element, wanted)
    if (hasLength && Math.abs(scroller.scrollTop - before) < 1) wanted = undefined
  }

  function look(drawAtOnce: (change: () => void) => void = (change) => change()) {
    if (!committed?.element?.checkVisibility?.({ visibilityProperty: true })) return
    const { element, count, drawn, onLook } = committed
    sizes.setCount(count)
    sizes.measure(measureRows(element))
    const end = Math.min(drawn.end, count)
    const now = { first: Math.min(drawn.first, end), end }
    const space = place(now, count)
    const hasLength = space.before === drawn.before && space.after === drawn.after
    approachTarget(element, hasLength)

    const part = visiblePartOf(element)
    const height = part.to - part.from
    const isSeen = height > 0 && part.to > 0
    const rowsWith = (heightsAround: number) => sizes.rowsWithin(widen(part, height * heightsAround))
    if (isSeen) onLook?.((sizes.startOf(count) - part.to) / height, rowsWith(0))

    if (isSeen && !covers(now, rowsWith(0))) {
      drawAtOnce(() => draw(place(rowsWith(0.25), count)))
    } else if (isSeen && !covers(now, rowsWith(0.5))) {
      startTransition(() => draw(place(rowsWith(1), count)))
    } else if (!hasLength) {
      draw(space)
    }
  }

  return {
    sizeOf: sizes.sizeOf,
    /** Takes what was just drawn, and draws more before it is seen if that was too little. */
    commit: (next: Committed) => {
      committed = next
      look()
    },
    watch: () => {
      const element = committed?.element
      if (!element) return undefined
      const watch = new AbortController()
      const onScroll = ({ target: scrolled }: Event) => {
        if (scrolled instanceof Node && scrolled.contains(element)) look(flushSync)
      }
      document.addEventListener('scroll', onScroll, { capture: true, passive: true, signal: watch.signal })
      // The rows also move when something above them grows, and with it one of the boxes around them.
      const resizes = new ResizeObserver(() => look())
      const scroller = scrollerOf(element)
      for (let around: Element | null = element; around; around = around.parentElement) {
        resizes.observe(around)
        if (around === scroller) break
      }
      return () => {
        watch.abort()
        resizes.disconnect()
      }
    },
    scrollToRow: ({ animated, ...next }: RowTarget) => {
      const element = committed?.element
      if (!element) return
      const arrive = () => {
        wanted = next
        look()
      }
      const scroller = scrollerOf(element)
      const { scrollTop, scrollHeight, clientHeight } = scroller
      const top = Math.min(Math.max(scrollTop + wayTo(element, next), 0), scrollHeight - clientHeight)
      // Where nothing moves, the user's next scrolling would pass for this one.
      if (!animated || wantsLessMotion() || Math.abs(top - scrollTop) < 1) return arrive()
      whenAtRest(arrive)
      scroller.scrollBy({ top: top - scrollTop, behavior: 'smooth' })
    },
  }
}
