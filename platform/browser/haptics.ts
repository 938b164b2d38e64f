import type { Haptics } from '../ports/haptics'

/** Milliseconds on, off, on… */
const impacts = { light: [10], medium: [20], heavy: [35] }
const notifications = { success: [15, 60, 15], warning: [25, 80, 25], error: [30, 50, 30, 50, 30] }

export function createHaptics(): Haptics {
  // Before the first tap the browser refuses and writes a warning each time.
  const vibrate = (pattern: number[]) => {
    if ('vibrate' in navigator && navigator.userActivation?.hasBeenActive) navigator.vibrate(pattern)
  }
  return {
    impact: (style) => vibrate(impacts[style]),
    selection: () => vibrate([5]),
    notification: (kind) => vibrate(notifications[kind]),
  }
}
