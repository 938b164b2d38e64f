type HapticImpact = 'light' | 'medium' | 'heavy'
type HapticNotification = 'success' | 'warning' | 'error'

/** Each does nothing on a device that can't vibrate. */
export type Haptics = {
  impact: (style: HapticImpact) => void
  selection: () => void
  notification: (kind: HapticNotification) => void
}
