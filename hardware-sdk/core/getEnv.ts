import { platformEnv } from '@shared/platformEnv/platformEnv'

/** How the SDK's user reaches devices: a phone by Bluetooth alone. */
type Env = 'phone' | 'webextension' | 'electron' | 'web'

/** By what the build is, since the page's navigator is no phone's. */
export function getEnv(): Env {
  if (platformEnv.isNative) return 'phone'
  if (platformEnv.isExtension) return 'webextension'
  return platformEnv.isDesktop ? 'electron' : 'web'
}
