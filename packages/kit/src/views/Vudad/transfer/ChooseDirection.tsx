/*
 * Shows the sender above the receiver and offers to swap them or to start. Neither action touches
 * state in here: both go to serviceVudadTransfer, and VudadTransferDirection passes the resulting
 * roles down as props. The two devices therefore follow the room, not the button that was pressed
 * on one of them.
 */
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { IconButton, Page, SizableText, YStack } from '@components/index'
import { tryWithToast } from '@kit/utils/tryWithToast'
import type { TransferDirection, TransferRoomUser } from '@shared/endpoints/transferRooms'
import { ETranslations } from '@shared/locale/ETranslations'
import { DeviceItem } from './DeviceItem'

type ChooseDirectionProps = {
  roomId: string
  sender: TransferRoomUser
  receiver: TransferRoomUser
  isSender: boolean
}

/** Which of the two gives its wallets to the other. Both show the same, and either may change it. */
export function ChooseDirection({ roomId, sender, receiver, isSender }: ChooseDirectionProps) {
  const { formatMessage } = useIntl()
  const { serviceVudadTransfer } = backgroundApiProxy
  // Built anew from the props on each render, so that starting sends exactly the roles that are on
  // the screen.
  const direction: TransferDirection = { roomId, fromUserId: sender.id, toUserId: receiver.id }
  // With A as sender and B as receiver this asks for B to A. The rows don’t move ahead of the
  // answer, so a failed call leaves them as they were.
  const swap = () =>
    tryWithToast(() =>
      serviceVudadTransfer.changeTransferDirection({
        roomId,
        fromUserId: receiver.id,
        toUserId: sender.id,
      }),
    )
  // The one part that depends on which side this device is on.
  const note = isSender
    ? ETranslations.vudad_transfer_sender_note
    : ETranslations.vudad_transfer_receiver_note
  return (
    <YStack gap="$2">
      <SizableText size="$headingSm" color="$textSubdued">
        {formatMessage({ id: ETranslations.global_from })}
      </SizableText>
      <DeviceItem userInfo={sender} />
      <IconButton
        icon="SwitchVerOutline"
        title={formatMessage({ id: ETranslations.vudad_transfer_swap })}
        alignSelf="center"
        mt="$2"
        onPress={swap}
      />
      <SizableText size="$headingSm" color="$textSubdued">
        {formatMessage({ id: ETranslations.global_to })}
      </SizableText>
      <DeviceItem userInfo={receiver} />
      <SizableText size="$bodyLg" color="$textSubdued" mt="$3">
        {formatMessage({ id: note })}
      </SizableText>
      <Page.Footer
        onConfirmText={formatMessage({ id: ETranslations.vudad_transfer_start })}
        onConfirm={() => tryWithToast(() => serviceVudadTransfer.startTransfer(direction))}
      />
    </YStack>
  )
}
