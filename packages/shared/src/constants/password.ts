export const PASSCODE_LENGTH = 6
export const PASSWORD_MIN_LENGTH = 8
export const PASSWORD_MAX_LENGTH = 128

/** What passwords can't hold: everything but the printable characters of ASCII, which each keyboard has. */
export const PasswordRegex = /[^ -~]/gm

/** So many wrong entries erase the app's data, where the user switched that protection on. */
export const PASSCODE_PROTECTION_ATTEMPTS = 10

/** From this wrong entry on, each one blocks the entry for a while. */
export const PASSCODE_PROTECTION_ATTEMPTS_MESSAGE_SHOW_MAX = 5

/** Minutes without entry, by the number of wrong ones. */
export const PASSCODE_PROTECTION_ATTEMPTS_PER_MINUTE_MAP: Readonly<Record<number, number>> = {
  5: 2,
  6: 10,
  7: 30,
  8: 60,
  9: 180,
}

/** How often a face or a finger may fail before the password has to be typed. */
export const BIOLOGY_AUTH_ATTEMPTS_FACE = 1
export const BIOLOGY_AUTH_ATTEMPTS_FINGERPRINT = 2

/** The name of the error when the user closes the system's biometric prompt. */
export const BIOLOGY_AUTH_CANCEL_ERROR = 'user_cancel'

/** The cause of errors whose message is the system's own, to be shown as it is. */
export const biologyAuthNativeError = 'biology_native_error'
