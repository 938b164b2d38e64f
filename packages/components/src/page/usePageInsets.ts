import { use } from 'react'
import { useSafeKeyboardAnimationStyle } from '../keyboard/useSafeKeyboardAnimationStyle'
import { AboveTabBarContext, useIsTabBarShown } from '../navigation/tabs/tabBarState'
import type { BoxSettings } from '../style/settings'

/** Keeps a page above the soft keyboard and the phone's own bar, unless the tab bar stands between. */
export function usePageInsets(): Pick<BoxSettings, 'paddingBottom'> | undefined {
  const safe = useSafeKeyboardAnimationStyle()
  const isTabBarShown = useIsTabBarShown()
  return use(AboveTabBarContext) && isTabBarShown ? undefined : safe
}
