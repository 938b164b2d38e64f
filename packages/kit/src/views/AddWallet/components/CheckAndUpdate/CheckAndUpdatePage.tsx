/*
 * Shows a device while it is being checked, and offers what can be done with the outcome.
 * useDeviceChecks starts by itself when the page mounts and hands back results, isRunning and two
 * ways to continue. The last result's ways pick the footer buttons and decide whether the set-up
 * guide appears. Once the checks are through, the page pushes the one that finalizes the wallet,
 * with the device and whether its firmware was verified.
 */
import { useIntl } from 'react-intl'
import { Button, Stack, YStack, type ButtonProps } from '@components/index'
import { DeviceDrawing } from '@kit/components/Hardware/DeviceDrawing'
import { DevicePanel } from '@kit/components/Hardware/DevicePanel'
import { toDeviceType } from '@kit/components/Hardware/deviceShapes'
import { OnboardingLayout } from '@kit/components/OnboardingLayout/OnboardingLayout'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useHelpLink } from '@kit/hooks/useHelpLink'
import { openUrlExternal } from '@shared/links/openUrl'
import { ETranslations } from '@shared/locale/ETranslations'
import { EOnboardingPagesV2, type OnboardingPagesV2ParamList } from '@shared/routes'
import type { SearchDevice } from '@shared/types/searchDevice'
import { CheckList } from './CheckList'
import { SetUpGuide } from './SetUpGuide'
import { useDeviceChecks } from './useDeviceChecks'
import { useUpdateFirst } from './useUpdateFirst'

export function CheckAndUpdatePage({ device }: { device: SearchDevice }) {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation<OnboardingPagesV2ParamList>()
  const supportUrl = useHelpLink({ path: 'requests/new' })
  const { results, isRunning, checkAgain, goOn } = useDeviceChecks({
    device,
    onPassed: ({ isFirmwareVerified }) =>
      navigation.push(EOnboardingPagesV2.FinalizeWalletSetup, { deviceData: { device }, isFirmwareVerified }),
  })
  // Coming back from the update drops the last result and repeats that check. With results
  // [passed, warning], the firmware check runs again and the authenticity result stays.
  const update = useUpdateFirst({ connectId: device.connectId, onReturn: checkAgain })
  // Empty during a run, so that no button can start a second run beside the first.
  const ways = isRunning ? [] : (results.at(-1)?.ways ?? [])
  // There is no entry for setUp: it shows the guide instead of a button. The ways ['checkAgain',
  // 'setUp'] thus give one primary button and the guide below the list.
  const buttons: Partial<Record<string, ButtonProps>> = {
    goOn: { children: formatMessage({ id: ETranslations.global_continue }), onPress: goOn },
    checkAgain: { children: formatMessage({ id: ETranslations.device_check_again }), onPress: checkAgain },
    update: { children: formatMessage({ id: ETranslations.update_update_now }), onPress: update },
    support: {
      children: formatMessage({ id: ETranslations.global_contact_us }),
      onPress: () => openUrlExternal(supportUrl),
    },
  }
  return (
    <OnboardingLayout>
      <OnboardingLayout.Header title={device.name} />
      <OnboardingLayout.Body
        footer={ways.map((way, index) => {
          const button = buttons[way]
          return (
            button && (
              <Button key={way} size="large" variant={index === 0 ? 'primary' : 'secondary'} {...button} />
            )
          )
        })}
      >
        <YStack gap="$6">
          <DevicePanel height={140}>
            <Stack width={112} height={112}>
              <DeviceDrawing deviceType={toDeviceType(device.deviceType)} />
            </Stack>
          </DevicePanel>
          <CheckList results={results} isRunning={isRunning} />
          {ways.includes('setUp') && <SetUpGuide deviceType={device.deviceType} />}
        </YStack>
      </OnboardingLayout.Body>
    </OnboardingLayout>
  )
}
