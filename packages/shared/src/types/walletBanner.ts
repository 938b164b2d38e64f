import type { ENotificationPushMessageMode } from '@shared/enums/notification'

/** What the server tells on the home page. */
export type WalletBanner = {
  id: string
  title: string
  description?: string
  /** A picture. */
  src?: string
  href?: string
  /** "internal" for a page of the app. */
  hrefType?: string
  /** In place of a link: what a notification would do. */
  mode?: ENotificationPushMessageMode
  payload?: string
}
