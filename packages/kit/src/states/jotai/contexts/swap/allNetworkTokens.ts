/*
 * Loads an account's tokens from all supported networks at once and stores them as one list under
 * the account's key. On a first load each network's answer is added as it comes; at the end the
 * complete list takes the place of these parts. A lock for each account keeps loads from
 * overlapping, and the object in `swapValuesAtom`, compared by identity, tells whether an answer
 * still fits the currency.
 */
import type { Getter, Setter } from 'jotai'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { SwapToken } from '@shared/types/swapToken'
import {
  swapAllNetworkActionLockAtom,
  swapAllNetworkTokenListMapAtom,
  swapNetworks,
  swapTypeSwitchAtom,
  swapValuesAtom,
} from './atoms'
import { supportsType } from './supportsType'

/** What the account holds on one network. On the first load, it is shown as soon as it is there. */
async function updateAllNetworkTokenList(
  get: Getter,
  set: Setter,
  {
    isFirstLoad,
    accountKey,
    ...account
  }: {
    networkId: string
    accountId: string
    accountAddress: string
    isFirstLoad: boolean
    accountKey: string
  },
): Promise<SwapToken[] | undefined> {
  const values = get(swapValuesAtom())
  // A failure becomes `undefined`, which differs from an empty list, and doesn't make the
  // `Promise.all` of the caller reject.
  const tokens = await backgroundApiProxy.serviceSwap
    .fetchSwapTokens({
      ...account,
      accountNetworkId: account.networkId,
      onlyAccountTokens: true,
      isAllNetworkFetchAccountTokens: true,
    })
    .catch(() => undefined)
  if (isFirstLoad && tokens && get(swapValuesAtom()) === values) {
    // Networks answer in any order, so each adds to the map as it is now and not to a copy read
    // before the request.
    set(swapAllNetworkTokenListMapAtom(), (map) => ({
      ...map,
      [accountKey]: [...(map[accountKey] ?? []), ...tokens],
    }))
  }
  return tokens
}

/** What the account holds on all networks that swaps support. */
export async function swapLoadAllNetworkTokenList(
  get: Getter,
  set: Setter,
  indexedAccountId?: string,
  otherWalletTypeAccountId?: string,
): Promise<void> {
  // The lock needs a key before the first request, and `accountIdKey` is known only after it.
  const lockKey = indexedAccountId ?? otherWalletTypeAccountId ?? ''
  if (get(swapAllNetworkActionLockAtom())[lockKey]) return
  const setLock = (isLocked: boolean) =>
    set(swapAllNetworkActionLockAtom(), (locks) => ({ ...locks, [lockKey]: isLocked }))
  const values = get(swapValuesAtom())
  // Nothing is awaited between the check of the lock and this line, so two calls can't both get
  // past it.
  setLock(true)
  try {
    const type = get(swapTypeSwitchAtom())
    const { accountIdKey, swapSupportAccounts } =
      await backgroundApiProxy.serviceSwap.getSupportSwapAllAccounts({
        indexedAccountId,
        otherWalletTypeAccountId,
        swapSupportNetworks: get(swapNetworks()).filter((network) => supportsType(network, type)),
      })
    // Only a missing entry makes this a first load; an empty list has been loaded already.
    const known = get(swapAllNetworkTokenListMapAtom())[accountIdKey]
    const accounts = swapSupportAccounts.filter(
      ({ apiAddress, networkId }) => apiAddress && !networkHelpers.isAllNetwork({ networkId }),
    )
    const lists = await Promise.all(
      accounts.map(({ networkId, accountId, apiAddress }) =>
        updateAllNetworkTokenList(get, set, {
          networkId,
          accountId,
          accountAddress: apiAddress,
          isFirstLoad: known === undefined,
          accountKey: accountIdKey,
        }),
      ),
    )
    // The currency has changed meanwhile. The lock is still released, by `finally`.
    if (get(swapValuesAtom()) !== values) return
    // When every network fails, nothing is stored, so what was known stays.
    const isAnswered = lists.length === 0 || lists.some((list) => list !== undefined)
    if (isAnswered) {
      const keep = (id: string) => known?.filter(({ networkId }) => networkId === id) ?? []
      // A network that failed keeps its known tokens, while one that answered with an empty list
      // loses them. If A answers [x] and B, known with [y], fails, the result is [x, y].
      const tokens = lists.flatMap((list, index) => list ?? keep(accounts[index].networkId))
      set(swapAllNetworkTokenListMapAtom(), (map) => ({ ...map, [accountIdKey]: tokens }))
    }
  } finally {
    setLock(false)
  }
}
