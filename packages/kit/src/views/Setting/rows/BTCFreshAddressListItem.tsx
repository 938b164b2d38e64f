/*
 * Binds a switch to the stored fresh-address setting. The switch shows what the atom holds, not
 * what was last pressed.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useSettingsPersistAtom } from '@background/states/atoms'
import { Switch } from '@components/index'
import { defaultLogger } from '@shared/logger/defaultLogger'
import type { SettingsRowProps } from '../sections/SettingsSectionConfig'
import { TabSettingsListItem } from './TabSettingsListItem'

function change(enabled: boolean) {
  // Not awaited, so the choice is logged at once, without waiting for the service to answer.
  void backgroundApiProxy.serviceSetting.setEnableBTCFreshAddress(enabled)
  defaultLogger.setting.page.settingsEnableBTCFreshAddress({ enabled })
}

export function BTCFreshAddressListItem(props: SettingsRowProps) {
  const [{ enableBTCFreshAddress }] = useSettingsPersistAtom()
  return (
    <TabSettingsListItem {...props}>
      <Switch size="small" aria-label={props.title} value={enableBTCFreshAddress} onChange={change} />
    </TabSettingsListItem>
  )
}
