/*
 * Draws the theme setting as a choice of system, light or dark. The shown value comes from the
 * settings atom and a choice goes to the background service, so the row changes when the atom
 * does, not at the press.
 */
import { use } from 'react'
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useSettingsPersistAtom, type SettingsPersist } from '@background/states/atoms'
import { TabFreezeOnBlurContext } from '@kit/routes/TabFreezeOnBlurContext'
import { ETranslations } from '@shared/locale/ETranslations'
import type { SettingsRowProps } from '../sections/SettingsSectionConfig'
import { SelectListItem } from './SelectListItem'

export function ThemeListItem(props: SettingsRowProps) {
  const { formatMessage } = useIntl()
  const { setFreezeOnBlur } = use(TabFreezeOnBlurContext)
  const [{ theme }] = useSettingsPersistAtom()

  // Freezing on blur is turned off before the theme is set and on again once the call has settled.
  const change = async (next: SettingsPersist['theme']) => {
    setFreezeOnBlur(false)
    try {
      await backgroundApiProxy.serviceSetting.setTheme(next)
    } finally {
      // In finally, so that a failing setTheme cannot leave freezing off for the rest of the
      // session.
      setFreezeOnBlur(true)
    }
  }
  return (
    <SelectListItem<SettingsPersist['theme']>
      {...props}
      value={theme}
      onChange={(next) => void change(next)}
      items={[
        {
          value: 'system',
          label: formatMessage({ id: ETranslations.global_auto }),
          description: formatMessage({ id: ETranslations.global_follow_the_system }),
        },
        { value: 'light', label: formatMessage({ id: ETranslations.global_light }) },
        { value: 'dark', label: formatMessage({ id: ETranslations.global_dark }) },
      ]}
    />
  )
}
