import { openOnboardingPage } from '@kit/routes/onboarding/openOnboardingPage'
import { closeModalPages } from '@kit/utils/closeModalPages'
import { EOnboardingPagesV2 } from '@shared/routes'

/** The way to a wallet on another device. */
export async function toConnectDevice(): Promise<void> {
  await closeModalPages()
  openOnboardingPage({ screen: EOnboardingPagesV2.PickYourDevice })
}
