/*
 * Binds a switch to the persisted `enabled` flag, and leaves the screen when the mode ends outside
 * the tab layout.
 */
import { useDevSettingsPersistAtom } from '@background/states/atoms'
import { Switch } from '@components/index'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useIsTabNavigator } from '../../../tabs/useIsTabNavigator'

/** Ends developer mode, and with it this section. What is set here stays for the next time. */
export function DeveloperModeSwitch() {
  const [{ enabled }, setDevSettings] = useDevSettingsPersistAtom()
  const navigation = useAppNavigation()
  const isBesideTabs = useIsTabNavigator()
  const change = (isOn: boolean) => {
    // Only switching off leaves, and beside the tabs nothing is popped. The pop is asked for
    // before the flag changes.
    if (!isOn && !isBesideTabs) navigation.pop()
    // Spreading the old state keeps the stored `settings` while `enabled` changes.
    void setDevSettings((state) => ({ ...state, enabled: isOn }))
  }
  return (
    <ListItem
      icon="CodeOutline"
      title="Developer mode"
      subtitle="Off, nothing below has any effect, except for the two switches of the IP table"
    >
      <Switch size="small" aria-label="Developer mode" value={enabled} onChange={change} />
    </ListItem>
  )
}
