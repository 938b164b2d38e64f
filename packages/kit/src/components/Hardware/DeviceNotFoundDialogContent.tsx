import { useIntl } from 'react-intl'
import { Button, Icon, SizableText, XStack, YStack } from '@components/index'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { platform } from '@platform/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { DeviceLabel } from './DeviceLabel'
import { toDeviceType } from './deviceShapes'
import { ConnectionTroubleShootingAccordion } from './ConnectionTroubleShootingAccordion'

/** Helps to find a device that doesn't answer. */
export function DeviceNotFoundDialogContent({ connectId }: { connectId?: string }) {
  const { formatMessage } = useIntl()
  const { openSimulatedDevice } = platform.bluetooth
  const { result: device } = usePromiseResult(
    async () =>
      connectId ? backgroundApiProxy.serviceHardware.getDeviceByConnectId({ connectId }) : undefined,
    [connectId],
  )
  return (
    <YStack gap="$5">
      {device && <DeviceLabel deviceType={toDeviceType(device.deviceType)} name={device.name} />}
      <YStack gap="$1">
        <XStack gap="$2" alignItems="center">
          <Icon name="BluetoothOutline" size="$5" color="$iconSubdued" />
          <SizableText size="$headingSm" color="$textSubdued">
            {formatMessage({ id: ETranslations.troubleshooting_bluetooth })}
          </SizableText>
        </XStack>
        <ConnectionTroubleShootingAccordion />
      </YStack>
      {openSimulatedDevice && (
        <Button size="large" icon="OpenOutline" onPress={openSimulatedDevice}>
          {formatMessage({ id: ETranslations.hardware_open_simulated_device })}
        </Button>
      )}
    </YStack>
  )
}
