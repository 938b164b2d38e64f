/*
 * Picks the step to show from the shared transfer atom and the users of the paired room. The users
 * are loaded by room, and transferDirection says which of them sends and which receives. Until the
 * status is transferring, both devices get ChooseDirection; after that one gets SendingDevice and
 * the other ReceivingDevice. A swap changes only the direction in the atom, so it needs no new
 * request for the users.
 */
import { useCallback } from 'react'
import { useIntl } from 'react-intl'
import type { View } from 'react-native'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useVudadTransferAtom } from '@background/states/atoms'
import { shieldSecondPress, Stack } from '@components/index'
import { PageLoading } from '@kit/components/LazyLoadPage/PageLoading'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { EVudadTransferStatus } from '@shared/enums/vudadTransferStatus'
import { ETranslations } from '@shared/locale/ETranslations'
import { ChooseDirection } from './ChooseDirection'
import { ReceivingDevice } from './ReceivingDevice'
import { SendingDevice } from './SendingDevice'

/** From two paired devices to wallets on their way. */
export function VudadTransferDirection() {
  const { formatMessage } = useIntl()
  const [{ status, myUserId, pairedRoomId: roomId = '', transferDirection }] = useVudadTransferAtom()
  const { serviceVudadTransfer } = backgroundApiProxy
  const {
    result: users,
    isLoading,
    run,
  } = usePromiseResult(() => serviceVudadTransfer.getRoomUsers({ roomId }), [serviceVudadTransfer, roomId], {
    watchLoading: true,
  })
  // Has to keep its identity: React calls a changed ref callback again, which would pull the focus
  // back here on every render.
  const comeIn = useCallback((box: View | null) => {
    // React passes null when the box goes away.
    if (!box) return
    // The button that had the focus is gone with the step before, and the next one’s lies in its place.
    box.focus()
    shieldSecondPress()
  }, [])
  const sender = users?.find(({ id }) => id === transferDirection?.fromUserId)
  const receiver = users?.find(({ id }) => id === transferDirection?.toUserId)
  // Also the case while no direction is set, since then no id matches. Both users are needed
  // before either step can be drawn.
  if (!sender || !receiver) return <PageLoading isLoading={isLoading} onRetry={run} />

  // With a direction from A to B this is true on A and false on B, and a swap turns both around.
  const isSender = sender.id === myUserId
  // Also the key of the box below. When it changes, React mounts a new box, and comeIn moves the
  // focus into the new step.
  const isMoving = status === EVudadTransferStatus.transferring
  const randomNumber = transferDirection?.randomNumber
  return (
    <Stack
      key={String(isMoving)}
      ref={comeIn}
      role="group"
      aria-label={formatMessage({ id: ETranslations.transfer_transfer })}
      tabIndex={-1}
      outlineStyle="none"
    >
      {!isMoving && (
        <ChooseDirection roomId={roomId} sender={sender} receiver={receiver} isSender={isSender} />
      )}
      {isMoving && isSender && <SendingDevice receiver={receiver} randomNumber={randomNumber} />}
      {isMoving && !isSender && (
        <ReceivingDevice sender={sender} myUserId={myUserId} randomNumber={randomNumber} />
      )}
    </Stack>
  )
}
