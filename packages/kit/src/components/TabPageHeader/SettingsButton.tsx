/*
 * Header button that opens the settings modal at its list screen. It takes no props and reads no
 * state, so it looks and acts the same wherever it is placed.
 */
import { useIntl } from 'react-intl'
import { HeaderIconButton } from '@components/index'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { ETranslations } from '@shared/locale/ETranslations'
import { EModalRoutes, EModalSettingRoutes } from '@shared/routes'

export function SettingsButton() {
  const intl = useIntl()
  const navigation = useAppNavigation()
  return (
    <HeaderIconButton
      icon="SettingsOutline"
      title={intl.formatMessage({ id: ETranslations.global_settings })}
      testID="settings-button"
      onPress={() =>
        navigation.pushModal(EModalRoutes.SettingModal, { screen: EModalSettingRoutes.SettingListModal })
      }
    />
  )
}
