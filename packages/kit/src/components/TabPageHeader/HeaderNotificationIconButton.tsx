/*
 * Shows the notifications button with its badge and opens the notifications modal. The stored
 * firstTimeGuideOpened flag steers both: which screen opens, and whether the badge carries a
 * number.
 */
import { useIntl } from 'react-intl'
import { useNotificationsAtom } from '@background/states/atoms'
import { HeaderNotificationButton, type IconButtonProps } from '@components/index'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { ETranslations } from '@shared/locale/ETranslations'
import { EModalNotificationsRoutes, EModalRoutes } from '@shared/routes'

const { NotificationIntroduction, NotificationList } = EModalNotificationsRoutes

type HeaderNotificationIconButtonProps = Pick<IconButtonProps, 'size' | 'iconSize' | 'testID'>

/** The way to the notifications. The first time it leads past what they are good for. */
export function HeaderNotificationIconButton({
  testID = 'dex-notification-button',
  ...button
}: HeaderNotificationIconButtonProps) {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation()
  // Missing values count as not introduced and no unread number.
  const [{ firstTimeGuideOpened: isIntroduced = false, badge = 0 }] = useNotificationsAtom()
  // Before the introduction the badge shows without a number, even with a badge of 3. Afterwards 3
  // shows as 3, and 0 hides the badge. This button doesn't set the flag itself.
  return (
    <HeaderNotificationButton
      {...button}
      testID={testID}
      title={formatMessage({ id: ETranslations.notifications_title })}
      showBadge={!isIntroduced || badge !== 0}
      badgeCount={isIntroduced ? badge : undefined}
      onPress={() =>
        navigation.pushModal(EModalRoutes.NotificationsModal, {
          screen: isIntroduced ? NotificationList : NotificationIntroduction,
        })
      }
    />
  )
}
