/*
 * Explains how to connect a device by QR code and starts the making of its wallet. The button
 * scans first. If the page was opened with a code that was scanned already, the work starts on
 * mount with that code. Both paths go through useCreateQrWallet inside tryWithToast, which
 * receives the errors.
 */
import { useEffect, useRef } from 'react'
import { useIntl } from 'react-intl'
import { platform } from '@platform/index'
import { Button, SizableText, YStack } from '@components/index'
import { OnboardingLayout } from '@kit/components/OnboardingLayout/OnboardingLayout'
import { TutorialsList } from '@kit/components/TutorialsList/TutorialsList'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { ETranslations } from '@shared/locale/ETranslations'
import type { EOnboardingPagesV2, OnboardingPagesV2ParamList } from '@shared/routes'
import { ConnectQRCodeArt } from './ConnectQRCodeArt'
import { useCreateQrWallet } from './useCreateQrWallet'

const steps = [ETranslations.scan_show_qr_code_steps, ETranslations.air_gap_connect_scan]

export function ConnectQRCodePage() {
  const { formatMessage } = useIntl()
  const createQrWallet = useCreateQrWallet()
  const { params } = useAppRoute<OnboardingPagesV2ParamList, EOnboardingPagesV2.ConnectQRCode>()
  // The ref keeps the function of the first render, so later renders or changed params don't start
  // the work a second time. Its braces matter too: the function returns nothing, whereas a
  // returned promise would be taken by React for a cleanup function.
  const startRef = useRef(() => {
    if (params?.scanned) void tryWithToast(() => createQrWallet(params.scanned))
  })
  useEffect(() => startRef.current(), [])
  // Not present on every platform. Where it is missing, its button isn't shown.
  const { openSimulatedDevice } = platform.camera
  return (
    <OnboardingLayout>
      <OnboardingLayout.Header title={formatMessage({ id: ETranslations.qr_connection_cta })} />
      <OnboardingLayout.Body
        footer={
          <Button
            variant="primary"
            size="large"
            icon="ScanOutline"
            onPress={() => tryWithToast(() => createQrWallet())}
          >
            {formatMessage({ id: ETranslations.scan_scan_qr_code })}
          </Button>
        }
      >
        <YStack gap="$5">
          <ConnectQRCodeArt />
          <SizableText size="$bodyLg" color="$textSubdued">
            {formatMessage({ id: ETranslations.air_gap_connect_desc })}
          </SizableText>
          <TutorialsList tutorials={steps.map((id) => ({ title: formatMessage({ id }) }))} />
          {openSimulatedDevice && (
            <Button size="large" icon="OpenOutline" onPress={openSimulatedDevice}>
              {formatMessage({ id: ETranslations.hardware_open_simulated_device })}
            </Button>
          )}
        </YStack>
      </OnboardingLayout.Body>
    </OnboardingLayout>
  )
}
