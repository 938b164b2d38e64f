const longestOffMs = 10 * 60 * 1000

let isOn = true
let restoring: ReturnType<typeof setTimeout> | undefined

/** False while a page shows the progress of a device's work by itself. A page that forgets it is helped out later. */
export function setGlobalShowDeviceProgressDialogEnabled(enabled: boolean): void {
  isOn = enabled
  clearTimeout(restoring)
  restoring = setTimeout(() => {
    isOn = true
  }, longestOffMs)
}

/** Asked before the app's own progress dialog for devices opens. */
export const isGlobalShowDeviceProgressDialogEnabled = (): boolean => isOn
