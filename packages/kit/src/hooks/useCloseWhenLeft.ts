import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { ERootRoutes } from '@shared/routes'
import { useWhenLeft } from './useWhenLeft'

/** For pages that show a secret which can be had again. */
export function useCloseWhenLeft(): void {
  const navigation = useAppNavigation()
  useWhenLeft(() => navigation.navigate(ERootRoutes.Main, undefined, { pop: true }))
}
