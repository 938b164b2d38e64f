/**
 * Names the notification pages; both open without parameters.
 */
export enum EModalNotificationsRoutes {
  NotificationList = 'NotificationList',
  NotificationIntroduction = 'NotificationIntroduction',
}

export type ModalNotificationsParamList = Record<EModalNotificationsRoutes, undefined>
