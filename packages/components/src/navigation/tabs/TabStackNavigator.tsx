import { Fragment, type ReactNode } from 'react'
import { useIntl } from 'react-intl'
import { EPageType, PageTypeContext } from '../../page/PageTypeContext'
import type { TabNavigatorConfig } from '../routeConfigs'
import { useTitles } from '../useTitles'
import { TabBar } from './TabBar'
import { AboveTabBarContext } from './tabBarState'
import { TabPages } from './TabPages'
import { TabSubStackNavigator } from './TabSubStackNavigator'
import { usePreloadedPages } from './usePreloadedPages'

const pageType = { pageType: EPageType.stack }

/**
 * Tabs stay open for as long as the app runs. What their pages keep of texts, dates and servers' answers is in the
 * language of its time: in another one they begin anew.
 */
const PerLanguage = ({ children }: { children: ReactNode }) => (
  <Fragment key={useIntl().locale}>{children}</Fragment>
)

const pageLayout = ({ children }: { children: ReactNode }) => <PerLanguage>{children}</PerLanguage>

/** The main tabs, each with a stack of pages. */
export function TabStackNavigator({
  config,
  neededTab,
  footer,
}: {
  config: readonly TabNavigatorConfig[]
  /** Has its pages also while it wasn't opened yet. */
  neededTab?: string
  /** Between the pages and the tab bar. */
  footer?: ReactNode
}) {
  const toTitle = useTitles()
  usePreloadedPages(config)
  return (
    <PageTypeContext value={pageType}>
      <AboveTabBarContext value>
        <TabPages.Navigator
          tabBar={(props) => (
            <>
              {footer}
              <TabBar {...props} />
            </>
          )}
        >
          {config.map((tab) => (
            <TabPages.Screen
              key={tab.name}
              name={tab.name}
              options={{
                tabBarIcon: tab.tabBarIcon,
                tabBarLabel: toTitle(tab.translationId),
                freezeOnBlur: tab.freezeOnBlur,
                lazy: tab.name !== neededTab,
                hideOnTabBar: tab.hideOnTabBar,
                tabBarEntry: tab.tabBarEntry,
                tabbarOnPress: tab.tabbarOnPress,
                firstPage: tab.firstPage,
                trackId: tab.trackId,
              }}
            >
              {() => <TabSubStackNavigator config={tab.children} screenLayout={pageLayout} />}
            </TabPages.Screen>
          ))}
        </TabPages.Navigator>
      </AboveTabBarContext>
    </PageTypeContext>
  )
}
