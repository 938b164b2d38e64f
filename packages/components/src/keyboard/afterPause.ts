/** Who has typed so lately may only be waiting for an answer, and type the same once more. */
const recentMs = 2000
/** Between two keys of one who types. */
const pauseMs = 500
let lastTypedAt = -Infinity

if (typeof window !== 'undefined') {
  const note = ({ key }: KeyboardEvent) => {
    // Soft keyboards don't tell which key it was.
    if (key.length === 1 || key === 'Unidentified') lastTypedAt = performance.now()
  }
  window.addEventListener('keydown', note, { capture: true, passive: true })
}

export const hasJustTyped = (): boolean => performance.now() - lastTypedAt < recentMs

/** Calls `act` once nothing has been typed for a moment. */
export function afterPause(act: () => void, since = performance.now()): void {
  const left = Math.max(since, lastTypedAt) + pauseMs - performance.now()
  if (left > 0) setTimeout(() => afterPause(act, since), left)
  else act()
}
