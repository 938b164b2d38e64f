/*
 * Renders the header's back button, which runs the handler it is given or else goes back in the
 * navigation.
 */
import { useNavigation } from '@react-navigation/native'
import { useIntl } from 'react-intl'
import { ETranslations } from '@shared/locale/ETranslations'
import { noteWayBack } from '../overlay/shieldSecondPress'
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
      onPress={() => {
        // Comes before either branch, so the way back is noted before the page can change, also
        // when the owner's handler takes over.
        noteWayBack()
        if (onPress) onPress()
        else navigation.goBack()
      }}
    />
  )
}
