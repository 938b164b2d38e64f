import { useLayoutEffect, useRef, type RefObject } from 'react'
import type { ScrollView, View } from 'react-native'
import { wantsLessMotion } from '../animation/wantsLessMotion'
import { hostElementOf } from '../overlay/hostElementOf'

type PageTurns = {
  scroller: RefObject<ScrollView | null>
  header: RefObject<View | null>
  bar: RefObject<View | null>
  pager: RefObject<View | null>
  /** The place of the page that is shown. */
  focused: number
  names: readonly string[]
}

const turnMs = 250
const easing = 'cubic-bezier(0.2, 0, 0, 1)'

/**
 * The pages of all tabs stand in one place and scroll with the header above them. Only the focused one is seen. While
 * pages turn, the next one stands beside it, moved up or down so far that it is seen where it was left.
 */
export function usePageTurns({ scroller, header, bar, pager, focused, names }: PageTurns) {
  const left = useRef(new Map<string, number>())
  const shown = useRef(focused)
  const scrolled = useRef(0)
  const way = useRef(0)
  const turn = useRef<Animation>(undefined)

  const boxes = () => ({
    scroller: hostElementOf(scroller),
    header: hostElementOf(header)?.offsetHeight ?? 0,
    bar: hostElementOf(bar)?.offsetHeight ?? 0,
    pager: hostElementOf(pager),
  })

  /** Where the tabs stand scrolled once a page is shown: under a header that is gone, each page keeps its place. */
  function placeOf(page: number): number {
    const headerHeight = boxes().header
    const now = scrolled.current
    return now < headerHeight ? now : Math.max(left.current.get(names[page]) ?? 0, headerHeight)
  }

  function putBeside(page: HTMLElement, { side, down }: { side: number; down: number }) {
    page.style.visibility = 'visible'
    page.style.transform = `translate(${side * 100}%, ${down}px)`
  }

  /** Lists draw the rows in sight when they hear of scrolling. */
  const lookAgain = () => boxes().scroller?.dispatchEvent(new Event('scroll'))

  const rest = () => {
    const { pager: track, scroller: box } = boxes()
    if (!track || !box) return
    turn.current?.cancel()
    turn.current = undefined
    way.current = 0
    track.style.transform = ''
    if (box.scrollTop === 0) track.style.minHeight = ''
    for (const page of track.children) {
      if (page instanceof HTMLElement) page.style.visibility = page.style.transform = ''
    }
  }

  /** Leaves room enough beneath the header for a short page to stand where a long one stood. */
  const makeRoom = () => {
    const { pager: track, scroller: box, bar: barHeight } = boxes()
    if (track && box) track.style.minHeight = `${box.clientHeight - barHeight}px`
  }

  function slide(from: number) {
    const track = boxes().pager
    if (!track || wantsLessMotion()) return rest()
    track.style.transform = ''
    const move = track.animate([{ transform: `translateX(${from}px)` }, { transform: 'none' }], {
      duration: turnMs,
      easing,
    })
    turn.current = move
    move.onfinish = rest
  }

  useLayoutEffect(() => {
    const before = shown.current
    if (before === focused) return
    shown.current = focused
    const { scroller: box, pager: track } = boxes()
    const [page, old] = [track?.children[focused], track?.children[before]]
    if (!box || !track || !(page instanceof HTMLElement)) return

    const place = placeOf(focused)
    const down = place - scrolled.current
    const side = focused > before ? 1 : -1
    left.current.set(names[before], scrolled.current)
    const from = way.current + side * track.clientWidth
    rest()
    makeRoom()
    box.scrollTop = place
    if (old instanceof HTMLElement) putBeside(old, { side: -side, down })
    lookAgain()
    slide(from)
  })

  /** Before another page takes the place of a long one, the browser would scroll up to what is left. */
  const leave = () => {
    scrolled.current = boxes().scroller?.scrollTop ?? 0
  }

  return {
    leave,
    begin: () => {
      rest()
      leave()
      makeRoom()
      const track = boxes().pager
      for (const side of [-1, 1]) {
        const page = track?.children[focused + side]
        if (page instanceof HTMLElement) {
          putBeside(page, { side, down: scrolled.current - placeOf(focused + side) })
        }
      }
      lookAgain()
    },
    drag: (distance: number) => {
      const isAtEnd = !names[focused + (distance > 0 ? -1 : 1)]
      way.current = isAtEnd ? distance / 4 : distance
      const track = boxes().pager
      if (track) track.style.transform = `translateX(${way.current}px)`
    },
    /** Goes back to the page that the swipe began on. */
    settle: () => slide(way.current),
  }
}
