import type { BaseSyntheticEvent, KeyboardEvent, MouseEvent } from 'react'
import type { PointerEvent } from 'react-native'

export type PressEvent = BaseSyntheticEvent

/** A box's own handlers run before those that a press needs. */
type OwnAttributes = {
  tabIndex?: 0 | -1
  onKeyDown?: (event: KeyboardEvent) => void
  onPointerDown?: (event: PointerEvent) => void
  onContextMenu?: (event: MouseEvent) => void
}

export type PressProps = {
  onPress?: (event: PressEvent) => unknown
  onLongPress?: (event: PressEvent) => unknown
  onPressIn?: (event: PressEvent) => unknown
  onPressOut?: (event: PressEvent) => unknown
  /** Takes no presses, and lets none through to what lies around or beneath. */
  disabled?: boolean
}

const longPressMs = 500
const longPressDrift = 10
/** The click that ends a long press comes within this time after it, if it comes. */
const lateClickMs = 300

/** The innermost pressable box has the press to itself. Only one press goes on at a time. */
let claimed: object | undefined
let endedLongPress = false

function watchPress(event: PointerEvent, { onLongPress, onPressIn, onPressOut }: PressProps) {
  if (claimed === event.nativeEvent) return
  claimed = event.nativeEvent
  endedLongPress = false
  onPressIn?.(event)
  if (!onLongPress && !onPressOut) return

  const { clientX, clientY } = event.nativeEvent
  const timer = setTimeout(() => {
    if (!onLongPress) return
    endedLongPress = true
    onLongPress(event)
  }, longPressMs)
  const watch = new AbortController()
  const onMove = (move: globalThis.PointerEvent) => {
    if (Math.hypot(move.clientX - clientX, move.clientY - clientY) > longPressDrift) clearTimeout(timer)
  }
  const onEnd = () => {
    clearTimeout(timer)
    watch.abort()
    onPressOut?.(event)
    setTimeout(() => (endedLongPress = false), lateClickMs)
  }
  const options = { capture: true, signal: watch.signal }
  window.addEventListener('pointermove', onMove, options)
  window.addEventListener('pointerup', onEnd, options)
  window.addEventListener('pointercancel', onEnd, options)
}

const isNativeControl = (element: Element) => element.tagName === 'BUTTON' || element.tagName === 'A'

/** The page's events that make a box pressable by touch, mouse and keyboard; nothing for a box without handlers. */
export function pressEvents(props: PressProps & OwnAttributes) {
  const { onPress, onLongPress, onPressIn, onPressOut, disabled } = props
  if (disabled) {
    return {
      disabled: undefined,
      'aria-disabled': true,
      tabIndex: props.tabIndex ?? -1,
      onClick: (event: MouseEvent) => event.stopPropagation(),
      onPointerDown: (event: PointerEvent) => {
        props.onPointerDown?.(event)
        claimed = event.nativeEvent
      },
    }
  }
  if (!onPress && !onLongPress && !onPressIn && !onPressOut) return undefined
  return {
    tabIndex: props.tabIndex ?? 0,
    onClick: (event: MouseEvent) => {
      event.stopPropagation()
      if (!endedLongPress) onPress?.(event)
    },
    onKeyDown: (event: KeyboardEvent) => {
      props.onKeyDown?.(event)
      if (event.target !== event.currentTarget || isNativeControl(event.currentTarget) || event.repeat) return
      if (event.key !== 'Enter' && event.key !== ' ') return
      event.preventDefault()
      event.stopPropagation()
      onPress?.(event)
    },
    onPointerDown: (event: PointerEvent) => {
      props.onPointerDown?.(event)
      watchPress(event, props)
    },
    onContextMenu: (event: MouseEvent) => {
      props.onContextMenu?.(event)
      // Holding a finger on the screen would open the browser's own menu.
      if (onLongPress) event.preventDefault()
    },
  }
}
