import { hmac } from '@noble/hashes/hmac.js'
import { sha256 } from '@noble/hashes/sha2.js'
import { randomBytes } from '@noble/hashes/utils.js'
import {
  PASSCODE_PROTECTION_ATTEMPTS,
  PASSCODE_PROTECTION_ATTEMPTS_MESSAGE_SHOW_MAX,
  PASSCODE_PROTECTION_ATTEMPTS_PER_MINUTE_MAP,
} from '@shared/constants/password'
import { KelvraLocalError, WrongPassword } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { decodeSensitiveTextAsync } from '@secret/index'
import type { EncodedSensitiveText } from '@secret/index'
import { passwordPersistAtom } from '@background/states/atoms'
import { runAndLogFailure } from '../../api/runAndLogFailure'

/** How long nothing can be entered after so many wrong entries. */
function getLockOutMs(attempts: number): number {
  const minutes = PASSCODE_PROTECTION_ATTEMPTS_PER_MINUTE_MAP
  return getTimeDurationMs({ minute: minutes[Math.min(attempts, PASSCODE_PROTECTION_ATTEMPTS - 1)] ?? 0 })
}

/**
 * Counts wrong entries while the user has that protection switched on, and blocks the entry after too many. Count and
 * block outlive a restart. Screens show both, and erase the app's data at `PASSCODE_PROTECTION_ATTEMPTS`.
 */
export function createPasswordErrorProtection() {
  // Wrong entries tend to resemble the right one, so not even memory holds them.
  const secret = randomBytes(32)
  const counted = new Set<string>()

  async function ensureEntryAllowed(): Promise<void> {
    const { enablePasswordErrorProtection, passwordErrorProtectionTime } = await passwordPersistAtom.get()
    const remainingMs = passwordErrorProtectionTime - Date.now()
    if (!enablePasswordErrorProtection || remainingMs <= 0) return
    const minutes = Math.ceil(remainingMs / getTimeDurationMs({ minute: 1 }))
    throw new KelvraLocalError({
      message: `Too many wrong entries. Try again in ${minutes} min.`,
      key: ETranslations.auth_blocked_for,
      info: {
        time: appLocale.intl.formatNumber(minutes, { style: 'unit', unit: 'minute', unitDisplay: 'long' }),
      },
    })
  }

  /** Gives the count, or nothing when the entry isn't counted. */
  async function countWrongEntry(password: EncodedSensitiveText): Promise<number | undefined> {
    const { enablePasswordErrorProtection } = await passwordPersistAtom.get()
    if (!enablePasswordErrorProtection) return undefined
    const text = await decodeSensitiveTextAsync({ encodedText: password })
    const mark = bytesHelpers.bytesToHex(hmac(sha256, secret, bytesHelpers.utf8ToBytes(text)))
    // The same slip twice is no attempt to guess.
    if (counted.has(mark)) return undefined
    counted.add(mark)

    let attempts = 0
    // On a full disk the count holds until the app is closed.
    await runAndLogFailure('A wrong entry could not be stored', () =>
      passwordPersistAtom.set((state) => {
        attempts = state.passwordErrorAttempts + 1
        const lockOutMs = getLockOutMs(attempts)
        const passwordErrorProtectionTime = lockOutMs && Date.now() + lockOutMs
        return { ...state, passwordErrorAttempts: attempts, passwordErrorProtectionTime }
      }),
    )
    return attempts
  }

  return {
    /** Refuses the entry while it is blocked. Only a wrong password counts, no other failure of the check. */
    async checkEntry({
      password,
      check,
    }: {
      password: EncodedSensitiveText
      check: () => Promise<void>
    }): Promise<void> {
      await ensureEntryAllowed()
      try {
        await check()
      } catch (error) {
        if (!(error instanceof WrongPassword)) throw error
        const attempts = (await countWrongEntry(password)) ?? 0
        if (attempts < PASSCODE_PROTECTION_ATTEMPTS_MESSAGE_SHOW_MAX) throw error
        const count = Math.max(PASSCODE_PROTECTION_ATTEMPTS - attempts, 0)
        throw new WrongPassword({ key: ETranslations.auth_passcode_failed_alert, info: { count } })
      }
    },

    /** After a right password. */
    async reset(): Promise<void> {
      counted.clear()
      await passwordPersistAtom.set((state) =>
        state.passwordErrorAttempts || state.passwordErrorProtectionTime
          ? { ...state, passwordErrorAttempts: 0, passwordErrorProtectionTime: 0 }
          : state,
      )
    },

    /** A clock that was wrong at the last wrong entry must not shut the user out for years. */
    async shortenLockOut(): Promise<void> {
      await passwordPersistAtom.set((state) => {
        const latest = Date.now() + getLockOutMs(state.passwordErrorAttempts)
        return state.passwordErrorProtectionTime > latest
          ? { ...state, passwordErrorProtectionTime: latest }
          : state
      })
    },
  }
}
