/*
 * Shows system notifications through a service worker and passes on what the user does with them.
 * Showing one registers the worker if need be, while listing and removing only look for a
 * registration that is there. Taps and closings come back as messages from the worker; they wait
 * in a list until the first listener subscribes. Where the browser lacks support, showing throws,
 * and the other calls give harmless answers.
 */
import { createListeners } from '../common/createListeners'
import { NotAvailable } from '../ports/NotAvailable'
import { notificationScope, notificationWorkerPath } from '../ports/hostProtocol'
import type { NotificationEvent, Notifications } from '../ports/notifications'
import { findIcon } from './findIcon'

const isNotificationEvent = (value: unknown): value is NotificationEvent =>
  typeof value === 'object' &&
  value !== null &&
  'id' in value &&
  'kind' in value &&
  (value.kind === 'tapped' || value.kind === 'closed')

const whenActive = (worker: ServiceWorker) =>
  new Promise<void>((resolve, reject) => {
    const check = () => {
      if (worker.state === 'activated') resolve()
      if (worker.state === 'redundant') reject(new NotAvailable({ facility: 'notifications' }))
    }
    worker.addEventListener('statechange', check)
    // The worker may have got there before the listener was added, and then no further event need
    // come.
    check()
  })

/** Only a service worker's notifications outlive the page, and it alone hears of taps on them. */
export const createNotifications = (): Notifications => {
  const workers = navigator.serviceWorker
  const isSupported = () => Boolean(workers) && 'Notification' in window
  const listeners = createListeners<NotificationEvent>()
  /** What came before anybody listened: the tap that opened this page. */
  const early: NotificationEvent[] = []
  workers?.addEventListener('message', ({ data }) => {
    if (!isNotificationEvent(data)) return
    if (listeners.isEmpty()) early.push(data)
    else listeners.emit(data)
  })

  const register = async () => {
    const known = await workers.getRegistration(notificationScope)
    // An active worker can show notifications right away, so it isn't registered again.
    if (known?.active) return known
    const registration = await workers.register(notificationWorkerPath, {
      scope: notificationScope,
      updateViaCache: 'none',
    })
    const worker = registration.installing ?? registration.waiting
    // Showing fails while the registration has no active worker, so a new one is waited for. If
    // the browser discards it instead, this rejects.
    if (worker) await whenActive(worker)
    return registration
  }
  /** Nothing is shown where nobody has registered. */
  const findShown = async (tag?: string) => {
    const registration = isSupported() ? await workers.getRegistration(notificationScope) : undefined
    return registration ? registration.getNotifications({ tag }) : []
  }

  return {
    isSupported,
    permission: async () => (isSupported() ? Notification.permission : 'denied'),
    requestPermission: async () => (isSupported() ? Notification.requestPermission() : 'denied'),
    openSettings: async () => false,
    show: async ({ id, title, body, icon, time, data }) => {
      if (!isSupported()) throw new NotAvailable({ facility: 'notifications' })
      const [registration, picture] = await Promise.all([register(), icon && findIcon(icon)])
      // The id serves as the tag. Showing the same id again therefore replaces the notification,
      // and listing and removing find it by that tag.
      const options = {
        tag: id,
        body,
        data,
        ...(picture && { icon: picture }),
        ...(time && { timestamp: time }),
      }
      await registration.showNotification(title, options)
    },
    list: async () => (await findShown()).map(({ tag }) => tag),
    remove: async (id) => (await findShown(id)).forEach((notification) => notification.close()),
    setBadge: async (count) => {
      // The badge is an extra: a refusal is swallowed, so callers can't tell whether the count is
      // to be seen.
      if ('setAppBadge' in navigator) await navigator.setAppBadge(count).catch(() => undefined)
    },
    subscribe: (listener) => {
      const stop = listeners.subscribe(listener)
      // The list is emptied in the same step, so the first listener gets the early events and
      // later ones don't get them again.
      early.splice(0).forEach(listener)
      return stop
    },
  }
}
