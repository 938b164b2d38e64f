import type { Reachability } from '../ports/reachability'
import type { Requests } from '../ports/requests'

export const createBrowserReachability = ({
  requests,
}: {
  requests: Pick<Requests, 'send'>
}): Reachability => ({
  isOnline: () => navigator.onLine,
  onChange: (listener) => {
    const tell = () => listener(navigator.onLine)
    window.addEventListener('online', tell)
    window.addEventListener('offline', tell)
    return () => {
      window.removeEventListener('online', tell)
      window.removeEventListener('offline', tell)
    }
  },
  probe: async ({ url, timeoutMs }) => {
    try {
      await requests.send({ url, timeoutMs, headers: { 'cache-control': 'no-cache' } })
      return true
    } catch {
      return false
    }
  },
})
