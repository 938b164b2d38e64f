/*
 * Keeps the handlers of the back key as a stack without fixed order of leaving: each can go at any
 * time.
 */
import type { BackHandler, BackKey, BackPress } from '../ports/backKey'

type BackHandlers = BackKey & {
  isEmpty: () => boolean
  /** Asks the newest handler first, until one has used the press. */
  press: (press?: BackPress) => boolean
}

export function createBackHandlers({ onChange }: { onChange?: () => void } = {}): BackHandlers {
  let entries: { handler: BackHandler }[] = []
  return {
    isEmpty: () => entries.length === 0,
    // Stops at the first handler that returns true; false means that none used the press.
    press: (press = { isEscape: false }) => entries.toReversed().some((entry) => entry.handler(press)),
    subscribe: (handler) => {
      // Wrapped, so that a handler subscribed twice can be removed once.
      const entry = { handler }
      entries = [...entries, entry]
      onChange?.()
      return () => {
        entries = entries.filter((other) => other !== entry)
        onChange?.()
      }
    },
  }
}
