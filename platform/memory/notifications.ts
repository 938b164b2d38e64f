/*
 * Plays the notification system in memory: the port shows, lists and removes notifications in a
 * Map by id, while `decide`, `tap` and `look` act for the user and the test. Permission starts as
 * 'default', so `show` throws until `decide('granted')` was called.
 */
import { createListeners } from '../common/createListeners'
import type {
  NotificationEvent,
  NotificationPermissionName,
  Notifications,
  SystemNotification,
} from '../ports/notifications'

/** A system whose user a test plays. */
export const createMemoryNotifications = () => {
  const listeners = createListeners<NotificationEvent>()
  const shown = new Map<string, SystemNotification>()
  let permission: NotificationPermissionName = 'default'
  let badge = 0
  const port: Notifications = {
    isSupported: () => true,
    permission: async () => permission,
    requestPermission: async () => permission,
    openSettings: async () => false,
    show: async (notification) => {
      if (permission !== 'granted') throw new TypeError('No permission to show notifications')
      // Showing an id again replaces its notification but keeps its place in the list.
      shown.set(notification.id, notification)
    },
    list: async () => [...shown.keys()],
    remove: async (id) => void shown.delete(id),
    setBadge: async (count) => {
      badge = count
    },
    subscribe: listeners.subscribe,
  }
  return {
    ...port,
    /** What stands there now. */
    look: () => ({ shown: [...shown.values()], badge }),
    decide: (answer: NotificationPermissionName) => {
      permission = answer
    },
    // An id that isn't shown still emits, with `data` undefined.
    tap: (id: string) => listeners.emit({ kind: 'tapped', id, data: shown.get(id)?.data }),
  }
}
