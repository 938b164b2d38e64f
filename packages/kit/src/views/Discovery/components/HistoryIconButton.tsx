/*
 * Renders a header button with a translated title, whose press pushes the history list as a modal.
 * The route is named in two steps, the modal first and the screen inside it second, as the list is
 * nested there.
 */
import { useIntl } from 'react-intl'
import { HeaderIconButton } from '@components/index'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { ETranslations } from '@shared/locale/ETranslations'
import { EDiscoveryModalRoutes, EModalRoutes } from '@shared/routes'

/** Opens the list of visited sites. */
export function HistoryIconButton() {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation()
  return (
    <HeaderIconButton
      icon="ClockTimeHistoryOutline"
      title={formatMessage({ id: ETranslations.global_history })}
      testID="browser-history-button"
      onPress={() =>
        navigation.pushModal(EModalRoutes.DiscoveryModal, { screen: EDiscoveryModalRoutes.HistoryListModal })
      }
    />
  )
}
