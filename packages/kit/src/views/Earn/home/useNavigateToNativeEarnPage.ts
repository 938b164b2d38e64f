import { CommonActions, useIsFocused, useNavigation } from '@react-navigation/native'
import { useLayoutEffect } from 'react'
import { useMedia } from '@components/index'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { ETranslations } from '@shared/locale/ETranslations'
import { ETabDiscoveryRoutes, ETabRoutes, type ETabEarnRoutes, type TabEarnParamList } from '@shared/routes'

/**
 * On phones the browser's tab shows what is earned. When this tab comes to the front there, it hands over and leaves no
 * trace, or Back would lead here and at once away again. Tells whether there is nothing to show here.
 */
export function useNavigateToNativeEarnPage(): boolean {
  const { md } = useMedia()
  const { params } = useAppRoute<TabEarnParamList, ETabEarnRoutes.EarnHome>()
  const earnTab = params?.tab
  const navigation = useNavigation()
  const isInFront = useIsFocused()

  useLayoutEffect(() => {
    const tabs = navigation.getParent()
    const state = tabs?.getState()
    if (!md || !isInFront || !tabs || !state) return
    const index = state.routes.findIndex(({ name }) => name === ETabRoutes.Discovery)
    const { key } = state.routes[index]
    const target = {
      screen: ETabDiscoveryRoutes.TabDiscovery,
      params: { defaultTab: ETranslations.global_earn, earnTab },
      pop: true,
    }
    const gone = [key, state.routes[state.index].key]
    const history = (state.history ?? []).filter((entry) => !gone.includes(readKey(entry)))
    tabs.dispatch(
      CommonActions.reset({
        ...state,
        index,
        routes: state.routes.map((route) => (route.key === key ? { ...route, params: target } : route)),
        history: [...history, { type: 'route', key }],
      }),
    )
  }, [md, isInFront, navigation, earnTab])
  return md
}

const readKey = (entry: unknown): string =>
  typeof entry === 'object' && entry !== null && 'key' in entry ? String(entry.key) : ''
