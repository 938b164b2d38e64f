import { useEffect, useEffectEvent, useState } from 'react'
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Alert, Button, XStack, YStack } from '@components/index'
import { CommonDeviceLoading } from '@kit/components/Hardware/CommonDeviceLoading'
import { toDeviceType } from '@kit/components/Hardware/deviceShapes'
import { getErrorText } from '@shared/errors/getErrorText'
import { ETranslations } from '@shared/locale/ETranslations'
import type { RefilledDevice } from '@shared/types/refilledRecords'
import { allowsFirmwareChange } from './allowsFirmwareChange'

type FirmwareChangeState = { type: 'loading' } | { type: 'success' } | { type: 'upgrade-firmware' }

type FirmwareChangeDialogContentProps = {
  device: RefilledDevice
  onStateChange: (state: FirmwareChangeState) => void
  onCancel: () => void
}

/** Asks the device for its bootloader, which has to know the other type. */
export function FirmwareChangeDialogContentBase({
  device,
  onStateChange,
  onCancel,
}: FirmwareChangeDialogContentProps) {
  const { connectId, deviceType } = device
  const { formatMessage } = useIntl()
  const [errorMessage, setErrorMessage] = useState<string>()

  const check = useEffectEvent(async (isLeft: () => boolean) => {
    const { serviceHardware } = backgroundApiProxy
    onStateChange({ type: 'loading' })
    try {
      const features = await serviceHardware.getFeaturesWithoutCache({ connectId })
      const { bootloaderVersion } = await serviceHardware.getDeviceFacts({ features })
      const isAllowed = allowsFirmwareChange({ deviceType, bootloaderVersion })
      if (!isLeft()) onStateChange({ type: isAllowed ? 'success' : 'upgrade-firmware' })
    } catch (error) {
      if (!isLeft()) setErrorMessage(getErrorText(error))
    }
  })

  const isChecking = errorMessage === undefined
  useEffect(() => {
    if (!isChecking) return undefined
    let isLeft = false
    void check(() => isLeft)
    return () => {
      isLeft = true
    }
  }, [isChecking])

  return (
    <YStack gap="$5">
      {isChecking ? (
        <CommonDeviceLoading deviceType={toDeviceType(deviceType)} />
      ) : (
        <Alert type="critical" icon="ErrorOutline" title={errorMessage} />
      )}
      <XStack gap="$2.5">
        <Button flex={1} size="large" onPress={onCancel}>
          {formatMessage({ id: ETranslations.global_cancel })}
        </Button>
        {!isChecking && (
          <Button flex={1} size="large" variant="primary" onPress={() => setErrorMessage(undefined)}>
            {formatMessage({ id: ETranslations.global_retry })}
          </Button>
        )}
      </XStack>
    </YStack>
  )
}
