/*
 * Names the events by which the push channels report, with what each one carries, and makes the
 * bus that they travel on. Each call makes a bus of its own, so sender and listener have to share
 * one instance.
 */
import { createEventBus } from '@shared/eventBus/createEventBus'
import type { NotificationMessage, NotificationShowParams } from '@shared/types/notification'

export enum EPushProviderEventNames {
  ws_connected = 'ws_connected',
  mobile_push_connected = 'mobile_push_connected',
  notification_received = 'notification_received',
  notification_clicked = 'notification_clicked',
  notification_closed = 'notification_closed',
  member_logged_out = 'member_logged_out',
  member_data_changed = 'member_data_changed',
  master_password_changed = 'master_password_changed',
}

export type NotificationClick = {
  notificationId?: string
  /** As the notification was shown. */
  params?: NotificationShowParams
  /**
   * `system` when the click came through the platform's own notification.
   */
  eventSource?: string
}

type PushProviderEvents = {
  /**
   * Sent again after each reconnection, with another id.
   */
  [EPushProviderEventNames.ws_connected]: { socketId?: string }
  [EPushProviderEventNames.mobile_push_connected]: { mobilePushId: string }
  [EPushProviderEventNames.notification_received]: NotificationMessage
  [EPushProviderEventNames.notification_clicked]: NotificationClick
  [EPushProviderEventNames.notification_closed]: NotificationShowParams
  /** From another device. */
  [EPushProviderEventNames.member_logged_out]: undefined
  [EPushProviderEventNames.member_data_changed]: undefined
  /** The new one's name at the server. Empty when it was reset. */
  [EPushProviderEventNames.master_password_changed]: { pwdHash: string }
}

export const createPushProviderEvents = () =>
  createEventBus<PushProviderEvents>({
    // Passes on what a listener throws instead of swallowing it, so a listener that may fail
    // should catch its own errors.
    onListenerError: (error) => {
      throw error
    },
  })

export type PushProviderEventEmitter = ReturnType<typeof createPushProviderEvents>
