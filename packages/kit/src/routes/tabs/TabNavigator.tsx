import { useLayoutEffect } from 'react'
import { TabStackNavigator } from '@components/index'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { useTabRouterConfig } from './useTabRouterConfig'

export function TabNavigator() {
  const config = useTabRouterConfig()
  // There is nothing to choose between as long as there is one tab.
  const isAlone = config.length === 1
  useLayoutEffect(() => {
    appEventBus.emit(EAppEventBusNames.HideTabBar, isAlone)
  }, [isAlone])
  return <TabStackNavigator config={config} />
}
