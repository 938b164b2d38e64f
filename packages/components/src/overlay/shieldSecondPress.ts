/** The second press of a double one comes this much later at most. */
const doublePressMs = 500
const fingerWidth = 48

type Spot = { x: number; y: number }

type Press = Spot & {
  madeAt: number
  leadsBack?: boolean
  /** What the first of a row of taps pressed. The ones after it are for nothing else. */
  meant?: ReturnType<typeof describeButton>
}

let lastPress: Press | undefined

const isNear = (one: Spot, other: Spot) =>
  Math.max(Math.abs(one.x - other.x), Math.abs(one.y - other.y)) < fingerWidth / 2

const describeButton = (element: Element | null) => {
  const button = element?.closest('button, a, [tabindex="0"]')
  return button && { button, text: button.textContent }
}

/** Also one that has only got another name, as the button that leads from step to step. */
const liesOnAnother = ({ x, y, meant, leadsBack }: Press) => {
  const now = describeButton(document.elementFromPoint(x, y))
  return Boolean(meant && now && !leadsBack && (now.button !== meant.button || now.text !== meant.text))
}

if (typeof window !== 'undefined') {
  const remember = ({ clientX: x, clientY: y, timeStamp: madeAt }: PointerEvent) => {
    const goesOn = lastPress && madeAt - lastPress.madeAt < doublePressMs && isNear(lastPress, { x, y })
    lastPress = { ...(goesOn && lastPress), x, y, madeAt }
    if (liesOnAnother(lastPress)) shieldSecondPress()
  }
  const watch = ({ target, detail }: MouseEvent) => {
    const press = lastPress
    // Enter and Space click, too.
    if (!press || detail === 0) return
    press.meant ??= describeButton(target as Element)
    const look = () => {
      if (press !== lastPress || performance.now() - press.madeAt > doublePressMs) return
      if (liesOnAnother(press)) shieldSecondPress()
      else requestAnimationFrame(look)
    }
    requestAnimationFrame(look)
  }
  window.addEventListener('pointerdown', remember, { capture: true, passive: true })
  window.addEventListener('click', watch, { capture: true, passive: true })
}

/** For a button that is pressed several times in a row, to get through several pages. */
export function noteWayBack(): void {
  if (lastPress) lastPress.leadsBack = true
}

/**
 * Call it when something else comes to lie under the finger, also later than a second press would. Pressing "Confirm"
 * twice in a dialog must not also press the "Confirm" of the payment beneath it.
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
  const press = lastPress
  let timer: ReturnType<typeof setTimeout> | undefined
  let endsAt = 0
  const watch = new AbortController()
  const stay = () => {
    clearTimeout(timer)
    endsAt = performance.now() + doublePressMs
    timer = setTimeout(() => shield.remove(), doublePressMs)
  }
  // A busy phone shows late what lies there now.
  requestAnimationFrame(() => requestAnimationFrame(stay))
  const judge = ({ timeStamp, clientX: x, clientY: y, pointerType }: PointerEvent) => {
    // While the finger is down, what lies beneath can be scrolled. Only at its end does a tap look for a button.
    if (pointerType === 'touch') shield.style.pointerEvents = 'none'
    if (shield.isConnected) {
      // Digits typed elsewhere on a keypad must not cost the one that lies here.
      if (!press.leadsBack && isNear(press, { x, y })) stay()
      return
    }
    // On a busy phone, a tap from before the end may arrive only now. The click that follows it meets the shield.
    const isLate = timeStamp > press.madeAt && timeStamp < endsAt && isNear(press, { x, y })
    if (!isLate) return watch.abort()
    document.body.append(shield)
    stay()
  }
  const options = { capture: true, signal: watch.signal }
  window.addEventListener('pointerdown', judge, options)
  window.addEventListener('pointerup', () => (shield.style.pointerEvents = ''), options)
}
