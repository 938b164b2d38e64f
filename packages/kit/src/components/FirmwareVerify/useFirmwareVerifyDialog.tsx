import { useState } from 'react'
import { Dialog } from '@components/index'
import { FirmwareAuthenticationDialogContent } from './FirmwareAuthenticationDialogContent'
import type { VerifiableDevice } from './useFirmwareVerifyBase'

type Answer = {
  /** The device is genuine. Without it the user went on although nobody could tell. */
  checked: boolean
}

/** The dialog in which a device proves that it is genuine. */
export function useFirmwareVerifyDialog() {
  const [isLoading, setIsLoading] = useState(false)
  const showFirmwareVerifyDialog = ({
    device,
    onVerified,
    onContinue,
    onClose,
  }: {
    device: VerifiableDevice
    /** Before the dialog closes. */
    onVerified?: (answer: Answer) => unknown
    onContinue?: (answer: Answer) => unknown
    /** However it was left. */
    onClose?: () => unknown
  }) => {
    setIsLoading(true)
    const dialog = Dialog.show({
      showFooter: false,
      dismissOnOverlayPress: false,
      renderContent: (
        <FirmwareAuthenticationDialogContent
          device={device}
          onContinue={async (answer) => {
            await onVerified?.(answer)
            await dialog.close()
            await onContinue?.(answer)
          }}
        />
      ),
      onClose: async () => {
        setIsLoading(false)
        await onClose?.()
      },
    })
  }
  return { showFirmwareVerifyDialog, isLoading }
}
