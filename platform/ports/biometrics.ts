/**
 * Asks the phone to recognise its user; `success` tells the two results apart, and only a failed
 * one carries `error`.
 */
export type BiometricKind = 'fingerprint' | 'face' | 'iris'

export type BiometricResult = { success: true } | { success: false; error: string; warning?: string }

export type Biometrics = {
  hasHardware: () => Promise<boolean>
  isEnrolled: () => Promise<boolean>
  kinds: () => Promise<BiometricKind[]>
  authenticate: (args: { promptMessage: string; cancelLabel: string }) => Promise<BiometricResult>
}
