import type { ReceivedNotification } from '@shared/types/notification'
import { EAtomNames } from '../EAtomNames'
import { globalAtom } from '../globalAtom'

/** Times are in milliseconds. */
export const { target: notificationsAtom, use: useNotificationsAtom } = globalAtom<{
  firstTimeGuideOpened: boolean | undefined
  badge: number | undefined
  lastReceivedTime: number | undefined
  lastRegisterTime: number | undefined
  lastSettingsUpdateTime: number | undefined
  /** How many accounts the server notifies of. */
  maxAccountCount: number | undefined
}>({
  name: EAtomNames.notificationsAtom,
  initialValue: {
    firstTimeGuideOpened: undefined,
    badge: undefined,
    lastReceivedTime: undefined,
    lastRegisterTime: undefined,
    lastSettingsUpdateTime: undefined,
    maxAccountCount: undefined,
  },
  persist: true,
})

/** By message id. */
export const { target: notificationsReadedAtom, use: useNotificationsReadedAtom } = globalAtom<
  Record<string, true>
>({ name: EAtomNames.notificationsReadedAtom, initialValue: {} })

/** What the list began with when it was seen last. */
export const { target: notificationsSeenAtom, use: useNotificationsSeenAtom } = globalAtom<
  ReceivedNotification[] | undefined
>({ name: EAtomNames.notificationsSeenAtom, initialValue: undefined })
