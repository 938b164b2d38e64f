/*
 * Ends an update with a success message, the versions that the device reports and a single button.
 * Where the button leads depends on `changesFirmwareType`: after a change of type it starts
 * onboarding for this type of device, otherwise it just leaves the pages of the update.
 */
import { useIntl } from 'react-intl'
import { Page, YStack } from '@components/index'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { openOnboardingPage } from '@kit/routes/onboarding/openOnboardingPage'
import { closeModalPages } from '@kit/utils/closeModalPages'
import { ETranslations } from '@shared/locale/ETranslations'
import { EOnboardingPagesV2 } from '@shared/routes'
import type { FirmwareReleaseResult } from '@shared/types/firmwareUpdateInfo'
import { changesFirmwareType } from '../parts/changesFirmwareType'
import { FirmwareUpdateBaseMessageView } from '../parts/FirmwareUpdateBaseMessageView'
import { ReportedVersions } from '../parts/ReportedVersions'

/** What the device runs now. Firmware of another type has wiped it, so its wallet has to get there again. */
export function FirmwareUpdateDone({ result }: { result: FirmwareReleaseResult }) {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation()
  const restartOnboarding = async () => {
    // Awaited so that onboarding opens only after the closing of the modal pages is through.
    await closeModalPages()
    openOnboardingPage({
      screen: EOnboardingPagesV2.ConnectYourDevice,
      params: { deviceTypes: [result.deviceType] },
    })
  }
  // The choice of footer rests on the result of the check made before the update, while
  // `ReportedVersions` gets nothing from it and finds the versions by itself.
  return (
    <YStack gap="$6">
      <FirmwareUpdateBaseMessageView
        icon="CheckRadioSolid"
        tone="success"
        title={formatMessage({ id: ETranslations.update_all_updates_complete })}
      />
      <ReportedVersions />
      {changesFirmwareType(result) ? (
        <Page.Footer
          onConfirmText={formatMessage({ id: ETranslations.global_import_wallet })}
          onConfirm={restartOnboarding}
        />
      ) : (
        <Page.Footer
          onConfirmText={formatMessage({ id: ETranslations.global_got_it })}
          onConfirm={navigation.popStack}
        />
      )}
    </YStack>
  )
}
