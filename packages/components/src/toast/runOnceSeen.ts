import { platform } from '@platform/index'

/** Runs after a time in which the element could be seen: not behind another tab, and not beneath the lock. */
export function runOnceSeen({
  element,
  seenMs,
  run,
}: {
  element: HTMLElement
  seenMs: number
  run: () => void
}): () => void {
  let leftMs = seenMs
  let seenSince: number | undefined
  let timer: ReturnType<typeof setTimeout> | undefined

  const update = () => {
    const isSeen = platform.appState.current() === 'active' && !element.closest('[inert]')
    if (isSeen === (seenSince !== undefined)) return
    clearTimeout(timer)
    if (seenSince !== undefined) leftMs -= performance.now() - seenSince
    seenSince = isSeen ? performance.now() : undefined
    if (isSeen) timer = setTimeout(run, leftMs)
  }

  const ignoreState = platform.appState.subscribe(update)
  const observer = new MutationObserver(update)
  observer.observe(document, { subtree: true, attributeFilter: ['inert'] })
  update()
  return () => {
    clearTimeout(timer)
    ignoreState()
    observer.disconnect()
  }
}
