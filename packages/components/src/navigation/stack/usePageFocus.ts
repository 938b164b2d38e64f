import { useEffect, useLayoutEffect, useRef } from 'react'
import type { View } from 'react-native'
import { focusAfterPause, hasJustTyped, readFocus } from '../../keyboard/focusAfterPause'
import { hostElementOf } from '../../overlay/hostElementOf'

/** A page that holds a stack of its own is named by what that stack shows. */
const findInnermost = (page: HTMLElement) =>
  [...page.querySelectorAll<HTMLElement>('[data-page]')].findLast((inner) => !inner.closest('[inert]')) ??
  page

/** What had the focus may go only now: the page above removed it, or a site opens in its place. */
const settleMs = 1000

/** A press beside a modal leaves the focus there, where no keyboard finds it. */
const isLost = (focused: Element | null) =>
  !focused || focused === document.body || focused.closest('[inert], [aria-hidden="true"]') !== null

/**
 * A page that opens takes the focus, so that keyboard and screen reader go on in it; the page that it covered gets the
 * focus back where it was. A field that takes the focus by itself keeps it, and so does what lies over the pages.
 */
export function usePageFocus({ isTop, comesIn }: { isTop: boolean; comesIn: boolean }) {
  const page = useRef<View>(null)
  const left = useRef<Element>(null)

  useLayoutEffect(() => {
    const element = hostElementOf(page)
    if (!element || !isTop) return undefined
    // What had the focus may be gone: the user removed it on the page above.
    const origin = left.current?.isConnected === false ? element : left.current
    const target = origin ?? (comesIn ? findInnermost(element) : undefined)
    if (target instanceof HTMLElement && isLost(document.activeElement)) {
      const mustWait = hasJustTyped()
      const first = mustWait ? findInnermost(element) : target
      first.focus({ preventScroll: true })
      if (mustWait) focusAfterPause(target)
    }
    const timer = setTimeout(() => {
      if (target && isLost(document.activeElement)) findInnermost(element).focus({ preventScroll: true })
    }, settleMs)
    return () => {
      clearTimeout(timer)
      const focused = readFocus()
      left.current = element.contains(focused) ? focused : element
    }
  }, [isTop, comesIn])

  useEffect(() => {
    const element = hostElementOf(page)
    if (!element || !isTop) return undefined
    // A button may go with what its press has done. The rest of the page goes on from here.
    const catchFocus = ({ target }: FocusEvent) =>
      setTimeout(() => {
        if (target instanceof Element && !target.isConnected && document.activeElement === document.body)
          findInnermost(element).focus({ preventScroll: true })
      })
    element.addEventListener('focusout', catchFocus)
    return () => element.removeEventListener('focusout', catchFocus)
  }, [isTop])

  return page
}
