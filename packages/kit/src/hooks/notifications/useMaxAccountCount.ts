import { useNotificationsAtom } from '@background/states/atoms'
import { NOTIFICATION_ACCOUNT_ACTIVITY_DEFAULT_MAX_ACCOUNT_COUNT } from '@shared/constants/notifications'

/** How many accounts may have their activity told. */
export const useMaxAccountCount = (): number =>
  useNotificationsAtom()[0].maxAccountCount ?? NOTIFICATION_ACCOUNT_ACTIVITY_DEFAULT_MAX_ACCOUNT_COUNT
