import type { Platform } from '@platform/index'

/** Sends usage events to a collector. A lost event is no reason to disturb anybody. */
export function createAnalytics({
  url,
  requests,
}: {
  url: string
  requests: Pick<Platform['requests'], 'send'>
}) {
  return {
    trackEvent: (name: string, properties: Record<string, unknown>): void => {
      const body = JSON.stringify({ name, properties, time: Date.now() })
      const headers = { 'content-type': 'application/json' }
      requests.send({ url, method: 'POST', headers, body, timeoutMs: 10_000 }).catch(() => undefined)
    },
  }
}
