import { useSafeAreaInsets } from '../../hooks/useSafeAreaInsets'
import { useIsTabBarShown } from './tabBarState'

/** Of its entries and the line above them. */
const tabBarContentHeight = 59

/** The room that the bottom tab bar takes, with the phone's own bar beneath it; 0 while it is hidden. */
export function useTabBarHeight(): number {
  const { bottom } = useSafeAreaInsets()
  return useIsTabBarShown() ? tabBarContentHeight + bottom : 0
}
