/*
 * A button that asks the background service to show one sample notification with translated text.
 * A failure goes through `tryWithToast`.
 */
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Button, type ButtonProps } from '@components/index'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { ETranslations } from '@shared/locale/ETranslations'

/** Shows a notification, so that the user knows what to expect. */
export function NotificationsTestButton(props: ButtonProps) {
  const { formatMessage } = useIntl()
  const show = () =>
    tryWithToast(() =>
      backgroundApiProxy.serviceNotification.showNotification({
        title: formatMessage({ id: ETranslations.notifications_test_message_title }),
        description: formatMessage({ id: ETranslations.notifications_test_message_desc }),
      }),
    )
  // The caller's props come last, so they can override the look, but an `onPress` among them would
  // replace `show`, and no notification would be sent.
  return (
    <Button onPress={show} {...props}>
      {formatMessage({ id: ETranslations.global_test })}
    </Button>
  )
}
