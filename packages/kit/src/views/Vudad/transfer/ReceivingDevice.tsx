/*
 * Builds a verification code from this device’s user id and the random number of the transfer, and
 * shows it in a dialog on mount. SendingDevice computes the same code from the same two values and
 * compares it with what its user types, so the code itself isn’t passed between the two
 * components. The event for received data finishes the dialog.
 */
import { useEffect, useEffectEvent } from 'react'
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { SizableText, YStack } from '@components/index'
import { useAppEvent } from '@kit/hooks/useAppEvent'
import { tryWithToast } from '@kit/utils/tryWithToast'
import type { TransferRoomUser } from '@shared/endpoints/transferRooms'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { ETranslations } from '@shared/locale/ETranslations'
import { buildVerifyCode } from './buildVerifyCode'
import { DeviceItem } from './DeviceItem'
import { useVerificationDialog } from './useVerificationDialog'
import { WaitingTransferCompleteAlert } from './WaitingTransferCompleteAlert'

type ReceivingDeviceProps = { sender: TransferRoomUser; myUserId?: string; randomNumber?: string }

/** Shows the code by which the sender's user proves to look at this device. */
export function ReceivingDevice({ sender, myUserId, randomNumber }: ReceivingDeviceProps) {
  const { formatMessage } = useIntl()
  const { open, finish } = useVerificationDialog()
  // As an effect event it sees the current props and texts without being a dependency, so the
  // dialog opens on mount and not on each change. Being async, it turns an error from
  // buildVerifyCode into a rejected promise.
  const showCode = useEffectEvent(async () => {
    // Throws for a missing or wrongly sized part and for six equal digits, before any dialog
    // opens. The id a--123456 with 111111 gives 234567.
    const code = buildVerifyCode({ userId: myUserId, randomNumber })
    open({
      title: formatMessage({ id: ETranslations.vudad_verification_code }),
      description: formatMessage({ id: ETranslations.vudad_enter_verification_code_on_other_device }),
      renderContent: (
        <SizableText testID="verification-code" size="$heading5xl" textAlign="center" userSelect="text">
          {code}
        </SizableText>
      ),
    })
  })
  useEffect(() => {
    // Without a code on this screen the sender’s user has nothing to type, so the transfer is
    // cancelled instead of left waiting.
    void tryWithToast(showCode).then((isShown) => {
      if (!isShown) void backgroundApiProxy.serviceVudadTransfer.cancelTransfer()
    })
  }, [])
  useAppEvent(EAppEventBusNames.VudadTransferDataReceived, () => void finish())
  return (
    <YStack gap="$5">
      <WaitingTransferCompleteAlert />
      <YStack gap="$2">
        <SizableText size="$headingSm" color="$textSubdued">
          {formatMessage({ id: ETranslations.global_from })}
        </SizableText>
        <DeviceItem userInfo={sender} />
      </YStack>
      <SizableText size="$bodyLg" color="$textSubdued">
        {formatMessage({ id: ETranslations.vudad_transfer_receiver_note })}
      </SizableText>
    </YStack>
  )
}
