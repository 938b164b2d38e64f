/*
 * Renders the header's close button with a translated title. A handler passed in replaces the
 * navigation's `goBack` entirely, so it has to leave the modal itself if that is wanted.
 */
import { useNavigation } from '@react-navigation/native'
import { useIntl } from 'react-intl'
import { ETranslations } from '@shared/locale/ETranslations'
import { HeaderIconButton } from './HeaderIconButton'

/** Leaves the modal from its first page. */
export function NavCloseButton({ onPress }: { onPress?: () => void }) {
  const intl = useIntl()
  const navigation = useNavigation()
  return (
    <HeaderIconButton
      icon="CrossedLargeOutline"
      title={intl.formatMessage({ id: ETranslations.global_close })}
      testID="nav-header-close"
      onPress={onPress ?? (() => navigation.goBack())}
    />
  )
}
