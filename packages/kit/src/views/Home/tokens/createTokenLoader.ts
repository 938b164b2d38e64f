/*
 * Fills the token lists and the worth of an account in two passes: first what was stored, then
 * what each network answers, written as it arrives. `prepare` comes before `load` and empties
 * everything for a new account or currency; `load` may be repeated, and `end` drops what is shown.
 * They share the counter `newestLoad`: raising it makes running loads stale, and these check it
 * after waiting, before they write. The worth is kept here and handed out whole at each change.
 */
import { listTokenAccounts, type TokenAccount } from '@kit/hooks/homeAccount/listTokenAccounts'
import type { HomeAccount } from '@kit/hooks/homeAccount/useHomeAccount'
import { unknownWorth, type AccountWorth } from '@kit/states/jotai/contexts/accountOverview'
import type { useTokenListActions } from '@kit/states/jotai/contexts/tokenList'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { fetchTokens } from './fetchTokens'
import { readKnownTokens } from './readKnownTokens'
import { fetchAggregateTokens, readTokenRecords, type TokenRecords } from './readTokenRecords'

type TokenLists = Pick<
  ReturnType<typeof useTokenListActions>['current'],
  | 'clearNetworkTokens'
  | 'replaceNetworkTokens'
  | 'refreshNetworkTokens'
  | 'updateTokenListState'
  | 'updateSilentNetworks'
>

type Subject = { account: HomeAccount; currency: string }

type Load = {
  accounts: TokenAccount[]
  records: TokenRecords
  isAllNetworks: boolean
  ownerId: string
  /** No other load was begun since. */
  isCurrent: () => boolean
}

/** So long a network may take before what is shown of it counts as old. */
const patienceMs = getTimeDurationMs({ seconds: 5 })

/**
 * The order counts: the same accounts listed differently make another name, and so another set.
 */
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
  let subject: Subject | undefined
  let newestLoad = 0
  // The set whose known tokens were shown last. No accounts give the same empty name, so
  // `showKnown` has nothing to do for them.
  let shownAccounts = ''
  let worth = unknownWorth

  const updateWorth = (changes: Partial<AccountWorth>) => {
    worth = { ...worth, ...changes }
    showWorth(worth)
  }

  /** Nothing stays, or comes late. */
  function empty(): void {
    // Loads still running find themselves stale from here on, so their answers can't refill the
    // lists.
    newestLoad += 1
    shownAccounts = ''
    lists.clearNetworkTokens()
    lists.updateSilentNetworks([])
    updateWorth(unknownWorth)
  }

  /** For another account or currency. A page that comes back keeps its lists. */
  function prepare(next: Subject): void {
    // Accounts are compared by reference: an equal account in a new object empties the lists.
    if (next.account === subject?.account && next.currency === subject.currency) return
    subject = next
    empty()
    lists.updateTokenListState({ initialized: false, isRefreshing: true })
  }

  /** When the page shows no account. The next one's loader may have begun already. */
  function end(): void {
    subject = undefined
    empty()
    // Needed here, since a load made stale by `empty` no longer resets this itself.
    lists.updateTokenListState({ isRefreshing: false })
  }

  /** What was known of these accounts last, once for each set of them. */
  async function showKnown({ accounts, records, isAllNetworks, ownerId, isCurrent }: Load): Promise<void> {
    const names = nameAccounts(accounts)
    // On a reload of the same accounts, stored amounts would otherwise replace fresher ones.
    if (names === shownAccounts) return
    const aggregateTokens = (isAllNetworks && records.aggregateTokens) || {}
    const answers = await Promise.all(
      accounts.map((account) => readKnownTokens({ account, aggregateTokens })),
    )
    // Checked before the set is marked as shown, or a stale load could keep the next one from
    // showing its own.
    if (!isCurrent()) return
    shownAccounts = names
    lists.replaceNetworkTokens(answers.map(({ tokens }) => tokens))
    // Also where the account had no addresses before: what these hold isn't known yet.
    const initialized = answers.some(({ tokens }) => tokens.tokens.length > 0)
    lists.updateTokenListState({ initialized })
    // An account without known tokens gets no key, so its worth counts as unknown and not as 0.
    const known = answers
      .filter(({ tokens }) => tokens.tokens.length > 0)
      .map((answer) => ({ ...answer, key: accountHelpers.buildAccountValueKey(answer.tokens) }))
    // `worth` is replaced as a whole here, which drops the keys of accounts that are no longer in
    // the set; `showFresh` adds to it key by key.
    updateWorth({
      accountId: ownerId,
      worth: Object.fromEntries(known.map(({ key, value }) => [key, value])),
      partKeys: known.flatMap(({ key, isPart }) => (isPart ? [key] : [])),
      initialized,
    })
  }

  /** Rejects when no network answers. */
  async function showFresh({ accounts, records, isAllNetworks, isCurrent }: Load): Promise<void> {
    const aggregateTokens = isAllNetworks ? (records.aggregateTokens ?? (await fetchAggregateTokens())) : {}
    let awaited = accounts.length
    // Holds accounts, not networks: a network stays silent while one of its accounts is
    // unanswered, and is named once even if several are.
    const silent = new Set(accounts)
    const tellSilent = () => {
      if (isCurrent()) lists.updateSilentNetworks([...new Set([...silent].map(({ networkId }) => networkId))])
    }
    const patience = setInterval(tellSilent, patienceMs)
    const results = await Promise.allSettled(
      accounts.map(async (account) => {
        // Failures count down too, or 0 would be out of reach after one. With three accounts,
        // `awaited` goes 2, 1, 0, and `isLast` is true at 0.
        const { tokens, value, isPart } = await fetchTokens({ account, records, aggregateTokens }).finally(
          () => (awaited -= 1),
        )
        silent.delete(account)
        if (isCurrent()) await lists.refreshNetworkTokens({ ...tokens, isLast: awaited === 0 })
        // Asked again, as another load may have begun while the lists were being refreshed.
        if (!isCurrent()) return
        const key = accountHelpers.buildAccountValueKey(account)
        // The key is taken out first, so it can't stand there twice and vanishes once all has a
        // price.
        const others = worth.partKeys?.filter((partKey) => partKey !== key) ?? []
        updateWorth({
          worth: { ...worth.worth, [key]: value },
          partKeys: isPart ? [...others, key] : others,
        })
      }),
    )
    clearInterval(patience)
    // Accounts that failed are still in the set, as a rejection skips the `delete`; those that
    // answered are no longer named.
    tellSilent()
    if (!isCurrent()) return
    const failures = results.filter((result) => result.status === 'rejected')
    // One failure among three is no error, just a silent network and no `updateAll`. With no
    // accounts both lengths are 0 and nothing is thrown.
    if (failures.length > 0 && failures.length === results.length) throw failures[0].reason
    updateWorth({ initialized: true, updateAll: isAllNetworks && failures.length === 0 })
  }

  async function load(account: HomeAccount): Promise<void> {
    const thisLoad = ++newestLoad
    const isCurrent = () => thisLoad === newestLoad
    const { accountId } = account
    lists.updateTokenListState({ isRefreshing: true })
    try {
      const [accounts, records] = await Promise.all([listTokenAccounts(account), readTokenRecords()])
      const isAllNetworks = networkHelpers.isAllNetwork(account)
      // One owner for the whole worth, however many accounts are listed under it.
      const ownerId = account.indexedAccountId ?? accountId
      const details: Load = { accounts, records, isAllNetworks, ownerId, isCurrent }
      await showKnown(details)
      if (isCurrent()) await showFresh(details)
    } finally {
      // Runs after a failure too, so the list doesn't wait forever; a stale load leaves the state
      // to the newer one.
      if (isCurrent()) lists.updateTokenListState({ isRefreshing: false, initialized: true })
    }
  }

  return { prepare, load, end }
}
