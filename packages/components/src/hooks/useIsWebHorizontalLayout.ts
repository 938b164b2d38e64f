import { platformEnv } from '@shared/platformEnv/platformEnv'
import { useMedia } from '../style/useMedia'

/** The web app's wide layout; the phone app has none. */
export function useIsWebHorizontalLayout(): boolean {
  const { gtMd } = useMedia()
  return platformEnv.isWeb && gtMd
}
