import { useNavigation } from '@react-navigation/native'
import { useIntl } from 'react-intl'
import { ETranslations } from '@shared/locale/ETranslations'
import { HeaderIconButton } from './HeaderIconButton'

/** Leads to the page before, or wherever its owner wants. */
export function NavBackButton({ onPress }: { onPress?: () => void }) {
  const intl = useIntl()
  const navigation = useNavigation()
  return (
    <HeaderIconButton
      icon="ChevronLeftOutline"
      title={intl.formatMessage({ id: ETranslations.global_back })}
      testID="nav-header-back"
      onPress={onPress ?? (() => navigation.goBack())}
    />
  )
}
