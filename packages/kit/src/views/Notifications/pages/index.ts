/*
 * Maps the routes of the notifications modal, the list and the introduction, to pages that are
 * imported on demand.
 */
import { page, type PageTable } from '@kit/routes/pageTable'
import { EModalNotificationsRoutes, type ModalNotificationsParamList } from '@shared/routes'

export const notificationsPages = {
  [EModalNotificationsRoutes.NotificationList]: page(() => import('./NotificationList')),
  [EModalNotificationsRoutes.NotificationIntroduction]: page(() => import('./NotificationIntroduction')),
} satisfies PageTable<ModalNotificationsParamList>
