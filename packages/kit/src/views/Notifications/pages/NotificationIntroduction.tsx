import { useEffect } from 'react'
import { useIntl } from 'react-intl'
import { useNotificationsAtom } from '@background/states/atoms'
import { Page, SizableText, YStack } from '@components/index'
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
    setNotifications((current) => ({ ...current, firstTimeGuideOpened: true }))
  }, [setNotifications])

  const { permission, ask } = useNotificationPermission()
  const canAsk = permission?.isSupported && permission.permission === ENotificationPermission.default
  const showList = () => navigation.replace(EModalNotificationsRoutes.NotificationList)
  const turnOn = async () => {
    await ask()
    showList()
  }
  return (
    <Page scrollEnabled>
      <Page.Header title={formatMessage({ id: ETranslations.notifications_title })} />
      <Page.Body px="$5" py="$6" alignItems="center" justifyContent="center" gap="$8">
        <NotificationArt />
        <YStack alignItems="center" gap="$2" maxWidth="$80">
          <SizableText role="heading" aria-level={1} size="$heading2xl" textAlign="center" textWrap="balance">
            {formatMessage({ id: ETranslations.notifications_intro_title })}
          </SizableText>
          <SizableText size="$bodyLg" color="$textSubdued" textAlign="center" textWrap="balance">
            {formatMessage({ id: ETranslations.notifications_intro_desc })}
          </SizableText>
        </YStack>
      </Page.Body>
      {permission &&
        (canAsk ? (
          <Page.Footer
            buttonContainerProps={{ flexDirection: 'column-reverse' }}
            cancelButtonProps={{ flex: undefined, variant: 'tertiary' }}
            confirmButtonProps={{ flex: undefined }}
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
