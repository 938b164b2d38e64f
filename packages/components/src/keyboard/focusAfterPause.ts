/** Who has typed so lately may only be waiting for an answer, and type the same once more. */
const recentMs = 2000
/** Between two keys of one who types. */
const pauseMs = 500
let lastKeyAt = -Infinity
let lastTypedAt = -Infinity

if (typeof window !== 'undefined') {
  const note = ({ key, target }: KeyboardEvent) => {
    // Soft keyboards don't tell which key it was. Enter ends what is typed, also out of habit.
    if (key.length > 1 && key !== 'Unidentified' && key !== 'Enter') return
    lastKeyAt = performance.now()
    const isInField = target instanceof Element && target.matches('input:not([type=checkbox]), textarea')
    if (isInField || hasJustTyped()) lastTypedAt = lastKeyAt
  }
  window.addEventListener('keydown', note, { capture: true, passive: true })
}

/** Into a field, or on after it was gone. */
export const hasJustTyped = (): boolean => performance.now() - lastTypedAt < recentMs

/** What gets the focus from its holder. */
const waiting = new Map<Element | null, Element>()

/** What has the focus, or is about to get it back. */
export const readFocus = (): Element | null => waiting.get(document.activeElement) ?? document.activeElement

/**
 * Gives the focus back once nothing has been typed for a moment. A passcode that is typed once more, as nothing has moved
 * yet, must not reach a site or a search, nor Enter, pressed after it out of habit, confirm the payment beneath.
 */
export function focusAfterPause(element: HTMLElement): void {
  const since = performance.now()
  const holder = document.activeElement
  const watch = new AbortController()
  waiting.set(holder, element)
  const end = () => {
    watch.abort()
    waiting.delete(holder)
    if (document.activeElement === holder) element.focus({ preventScroll: true })
  }
  const look = () => {
    if (watch.signal.aborted) return
    const left = Math.max(since, lastKeyAt) + pauseMs - performance.now()
    if (left > 0) setTimeout(look, left)
    else end()
  }
  // Who moves on by Tab types no more, and does so from there.
  const press = ({ key }: KeyboardEvent) => key === 'Tab' && end()
  window.addEventListener('keydown', press, { capture: true, signal: watch.signal })
  look()
}
