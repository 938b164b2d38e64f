import { useIntl } from 'react-intl'
import { useSettingsValuePersistAtom } from '@background/states/atoms'
import { IconButton } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'

/** Hides what the user has, in the whole app, or shows it again. */
export function HideAmountsButton() {
  const intl = useIntl()
  const [{ hideValue }, setSettings] = useSettingsValuePersistAtom()
  return (
    <IconButton
      icon={hideValue ? 'EyeOffOutline' : 'EyeOutline'}
      title={intl.formatMessage({
        id: hideValue ? ETranslations.wallet_show_amounts : ETranslations.wallet_hide_amounts,
      })}
      variant="tertiary"
      size="small"
      onPress={() => setSettings({ hideValue: !hideValue })}
    />
  )
}
