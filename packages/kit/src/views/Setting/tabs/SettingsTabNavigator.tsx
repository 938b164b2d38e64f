/*
 * Lays out the settings as tabs on the left: one for the search, then one for each configured
 * section. The sections are read once here and shared through ConfigContext, from which the pages
 * inside the tabs take them. SideBar draws the tabs from the labels and icons set in the options.
 */
import { useMemo } from 'react'
import { useIntl } from 'react-intl'
import { TabPages } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { ConfigContext } from '../sections/ConfigContext'
import { useSettingsConfig } from '../sections/useSettingsConfig'
import { SideBar } from './SideBar'
import { SubSearchSettings, SubSettings } from './sectionStacks'

const screenOptions = { tabBarPosition: 'left', lazy: false } as const

/** The sections beside their pages, for windows with room for both. */
export function SettingsTabNavigator() {
  const { formatMessage } = useIntl()
  const settingsConfig = useSettingsConfig()
  // Keeps the context value the same until the sections change, so that a render of this component
  // alone doesn't render its consumers again.
  const context = useMemo(() => ({ settingsConfig }), [settingsConfig])
  // Without a section there would be no initial route to name, so nothing is mounted until one
  // exists. The search tab comes first in the bar, yet the first section is the one opened.
  if (settingsConfig.length === 0) return null
  return (
    <ConfigContext value={context}>
      <TabPages.Navigator
        initialRouteName={settingsConfig[0]?.name}
        screenOptions={screenOptions}
        tabBar={(props) => <SideBar {...props} />}
      >
        <TabPages.Screen
          name="SettingsSearch"
          component={SubSearchSettings}
          options={{
            tabBarLabel: formatMessage({ id: ETranslations.settings_search }),
            // The icon is given as a function because TabItemView calls it with the active state;
            // here the answer is the same either way.
            tabBarIcon: () => 'SearchOutline',
          }}
        />
        {settingsConfig.map(({ name, title, icon }) => (
          <TabPages.Screen
            key={name}
            name={name}
            component={SubSettings}
            options={{ tabBarLabel: title, tabBarIcon: () => icon }}
          />
        ))}
      </TabPages.Navigator>
    </ConfigContext>
  )
}
