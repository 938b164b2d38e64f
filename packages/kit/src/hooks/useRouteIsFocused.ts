import { NavigationContext } from '@react-navigation/native'
import { use, useCallback, useState, useSyncExternalStore } from 'react'
import { useAppIsLockedAtom } from '@background/states/atoms'
import { rootNavigationRef } from '@components/index'

const countRootRoutes = () => rootNavigationRef.current?.getRootState()?.routes.length || 1

/** What stands outside of pages is always in front. */
function usePageIsInFront(): boolean {
  const page = use(NavigationContext)
  const [rootRoutesAtMount] = useState(countRootRoutes)
  const subscribe = useCallback(
    (onChange: () => void) => {
      const ends = [page?.addListener('focus', onChange), page?.addListener('blur', onChange)]
      return () => ends.forEach((end) => end?.())
    },
    [page],
  )
  const isFocused = useSyncExternalStore(subscribe, () => page?.isFocused() ?? true)
  return page === undefined || (isFocused && rootRoutesAtMount >= countRootRoutes())
}

/** Whether the user really sees the page: nothing was opened over it, and the app isn't locked. */
export function useRouteIsFocused({
  disableLockScreenCheck = false,
}: {
  disableLockScreenCheck?: boolean
  testID?: string
} = {}): boolean {
  const [isLocked] = useAppIsLockedAtom()
  const isInFront = usePageIsInFront()
  return isInFront && (disableLockScreenCheck || !isLocked)
}
