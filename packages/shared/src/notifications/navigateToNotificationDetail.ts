import { ENotificationPushMessageMode } from '@shared/enums/notification'
import { EModalNotificationsRoutes, EModalRoutes, ERootRoutes } from '@shared/routes'
import type { NotificationMessage } from '@shared/types/notification'
import { parseNotificationPayload } from './parseNotificationPayload'

const listPayload = JSON.stringify({
  screen: ERootRoutes.Modal,
  params: {
    screen: EModalRoutes.NotificationsModal,
    params: { screen: EModalNotificationsRoutes.NotificationList },
  },
})

/** Opens what a message is about. A tap on one that names nothing opens the list, where it can be read. */
export function navigateToNotificationDetail({
  message,
  isFromNotificationClick,
  notificationAccountId: accountId = message.extras?.params?.accountId,
  mode = message.extras?.mode,
  payload = message.extras?.payload,
}: {
  message: NotificationMessage
  /** Rather than in the list. */
  isFromNotificationClick: boolean
  notificationAccountId?: string
  mode?: ENotificationPushMessageMode
  payload?: string
}): void {
  const openList = () => {
    if (!isFromNotificationClick) return
    parseNotificationPayload(ENotificationPushMessageMode.page, listPayload, () => undefined)
  }
  if (mode) parseNotificationPayload(mode, payload, openList, { accountId })
  else openList()
}
