/*
 * Chooses an alert for the state of the notification permission and draws it, or draws nothing
 * once permission is granted. `pickNotice` makes the choice from the permission alone, and the
 * component translates its text and decides from its type whether to offer a button.
 */
import { useIntl } from 'react-intl'
import { Alert, type AlertProps } from '@components/index'
import { ENotificationPermission } from '@shared/enums/notification'
import { ETranslations } from '@shared/locale/ETranslations'
import type { NotificationPermissionDetail } from '@shared/types/notification'

type Notice = Pick<AlertProps, 'type'> & { title: ETranslations; description?: ETranslations }

const pickNotice = ({ isSupported, permission }: NotificationPermissionDetail): Notice | undefined => {
  // Support is checked first, so the permission value doesn't matter on a device without
  // notifications. This notice has no type, hence also no button.
  if (!isSupported) return { title: ETranslations.notifications_unsupported }
  if (permission === ENotificationPermission.granted) return undefined
  // A denial gives a warning; whatever is left, neither granted nor denied, counts as not yet
  // asked.
  return permission === ENotificationPermission.denied
    ? {
        type: 'warning',
        title: ETranslations.notifications_blocked_title,
        description: ETranslations.notifications_blocked_desc,
      }
    : {
        type: 'info',
        title: ETranslations.notifications_permission_title,
        description: ETranslations.notifications_permission_desc,
      }
}

/** What keeps the device from showing notifications, and what to do about it. */
export function NotificationPermissionNotice({
  permission,
  onAsk,
}: {
  permission: NotificationPermissionDetail
  onAsk: () => Promise<void>
}) {
  const { formatMessage } = useIntl()
  const notice = pickNotice(permission)
  if (!notice) return null
  const { type, title, description } = notice
  // Only the notice for an unanswered permission has the type `info`, so a new notice of that type
  // would get the enable button too.
  const canAsk = type === 'info'
  return (
    <Alert
      mx="$5"
      mb="$2"
      type={type}
      title={formatMessage({ id: title })}
      description={description && formatMessage({ id: description })}
      action={
        canAsk
          ? { primary: formatMessage({ id: ETranslations.global_enable }), onPrimaryPress: onAsk }
          : undefined
      }
    />
  )
}
