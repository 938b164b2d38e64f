export type NotificationPermissionName = 'default' | 'granted' | 'denied'

export type SystemNotification = {
  /** One that is shown under the same id already is replaced. */
  id: string
  title: string
  body: string
  /** An icon's address. */
  icon?: string
  /** In milliseconds. */
  time?: number
  /** Plain data, which comes back with a tap, also at a later start of the app. */
  data?: unknown
}

export type NotificationEvent = { kind: 'tapped' | 'closed'; id: string; data: unknown }

/** The system's notifications of this app. */
export type Notifications = {
  isSupported: () => boolean
  permission: () => Promise<NotificationPermissionName>
  /** For the press of a button only: browsers refuse whoever asks out of the blue, for good. */
  requestPermission: () => Promise<NotificationPermissionName>
  /** False where the user has to find the system's settings alone. */
  openSettings: () => Promise<boolean>
  /** Rejects without the permission. */
  show: (notification: SystemNotification) => Promise<void>
  /** The ids of those that are shown now. */
  list: () => Promise<string[]>
  remove: (id: string) => Promise<void>
  /** The number at the app's icon, where it has one; 0 takes it away. Never rejects. */
  setBadge: (count: number) => Promise<void>
  /** The first listener also hears of the tap that started the app. Returns the way to stop. */
  subscribe: (listener: (event: NotificationEvent) => void) => () => void
}
