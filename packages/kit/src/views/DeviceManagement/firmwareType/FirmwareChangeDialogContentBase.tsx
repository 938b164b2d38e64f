/*
 * Checks the bootloader of a device and shows the progress, or an error with a retry. The state
 * starts at `loading`; `checkDevice` finds the next one, which goes both into the local state and
 * to `onStateChange`. Retry only sets `loading` again, and that makes the effect run the check
 * anew.
 */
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

type FirmwareChangeState =
  | { type: 'loading' }
  | { type: 'success' }
  | { type: 'upgrade-firmware' }
  | { type: 'error'; message: string }

/**
 * A failure of either call becomes an `error` state, so the effect can do without a catch.
 */
async function checkDevice({ connectId, deviceType }: RefilledDevice): Promise<FirmwareChangeState> {
  const { serviceHardware } = backgroundApiProxy
  try {
    // Asks for the features anew instead of using the stored ones, since the answer depends on the
    // bootloader the device has now.
    const features = await serviceHardware.getFeaturesWithoutCache({ connectId })
    const { bootloaderVersion } = await serviceHardware.getDeviceFacts({ features })
    // An Ulvo with bootloader 2.8.2 ends at 'upgrade-firmware', one with 2.8.3 at 'success'.
    return { type: allowsFirmwareChange({ deviceType, bootloaderVersion }) ? 'success' : 'upgrade-firmware' }
  } catch (error) {
    return { type: 'error', message: getErrorText(error) }
  }
}

/** Asks the device for its bootloader, which has to know the other type. */
export function FirmwareChangeDialogContentBase({
  device,
  onStateChange,
  onCancel,
}: {
  device: RefilledDevice
  onStateChange: (state: FirmwareChangeState) => void
  onCancel: () => void
}) {
  const { formatMessage } = useIntl()
  const [state, setState] = useState<FirmwareChangeState>({ type: 'loading' })
  // As an effect event it calls the latest `onStateChange` without being a dependency, so a new
  // callback from the parent doesn't restart a running check.
  const change = useEffectEvent((next: FirmwareChangeState) => {
    setState(next)
    onStateChange(next)
  })
  const isLoading = state.type === 'loading'

  useEffect(() => {
    if (!isLoading) return undefined
    // Set by the cleanup, so that an answer arriving after the content is unmounted is dropped.
    // Otherwise a late success could still lead the user on to the update.
    let isLeft = false
    void checkDevice(device).then((found) => !isLeft && change(found))
    return () => {
      isLeft = true
    }
  }, [device, isLoading])

  return (
    <YStack gap="$5">
      {state.type === 'error' ? (
        <Alert type="critical" icon="ErrorOutline" title={state.message} />
      ) : (
        <CommonDeviceLoading deviceType={toDeviceType(device.deviceType)} />
      )}
      <XStack gap="$2.5">
        <Button flex={1} size="large" onPress={onCancel}>
          {formatMessage({ id: ETranslations.global_cancel })}
        </Button>
        {state.type === 'error' && (
          <Button flex={1} size="large" variant="primary" onPress={() => setState({ type: 'loading' })}>
            {formatMessage({ id: ETranslations.global_retry })}
          </Button>
        )}
      </XStack>
    </YStack>
  )
}
