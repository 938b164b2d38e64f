/*
 * Makes the handler of the back button: it pops when the market's tab lies directly below this
 * page in the stack, and otherwise navigates to that tab.
 */
import { NavigationContext } from '@react-navigation/native'
import { use, useCallback } from 'react'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { ERootRoutes, ETabMarketRoutes, ETabRoutes } from '@shared/routes'

/** Back to the market, also for who came from elsewhere. */
export function useMarketDetailBackNavigation() {
  const page = use(NavigationContext)
  const navigation = useAppNavigation()
  const handleBackPress = useCallback(() => {
    const state = page?.getState()
    // For the first page of a stack index is 0, so routes[-1] is undefined and the market is
    // navigated to.
    const isFromMarket = state?.routes[state.index - 1]?.name === ETabMarketRoutes.TabMarket
    if (isFromMarket) navigation.pop()
    else {
      navigation.navigate(
        ERootRoutes.Main,
        { screen: ETabRoutes.Market, params: { screen: ETabMarketRoutes.TabMarket } },
        { pop: true },
      )
    }
  }, [page, navigation])
  return { handleBackPress }
}
