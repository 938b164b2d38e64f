import { useMedia } from '@components/index'
import { platformEnv } from '@shared/platformEnv/platformEnv'

/** Whether there is room for the sections beside their pages. */
export function useIsTabNavigator(): boolean {
  const { gtMd } = useMedia()
  return platformEnv.isNativeIOSPad || gtMd
}
