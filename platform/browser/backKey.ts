import type { BackKey } from '../ports/backKey'
import { createBackHandlers } from '../common/createBackHandlers'
import { holdBackSteps } from './holdBackSteps'

/** Tells the steps that the app takes through its history, when it closes pages, from those of the user. */
function watchOwnSteps() {
  const { history } = window
  const go = history.go.bind(history)
  let isStepping = false
  history.go = (delta) => {
    isStepping = true
    go(delta)
  }
  return () => {
    const isOwn = isStepping
    isStepping = false
    return isOwn
  }
}

/**
 * Back reaches a page on two roads: the browser's buttons travel through its history, which can be refused,
 * and a phone's back gesture and Escape close a `CloseWatcher`. There is one watcher at a time, since several
 * that were made without a fresh tap close together. Older browsers have neither: there, steps are taken back.
 */
export function createBackKey(): BackKey {
  const isOwnStep = watchOwnSteps()
  let watcher: CloseWatcher | undefined
  let escaping = false
  let leaving = false

  const watch = () => {
    if (!('CloseWatcher' in window)) return
    if (handlers.isEmpty()) {
      watcher?.destroy()
      watcher = undefined
    } else if (!watcher) {
      watcher = new CloseWatcher()
      watcher.addEventListener('close', onClose)
    }
  }
  const handlers = createBackHandlers({ onChange: watch })

  /** The watcher has swallowed a press that nobody wanted: go back after all, without asking again. */
  const leave = async () => {
    leaving = true
    await window.navigation.back().finished?.catch(() => undefined)
    leaving = false
  }

  const onClose = () => {
    watcher = undefined
    if (!handlers.press({ isEscape: escaping }) && !escaping) void leave()
    watch()
  }

  window.addEventListener('keyup', () => (escaping = false), true)
  window.addEventListener(
    'keydown',
    (event) => {
      escaping = event.key === 'Escape'
    },
    true,
  )
  if (!('CloseWatcher' in window)) {
    document.addEventListener('keydown', (event) => {
      if (event.key === 'Escape' && !event.defaultPrevented) handlers.press({ isEscape: true })
    })
  }

  if ('navigation' in window) {
    window.navigation.addEventListener('navigate', (event) => {
      const here = window.navigation.currentEntry?.index ?? 0
      if (event.navigationType !== 'traverse' || isOwnStep()) return
      const isBack = event.destination.index < here
      if (isBack && event.cancelable && !leaving && handlers.press()) event.preventDefault()
    })
  } else {
    holdBackSteps({ isOwnStep, isWatched: () => !handlers.isEmpty(), press: handlers.press })
  }

  return { subscribe: handlers.subscribe }
}
