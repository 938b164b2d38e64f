import type { NostrEvent } from '@bridge/nostrMessages'
import type { WeblnEvent } from '@bridge/weblnMessages'
import { runAndLogFailure } from '../api/runAndLogFailure'
import type { NotificationTarget, ProviderApiBase } from './ProviderApiBase'

/**
 * Tells a site that it has lost its account or got another one, but not which. Many sites load their page anew then, so
 * that what was so when the page opened must not count.
 */
export function createAccountNotice({
  backgroundApi: { serviceDApp },
  providerName: scope,
}: Pick<ProviderApiBase, 'backgroundApi' | 'providerName'>): (target: NotificationTarget) => void {
  const accounts = new Map<string, string>()
  return ({ send, targetOrigin: origin }) =>
    void runAndLogFailure('A site could not be told of another account', async () => {
      const [connected] = (await serviceDApp.getConnectedAccountsInfo({ origin, scope })) ?? []
      const before = accounts.get(origin)
      if (connected) accounts.set(origin, connected.accountId)
      else accounts.delete(origin)
      if (before === undefined || before === connected?.accountId) return
      const event: NostrEvent & WeblnEvent = { method: 'wallet_events_accountChanged', params: {} }
      send(event, origin)
    })
}
