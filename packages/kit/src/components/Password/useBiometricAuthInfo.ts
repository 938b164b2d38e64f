/*
 * Picks a title and an icon for biometrics from the platform and the kinds of authentication in
 * the shared state.
 */
import { useIntl } from 'react-intl'
import type { IconName } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { platformEnv } from '@shared/platformEnv/platformEnv'
import { usePasswordBiologyAuthInfoAtom } from '@background/states/atoms'

/** How to name and draw the device's way to know its user. */
export function useBiometricAuthInfo(): { title: string; icon: IconName } {
  const intl = useIntl()
  const [{ authType }] = usePasswordBiologyAuthInfoAtom()
  const isFace = authType.includes('face') || authType.includes('iris')
  const { isNativeIOS, isDesktopMac } = platformEnv

  // Later lines overrule earlier ones: iOS with a face passes through Touch ID to Face ID, while a
  // Mac stays at Touch ID.
  let id = ETranslations.global_biometric
  if (isNativeIOS || isDesktopMac) id = ETranslations.global_touch_id
  if (isNativeIOS && isFace) id = ETranslations.global_face_id
  return { title: intl.formatMessage({ id }), icon: isFace ? 'FaceIdSolid' : 'TouchIdSolid' }
}
