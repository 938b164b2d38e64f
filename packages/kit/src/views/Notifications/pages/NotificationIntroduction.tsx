/*
 * Introduces notifications and then moves on to the list. Opening the page is enough to record
 * that the guide was seen. The footer follows the system permission: if it can still be asked for,
 * the user may turn notifications on or skip; otherwise one button leads on.
 */
import { useEffect } from 'react'
import { useIntl } from 'react-intl'
import { useNotificationsAtom } from '@background/states/atoms'
import { Page } from '@components/index'
import { Introduction, introductionButtons } from '@kit/components/Introduction/Introduction'
import { useNotificationPermission } from '@kit/hooks/notifications/useNotificationPermission'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { ENotificationPermission } from '@shared/enums/notification'
import { ETranslations } from '@shared/locale/ETranslations'
import { EModalNotificationsRoutes, type ModalNotificationsParamList } from '@shared/routes'
import { NotificationArt } from '../NotificationArt'

/** Says what notifications are good for, and lets the user allow them. */
export default function NotificationIntroduction() {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation<ModalNotificationsParamList>()
  const [, setNotifications] = useNotificationsAtom()
  useEffect(() => {
    // The updater form keeps the atom's other fields, such as the time of the last message
    // received.
    setNotifications((current) => ({ ...current, firstTimeGuideOpened: true }))
  }, [setNotifications])

  const { permission, ask } = useNotificationPermission()
  // Asking makes sense only while the permission is supported and undecided. Once granted or
  // denied, the single button shows instead; until `permission` is known there is no footer at
  // all.
  const canAsk = permission?.isSupported && permission.permission === ENotificationPermission.default
  // Replaces this page instead of pushing, so going back from the list doesn't lead here again.
  const showList = () => navigation.replace(EModalNotificationsRoutes.NotificationList)
  const turnOn = async () => {
    // The answer isn't looked at: whether the user allows or refuses, the list comes next.
    await ask()
    showList()
  }
  return (
    <Page scrollEnabled>
      <Page.Header title={formatMessage({ id: ETranslations.notifications_title })} />
      <Introduction
        title={formatMessage({ id: ETranslations.notifications_intro_title })}
        description={formatMessage({ id: ETranslations.notifications_intro_desc })}
      >
        <NotificationArt />
      </Introduction>
      {permission &&
        (canAsk ? (
          <Page.Footer
            {...introductionButtons}
            onCancelText={formatMessage({ id: ETranslations.notifications_not_now })}
            onConfirmText={formatMessage({ id: ETranslations.notifications_turn_on })}
            onConfirm={turnOn}
            onCancel={showList}
          />
        ) : (
          <Page.Footer
            onConfirmText={formatMessage({ id: ETranslations.global_got_it })}
            onConfirm={showList}
          />
        ))}
    </Page>
  )
}
