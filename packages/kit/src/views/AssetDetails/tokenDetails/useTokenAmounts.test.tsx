/*
 * Follows a tab from loadTokenTabs into useTokenAmounts, with the background calls faked and a sum
 * of 3 in the token list. The tab stands for one of two address types, so that sum must stay out
 * of sight. The amounts are undefined while the fetch fails or tells no balance, and become 1 once
 * it does.
 */
import { act, renderHook } from '@testing-library/react'
import { createStore } from 'jotai'
import type { ReactNode } from 'react'
import { createIntl } from 'react-intl'
import { expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { ProviderJotaiContextTokenList, tokenListMapAtom } from '@kit/states/jotai/contexts/tokenList'
import { loadTokenTabs } from './loadTokenTabs'
import type { TokenTab } from './TokenTab'
import { useTokenAmounts } from './useTokenAmounts'

it('shows what one address type holds, never the sum of all', async () => {
  const networkId = 'btc--0'
  const typeOf = (id: string) => ({ account: { id }, deriveType: id, deriveInfo: { label: id } })
  // Read afresh at each call, so assigning it changes the next answer. While it is undefined the
  // fetch rejects.
  let details: object[] | undefined
  const answers: Record<string, () => unknown> = {
    'serviceNetwork.getVaultSettings': () => ({ mergeDeriveAssetsEnabled: true }),
    'serviceAccount.getNetworkAccountsInSameIndexedAccountIdWithDeriveTypes': () => ({
      networkAccounts: [typeOf('taproot'), typeOf('segwit')],
    }),
    'serviceToken.fetchTokensDetails': () => details ?? Promise.reject(new Error('offline')),
  }
  // Calls on the proxy arrive here under names like 'service.method'; a name that isn't in the
  // table resolves to undefined.
  vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(async (name) => answers[name]?.())
  const coin = { name: 'Bitcoin', symbol: 'BTC', decimals: 8, logoURI: '', isNative: true, riskLevel: 0 }
  const tokenInfo = { ...coin, $key: 'sum', address: '', networkId }
  const owner = { accountId: 'taproot', indexedAccountId: 'hd-1--0', walletId: 'hd-1' }
  const params = { ...owner, networkId, tokenInfo }
  const [tab] = await loadTokenTabs({ params, intl: createIntl({ locale: 'en' }) })

  const store = createStore()
  const sum = { balance: '3', balanceParsed: '3', fiatValue: '3', price: 1, price24h: 0 }
  // Stored under the tab's own $key, so the hook would find the 3 if it didn't heed isPart.
  store.set(tokenListMapAtom(), { sum })
  const wrapper = ({ children }: { children: ReactNode }) => (
    <ProviderJotaiContextTokenList store={store}>{children}</ProviderJotaiContextTokenList>
  )
  const { result } = renderHook(() => useTokenAmounts(tab as TokenTab), { wrapper })
  await vi.waitFor(() => expect(result.current.isOld).toBe(true))
  expect(result.current.amounts).toBeUndefined()
  // The token is found but without balanceParsed, which has to count as no news rather than as a
  // balance of zero.
  details = [{ info: coin, price: '1' }]
  await act(() => result.current.reload())
  expect(result.current).toMatchObject({ amounts: undefined, isOld: true })
  details = [{ info: coin, balanceParsed: '1', fiatValue: '1', price: '1' }]
  await act(() => result.current.reload())
  expect(result.current.amounts?.balanceParsed).toBe('1')
})
