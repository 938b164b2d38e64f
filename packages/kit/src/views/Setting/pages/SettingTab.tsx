/*
 * Shows the settings as tabs or as one list, whichever the layout calls for.
 */
import { useLayoutEffect } from 'react'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { SettingList } from '../list/SettingList'
import { SettingsTabNavigator } from '../tabs/SettingsTabNavigator'
import { useIsTabNavigator } from '../tabs/useIsTabNavigator'

export default function SettingTab() {
  const isTabNavigator = useIsTabNavigator()
  const navigation = useAppNavigation()
  // Set before painting, so a second header doesn't flash up; it runs again when the layout
  // changes.
  useLayoutEffect(() => {
    // The sections' pages have headers of their own.
    navigation.setOptions({ headerShown: !isTabNavigator })
  }, [navigation, isTabNavigator])
  return isTabNavigator ? <SettingsTabNavigator /> : <SettingList />
}
