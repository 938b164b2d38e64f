/*
 * Offers two header buttons for the notification list: one marks everything as read after a
 * confirmation, the other opens the notification settings. The service is told first, and only
 * then does the list's own callback clear the unread marks on screen.
 */
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Dialog, HeaderButtonGroup, HeaderIconButton } from '@components/index'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { wait } from '@shared/helpers/timingHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import { EModalRoutes, EModalSettingRoutes } from '@shared/routes'

/** While the dialog goes. */
const PAUSE_BEFORE_CLEARING_MS = 100

export function HeaderRight({ onClearUnread }: { onClearUnread: () => void }) {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation()
  const markAllAsRead = () =>
    Dialog.show({
      icon: 'CheckRadioOutline',
      title: formatMessage({ id: ETranslations.global_mark_all_as_confirmation_title }),
      description: formatMessage({ id: ETranslations.global_mark_all_as_confirmation_desc }),
      // If the service call fails, the line after it doesn't run and the marks stay as they are.
      onConfirm: async () => {
        await backgroundApiProxy.serviceNotification.markNotificationReadAll()
        // The pause isn't awaited: the handler finishes once the service has answered, and the
        // marks go about 100 ms later.
        void wait(PAUSE_BEFORE_CLEARING_MS).then(onClearUnread)
      },
    })
  return (
    <HeaderButtonGroup>
      <HeaderIconButton
        icon="CheckRadioOutline"
        title={formatMessage({ id: ETranslations.global_mark_all_as_confirmation_title_tooltip })}
        onPress={markAllAsRead}
      />
      <HeaderIconButton
        icon="SettingsOutline"
        title={formatMessage({ id: ETranslations.global_settings })}
        onPress={() =>
          navigation.pushModal(EModalRoutes.SettingModal, {
            screen: EModalSettingRoutes.SettingNotifications,
          })
        }
      />
    </HeaderButtonGroup>
  )
}
