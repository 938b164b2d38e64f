/*
 * Asks in a dialog whether to connect the device whose code was just scanned, and on confirmation
 * opens the onboarding page for it.
 */
import { Dialog } from '@components/index'
import { openOnboardingPage } from '@kit/routes/onboarding/openOnboardingPage'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { EOnboardingPagesV2 } from '@shared/routes'
import type { ScannedUr } from './useScanAirGapUr'

/** The code by which a device without a cable is connected needs no second scan. */
export function offerDevice(scanned: ScannedUr): void {
  const { formatMessage } = appLocale.intl
  Dialog.show({
    icon: 'QrCodeOutline',
    title: formatMessage({ id: ETranslations.scan_connect_device }),
    description: formatMessage({ id: ETranslations.air_gap_connect_desc }),
    onConfirmText: formatMessage({ id: ETranslations.global_continue }),
    // The message that was read travels along as a param, which is how the page gets it without
    // the camera.
    onConfirm: () => openOnboardingPage({ screen: EOnboardingPagesV2.ConnectQRCode, params: { scanned } }),
  })
}
