import { unknownWorth, type AccountWorth } from '@kit/states/jotai/contexts/accountOverview'
import type { useTokenListActions } from '@kit/states/jotai/contexts/tokenList'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { EHomeTab } from '@shared/types/homeTab'
import type { HomeAccount } from '../useHomeAccount'
import { fetchTokens } from './fetchTokens'
import { listTokenAccounts, type TokenAccount } from './listTokenAccounts'
import { readKnownTokens } from './readKnownTokens'
import { fetchAggregateTokens, readTokenRecords } from './readTokenRecords'

type TokenLists = Pick<
  ReturnType<typeof useTokenListActions>['current'],
  'clearNetworkTokens' | 'replaceNetworkTokens' | 'refreshNetworkTokens' | 'updateTokenListState'
>

const nameAccounts = (accounts: TokenAccount[]) =>
  accounts.map(({ accountId, networkId }) => `${accountId}_${networkId}`).join()

/** Fills the lists of a store: at once with what was known last, then with what the networks say. */
export function createTokenLoader({
  lists,
  showWorth,
}: {
  lists: TokenLists
  showWorth: (worth: AccountWorth) => void
}) {
  let newestLoad = 0
  let shownAccounts = ''
  let worth = unknownWorth

  const updateWorth = (changes: Partial<AccountWorth>) => {
    worth = { ...worth, ...changes }
    showWorth(worth)
  }

  /** For another account: nothing of the former one stays, or comes late. */
  function reset(): void {
    newestLoad += 1
    shownAccounts = ''
    lists.clearNetworkTokens()
    lists.updateTokenListState({ initialized: false, isRefreshing: true })
    updateWorth(unknownWorth)
  }

  /** Rejects when no network answers. */
  async function load(account: HomeAccount): Promise<void> {
    const thisLoad = ++newestLoad
    const isCurrent = () => thisLoad === newestLoad
    const { networkId, accountId, indexedAccountId = accountId } = account
    const isAllNetworks = networkHelpers.isAllNetwork(account)
    lists.updateTokenListState({ isRefreshing: true })
    appEventBus.emit(EAppEventBusNames.TabListStateUpdate, {
      isRefreshing: true,
      type: EHomeTab.TOKENS,
      accountId,
      networkId,
    })

    const [accounts, records] = await Promise.all([listTokenAccounts(account), readTokenRecords()])
    const known = nameAccounts(accounts)
    if (known !== shownAccounts) {
      const aggregateTokens = (isAllNetworks && records.aggregateTokens) || {}
      const answers = await Promise.all(
        accounts.map((one) => readKnownTokens({ account: one, records, aggregateTokens })),
      )
      if (!isCurrent()) return
      shownAccounts = known
      lists.replaceNetworkTokens(answers.map(({ tokens }) => tokens))
      const initialized = answers.some(({ tokens }) => tokens.tokens.length > 0)
      if (initialized) lists.updateTokenListState({ initialized })
      const entries = answers.map(({ tokens, value }) => [accountHelpers.buildAccountValueKey(tokens), value])
      updateWorth({ accountId: indexedAccountId, worth: Object.fromEntries(entries), initialized })
    }

    const aggregateTokens = isAllNetworks ? (records.aggregateTokens ?? (await fetchAggregateTokens())) : {}
    const results = await Promise.allSettled(
      accounts.map(async (one) => {
        const { tokens, value } = await fetchTokens({ account: one, records, aggregateTokens })
        if (!isCurrent()) return
        await lists.refreshNetworkTokens(tokens)
        if (!isCurrent()) return
        updateWorth({ worth: { ...worth.worth, [accountHelpers.buildAccountValueKey(one)]: value } })
      }),
    )
    if (!isCurrent()) return
    const failures = results.filter((result) => result.status === 'rejected')
    lists.updateTokenListState({ isRefreshing: false, initialized: true })
    updateWorth({ initialized: true, updateAll: isAllNetworks && failures.length === 0 })
    if (failures.length > 0 && failures.length === results.length) throw failures[0].reason
  }

  return { reset, load }
}
