import { wait } from '@shared/helpers/timingHelpers'
import { createSignal } from '../portal/createSignal'

type GuardedFrame = {
  name: string
  /** Around the frame, and there without it, too. */
  box: HTMLElement
  /** Its site loads anew. */
  putIn: () => void
  /** The frame is gone when this returns. */
  takeOut: () => void
}

type SiteStopper = {
  /** Gives the names of the frames that didn't. */
  standStill: () => Promise<string[]>
  goOn: () => Promise<void>
}

/** A little longer than the frames have. */
const silenceMs = 1300
/** Nobody sees shorter waits. */
const unseenMs = 150

/** Between two looks at whether a field has come. */
const lookMs = 100

/** So long a tap lets its site take the keyboard, and a little longer. */
const tapMs = 6000
const watchMs = 50
/** A site may have the keyboard from before, and put it into place once more after the tap. */
const mostTakes = 2

const isTextWanted = () =>
  [...document.querySelectorAll('input:not([type=checkbox]), textarea')].some(
    (field) => !field.closest('[inert]'),
  )

const isCovered = ({ box }: GuardedFrame) => box.closest('[inert]') !== null

/**
 * A site's frame can take the keyboard from the page above it, also from beneath the lock page. So while something of the
 * wallet is in front of all frames, which makes them inert, they stand still, and fields wait until they do.
 */
export function createKeyboardGuard({ standStill, goOn }: SiteStopper) {
  const frames = new Set<GuardedFrame>()
  const loaded = new Set<GuardedFrame>()
  const state = createSignal<'free' | 'taken' | 'takenLong'>('free')
  let isStanding = false
  let hasAsked = false
  let turn = 0
  let lastFocused: HTMLElement | undefined
  let going: Promise<unknown> | undefined

  const takeFocusBack = () => {
    const { activeElement } = document
    const isLost = activeElement === document.body || activeElement instanceof HTMLIFrameElement
    if (isLost && lastFocused?.isConnected && !lastFocused.closest('[inert]'))
      lastFocused.focus({ preventScroll: true })
  }

  const stop = async () => {
    const ownTurn = ++turn
    isStanding = true
    if (loaded.size === 0) return
    hasAsked = true
    state.set('taken')
    const timer = setTimeout(() => turn === ownTurn && state.set('takenLong'), unseenMs)
    const stopAll = () =>
      Promise.race([standStill().catch(() => undefined), wait(silenceMs).then(() => undefined)])
    let running = await stopAll()
    if (running?.length !== 0 && !isTextWanted()) {
      // On a busy machine, a site would lose what it has just asked for. It may stay while nothing takes text.
      while (turn === ownTurn && !isTextWanted()) await wait(lookMs)
      if (turn === ownTurn) running = await stopAll()
    }
    clearTimeout(timer)
    if (turn !== ownTurn) return
    for (const frame of loaded) {
      if (running && !running.includes(frame.name)) continue
      loaded.delete(frame)
      frame.takeOut()
    }
    takeFocusBack()
    state.set('free')
  }

  /** One tap opens a site in front of the one that was tapped, which could go on to hear what is typed into the other. */
  const keepForShown = async (ownTurn: number) => {
    let takes = 0
    for (let passed = 0; passed < tapMs; passed += watchMs) {
      await wait(watchMs)
      if (turn !== ownTurn) return
      const { activeElement } = document
      const taker = [...loaded].find((frame) => isCovered(frame) && frame.box.contains(activeElement))
      if (!taker) continue
      takes += 1
      passed = 0
      if (takes > mostTakes) {
        loaded.delete(taker)
        taker.takeOut()
        // Not to the shown one: where the browser thinks that it has the keyboard already, a tap wouldn't bring it there.
      } else if (activeElement instanceof HTMLElement) activeElement.blur()
    }
  }

  const letGo = () => {
    const ownTurn = ++turn
    if (hasAsked) going = Promise.race([goOn().catch(() => undefined), wait(silenceMs)])
    isStanding = hasAsked = false
    /**
     * Each once it is shown. Chromium confuses frames of the same name in sites that load side by side, and crashes when
     * their pages lead them on.
     */
    const putIn = () => {
      if (turn !== ownTurn) return
      for (const frame of frames) {
        if (loaded.has(frame) || isCovered(frame)) continue
        loaded.add(frame)
        frame.putIn()
      }
    }
    // In the process of a site that still stands, a page begins to load and never ends.
    if (going) void going.then(putIn)
    else putIn()
    state.set('free')
    if ([...frames].some(isCovered)) void keepForShown(ownTurn)
  }

  const update = () => {
    const shouldStand = frames.size > 0 && [...frames].every(isCovered)
    if (!shouldStand) letGo()
    else if (!isStanding) void stop()
  }

  const rememberFocus = ({ target }: FocusEvent) => {
    if (target instanceof HTMLElement && !(target instanceof HTMLIFrameElement)) lastFocused = target
  }
  let observer: MutationObserver | undefined

  return {
    subscribe: state.subscribe,
    isFree: () => state.get() === 'free',
    /** Long enough for the user to see it. */
    isTakenLong: () => state.get() === 'takenLong',
    /** A site loads once nothing covers it any more. Returns what to call at its end. */
    add(frame: GuardedFrame): () => void {
      if (frames.size === 0) {
        observer = new MutationObserver(update)
        observer.observe(document, { subtree: true, attributeFilter: ['inert'] })
        document.addEventListener('focusin', rememberFocus)
      }
      frames.add(frame)
      update()
      return () => {
        frames.delete(frame)
        loaded.delete(frame)
        if (frames.size > 0) return update()
        observer?.disconnect()
        document.removeEventListener('focusin', rememberFocus)
        lastFocused = undefined
        letGo()
      }
    },
  }
}
