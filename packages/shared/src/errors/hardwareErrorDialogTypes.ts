/** Device failures that have a dialog of their own. */
export const HARDWARE_ERROR_DIALOG_TYPES = {
  DEVICE_NOT_FOUND: 'DEVICE_NOT_FOUND',
  PASSPHRASES_OFF: 'PASSPHRASES_OFF',
} as const

export type HardwareErrorDialogType =
  (typeof HARDWARE_ERROR_DIALOG_TYPES)[keyof typeof HARDWARE_ERROR_DIALOG_TYPES]
