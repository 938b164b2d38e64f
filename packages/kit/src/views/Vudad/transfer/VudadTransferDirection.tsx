import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useVudadTransferAtom } from '@background/states/atoms'
import { PageLoading } from '@kit/components/LazyLoadPage/PageLoading'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { EVudadTransferStatus } from '@shared/enums/vudadTransferStatus'
import { ChooseDirection } from './ChooseDirection'
import { ReceivingDevice } from './ReceivingDevice'
import { SendingDevice } from './SendingDevice'

/** From two paired devices to wallets on their way. */
export function VudadTransferDirection() {
  const [{ status, myUserId, pairedRoomId: roomId = '', transferDirection }] = useVudadTransferAtom()
  const { serviceVudadTransfer } = backgroundApiProxy
  const {
    result: users,
    isLoading,
    run,
  } = usePromiseResult(() => serviceVudadTransfer.getRoomUsers({ roomId }), [serviceVudadTransfer, roomId], {
    watchLoading: true,
  })
  const sender = users?.find(({ id }) => id === transferDirection?.fromUserId)
  const receiver = users?.find(({ id }) => id === transferDirection?.toUserId)
  if (!sender || !receiver) return <PageLoading isLoading={isLoading} onRetry={run} />

  const isSender = sender.id === myUserId
  if (status !== EVudadTransferStatus.transferring) {
    return <ChooseDirection roomId={roomId} sender={sender} receiver={receiver} isSender={isSender} />
  }
  const randomNumber = transferDirection?.randomNumber
  return isSender ? (
    <SendingDevice receiver={receiver} randomNumber={randomNumber} />
  ) : (
    <ReceivingDevice sender={sender} myUserId={myUserId} randomNumber={randomNumber} />
  )
}
