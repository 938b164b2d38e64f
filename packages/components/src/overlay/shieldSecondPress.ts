/** The second press of a double one comes this much later at most. */
const doublePressMs = 500
const fingerWidth = 48

let lastPress: { x: number; y: number; leadsBack?: boolean } | undefined

if (typeof window !== 'undefined') {
  const remember = ({ clientX, clientY }: PointerEvent) => {
    lastPress = { x: clientX, y: clientY }
  }
  window.addEventListener('pointerdown', remember, { capture: true, passive: true })
}

/** For a button that is pressed several times in a row, to get through several pages. */
export function noteWayBack(): void {
  if (lastPress) lastPress.leadsBack = true
}

/**
 * Call it when something else comes to lie under the finger. Pressing "Confirm" twice in a dialog must not also press
 * the "Confirm" of the payment beneath it.
 * Taps there count for nothing until the user pauses: nobody reads while still tapping. On the way back only the second
 * one is lost.
 */
export function shieldSecondPress(): void {
  if (!lastPress) return
  const shield = document.createElement('div')
  shield.ariaHidden = 'true'
  Object.assign(shield.style, {
    position: 'fixed',
    left: `${lastPress.x - fingerWidth / 2}px`,
    top: `${lastPress.y - fingerWidth / 2}px`,
    width: `${fingerWidth}px`,
    height: `${fingerWidth}px`,
    zIndex: '2147483647',
  })
  // What has the focus keeps it.
  shield.addEventListener('mousedown', (event) => event.preventDefault())
  document.body.append(shield)
  let timer: ReturnType<typeof setTimeout> | undefined
  const watch = new AbortController()
  const remove = () => {
    shield.remove()
    watch.abort()
  }
  const stay = () => {
    clearTimeout(timer)
    timer = setTimeout(remove, doublePressMs)
  }
  stay()
  if (!lastPress.leadsBack)
    window.addEventListener('pointerdown', stay, { capture: true, signal: watch.signal })
}
