/*
 * Offers biometrics as another way through the caller's `verify`, and starts it unasked when it
 * becomes available, unless the app was locked by hand. A rejected check comes back to `explain`,
 * which counts it and picks the message. When the count passes the limit, `isOffered` turns false.
 * The count is kept in this hook's state, so a new mount starts at 0.
 */
import { useEffect, useEffectEvent, useState } from 'react'
import { useIntl } from 'react-intl'
import {
  BIOLOGY_AUTH_ATTEMPTS_FACE,
  BIOLOGY_AUTH_ATTEMPTS_FINGERPRINT,
  BIOLOGY_AUTH_CANCEL_ERROR,
  biologyAuthNativeError,
} from '@shared/constants/password'
import { FormerPasswordNeeded } from '@shared/errors'
import { getErrorText } from '@shared/errors/getErrorText'
import { ETranslations } from '@shared/locale/ETranslations'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import {
  usePasswordAtom,
  usePasswordBiologyAuthInfoAtom,
  usePasswordModeAtom,
  useSettingsPersistAtom,
} from '@background/states/atoms'
import { useBiometricAuthInfo } from './useBiometricAuthInfo'
import type { Verification } from './useVerification'

/** Lets the user show a finger or the face instead, until that has failed too often. */
export function useBiometricVerification({
  verify,
}: {
  verify: (attempt: Verification) => Promise<boolean>
}) {
  const intl = useIntl()
  const { title: biometric, icon } = useBiometricAuthInfo()
  const [{ manualLocking }] = usePasswordAtom()
  const [passwordMode] = usePasswordModeAtom()
  const [{ isSupport, authType }] = usePasswordBiologyAuthInfoAtom()
  const [{ isBiologyAuthSwitchOn }] = useSettingsPersistAtom()
  const [failures, setFailures] = useState(0)
  const most = authType.includes('face') ? BIOLOGY_AUTH_ATTEMPTS_FACE : BIOLOGY_AUTH_ATTEMPTS_FINGERPRINT
  const isOffered = isSupport && isBiologyAuthSwitchOn && failures <= most

  const explain = async (error: unknown): Promise<string> => {
    setFailures(failures + 1)
    // Anything that isn't an `Error` is replaced by an empty one, so its content never reaches the
    // user.
    const { name, message, cause } = error instanceof Error ? error : new Error()
    // Checked first, so a cancel is named as such even at the limit, though it counts like any
    // other failure.
    if (name === BIOLOGY_AUTH_CANCEL_ERROR)
      return intl.formatMessage({ id: ETranslations.auth_biometric_cancel }, { biometric })
    // `failures` is still the count from before this one. With a limit of 2, the third failure
    // finds 2 here and gives the final message, and the new count of 3 ends the offer.
    if (failures >= most)
      return intl.formatMessage({ id: ETranslations.auth_biometric_failed }, { biometric })
    if (error instanceof FormerPasswordNeeded) return getErrorText(error)
    // Only the system's own words are meant for the user.
    if (message && cause === biologyAuthNativeError) return message
    return intl.formatMessage({ id: ETranslations.vudad_incorrect_password })
  }

  const verifyByBiometrics = () =>
    verify({
      check: () =>
        backgroundApiProxy.servicePassword.verifyPassword({
          password: '',
          isBiologyAuth: true,
          passwordMode,
        }),
      explain,
    })

  // As an effect event it reads the latest values without being a dependency, so a change in them
  // doesn't start another prompt.
  const begin = useEffectEvent(() => {
    // Who has just locked the app doesn't want it to open again by a look.
    if (!manualLocking) void verifyByBiometrics()
  })
  // Failures below the limit leave `isOffered` true, so the next attempt needs a press.
  useEffect(() => {
    if (isOffered) begin()
  }, [isOffered])

  return { isOffered, title: biometric, icon, verifyByBiometrics }
}
