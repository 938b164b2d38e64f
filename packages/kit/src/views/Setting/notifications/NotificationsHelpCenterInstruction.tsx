/*
 * Shows the translated help text for notifications, with its link going to the help center.
 */
import { RichSizeableText } from '@components/index'
import { NOTIFICATIONS_HELP_CENTER_URL } from '@shared/constants/buildSettings'
import { ETranslations } from '@shared/locale/ETranslations'

/**
 * Kept outside the component so that each render passes the same object.
 */
const linkList = { tag: { url: NOTIFICATIONS_HELP_CENTER_URL } }

export const NotificationsHelpCenterInstruction = () => (
  <RichSizeableText size="$bodyMd" linkList={linkList}>
    {ETranslations.notifications_test_action_desc}
  </RichSizeableText>
)
