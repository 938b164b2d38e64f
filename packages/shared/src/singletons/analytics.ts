import { platform } from '@platform/index'
import { appSingletons } from './appSingletons'
import { createAnalytics } from './createAnalytics'

const url: unknown = import.meta.env.VITE_ANALYTICS_URL

/** Only a build that names its collector tracks anything. */
export const analytics =
  typeof url === 'string' && url ? createAnalytics({ url, requests: platform.requests }) : undefined
appSingletons.$analytics = analytics
