import { platform } from '@platform/index'
import { appSingletons } from './appSingletons'
import { createAnalytics } from './createAnalytics'

const url: unknown = import.meta.env.VITE_ANALYTICS_URL

// Only a build that names its collector tracks anything.
if (typeof url === 'string' && url) {
  appSingletons.$analytics = createAnalytics({ url, requests: platform.requests })
}
