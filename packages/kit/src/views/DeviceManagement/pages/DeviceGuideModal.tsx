/*
 * Shows a fixed guide: a drawing of a device, three steps and a button for connecting one. The
 * page is registered both in the device management modal and in onboarding, and it looks at the
 * route's name to tell the header button where it stands. The footer runs `toConnectDevice`, which
 * waits for the modals to close before it opens the device picker.
 */
import { useIntl } from 'react-intl'
import { Page, SizableText, Stack } from '@components/index'
import { DeviceDrawing } from '@kit/components/Hardware/DeviceDrawing'
import { DevicePanel } from '@kit/components/Hardware/DevicePanel'
import { TutorialsList } from '@kit/components/TutorialsList/TutorialsList'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { useBuyKelvraHeaderRightButton } from '@kit/hooks/useBuyKelvraHeaderRightButton'
import { EDeviceType } from '@shared/enums/deviceType'
import { ETranslations } from '@shared/locale/ETranslations'
import { EModalDeviceManagementRoutes } from '@shared/routes'
import { toConnectDevice } from '../toConnectDevice'

/**
 * Holds translation ids and not texts, because the array is built once when the module loads while
 * the texts are looked up at each render. The order here is the order on the page.
 */
const steps = [
  { title: ETranslations.device_guide_set_up, description: ETranslations.device_guide_set_up_desc },
  { title: ETranslations.device_guide_back_up, description: ETranslations.device_guide_back_up_desc },
  { title: ETranslations.device_guide_connect, description: ETranslations.device_guide_connect_desc },
]

/** How a first device is set up, backed up and connected. */
export default function DeviceGuideModal() {
  const { formatMessage } = useIntl()
  // The flag for the header button is true only under the modal's own route name, since the same
  // component also serves `EOnboardingPages.DeviceManagementGuide`.
  const { name } = useAppRoute()
  const { headerRight } = useBuyKelvraHeaderRightButton({
    inDeviceManagementStack: name === EModalDeviceManagementRoutes.GuideModal,
  })
  return (
    <Page scrollEnabled>
      <Page.Header
        title={formatMessage({ id: ETranslations.global_device_management })}
        headerRight={headerRight}
      />
      <Page.Body px="$5" pt="$2" pb="$5" gap="$6">
        <DevicePanel height={180}>
          <Stack width={148} height={148}>
            <DeviceDrawing deviceType={EDeviceType.Ulvo} />
          </Stack>
        </DevicePanel>
        <SizableText role="heading" aria-level={2} size="$headingXl">
          {formatMessage({ id: ETranslations.device_guide_title })}
        </SizableText>
        <TutorialsList
          tutorials={steps.map(({ title, description }) => ({
            title: formatMessage({ id: title }),
            description: formatMessage({ id: description }),
          }))}
        />
      </Page.Body>
      <Page.Footer
        onConfirmText={formatMessage({ id: ETranslations.device_connect })}
        onConfirm={toConnectDevice}
      />
    </Page>
  )
}
