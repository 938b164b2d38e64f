import type { BackKey } from '@platform/ports/backKey'
import { focusAfterPause, hasJustTyped, readFocus } from '../keyboard/focusAfterPause'
import { shieldSecondPress } from './shieldSecondPress'

export type Overlay = {
  /** All of the overlay, with what dims the window around its panel. */
  root: HTMLElement
  panel: HTMLElement
  level: number
  /** Nothing beneath can be reached. */
  isModal: boolean
  /** Belongs to the page on which it was opened, and goes with it. */
  isTransient: boolean
  /** Closes the overlay, or holds it where it has to be answered. */
  onBack: () => void
}

/** A dialog within a page that something covers may still be seen around it, but is inert with its page. */
const isInReach = ({ root }: Overlay) => !root.closest('[inert]') && (root.checkVisibility?.() ?? true)

const findShownPage = () =>
  [...document.querySelectorAll<HTMLElement>('[data-page]')].findLast((page) => !page.closest('[inert]'))

/**
 * All that lies over the pages, from the lowest to the highest. Only the topmost can be reached: it gets the focus and
 * the back key, and gives the focus back when it closes.
 */
export function createOverlayStack({ backKey }: { backKey: BackKey }) {
  const layers = new Map<HTMLElement, number>()
  const pages = new Map<HTMLElement, HTMLElement>()
  const openers = new Map<Overlay, Element | null>()
  let overlays: readonly Overlay[] = []

  const update = () => {
    const top = overlays.findLastIndex(({ isModal }) => isModal)
    const topLevel = overlays[top]?.level ?? 0
    for (const [layer, level] of layers) layer.inert = level < topLevel
    overlays.forEach(({ root }, at) => (root.inert = at < top))
    for (const [dialogs, content] of pages) {
      const own = overlays.filter(({ root }) => dialogs.contains(root))
      content.inert = own.length > 0
      for (const { root } of own.slice(0, -1)) root.inert = true
    }
  }

  const pressBack = () => {
    const top = overlays.findLast(isInReach)
    top?.onBack()
    return top !== undefined
  }

  const giveFocusBack = ({ opener, root }: { opener: Element | null; root: HTMLElement }) => {
    const origin = opener instanceof HTMLElement && opener.isConnected ? opener : undefined
    const mustWait = hasJustTyped()
    if (!mustWait) origin?.focus({ preventScroll: true })
    if (document.activeElement === document.body || root.contains(document.activeElement)) {
      // Nothing had the focus before, as when the app starts locked, or its opener is gone.
      const rest = overlays.findLast(isInReach)?.panel ?? findShownPage()
      rest?.focus({ preventScroll: true })
    }
    if (mustWait && origin) focusAfterPause(origin)
  }

  return {
    /** The pages, and each layer above them. */
    addLayer({ element, level }: { element: HTMLElement; level: number }): () => void {
      layers.set(element, level)
      update()
      return () => layers.delete(element)
    },

    /** What a page shows, beneath the dialogs of its own. They leave free what lies around the page, such as tabs. */
    addPage({ content, dialogs }: { content: HTMLElement; dialogs: HTMLElement }): () => void {
      pages.set(dialogs, content)
      update()
      return () => pages.delete(dialogs)
    },

    /** Call the returned function when the overlay begins to close, not after its animation. */
    open(overlay: Overlay): () => void {
      openers.set(overlay, readFocus())
      overlays = [...overlays, overlay].toSorted((a, b) => a.level - b.level)
      update()
      const ignoreBack = backKey.subscribe(pressBack)
      if (!overlay.root.inert && !overlay.panel.contains(document.activeElement))
        overlay.panel.focus({ preventScroll: true })
      shieldSecondPress()

      return () => {
        const { root } = overlay
        const opener = openers.get(overlay) ?? null
        const focused = document.activeElement
        ignoreBack()
        openers.delete(overlay)
        overlays = overlays.filter((other) => other !== overlay)
        // What was opened from this one goes back to where this one came from.
        for (const [other, from] of openers) if (root.contains(from)) openers.set(other, opener)
        update()
        if (root.contains(focused) || focused === document.body) giveFocusBack({ opener, root })
        root.inert = true
        shieldSecondPress()
      }
    },

    /** Whether the back key is for the pages. */
    isEmpty: (): boolean => !overlays.some(isInReach),

    /** For a change of the page: menus and the like don't stay over the next one. */
    closeTransient(): void {
      for (const overlay of overlays.toReversed()) if (overlay.isTransient) overlay.onBack()
    },
  }
}
