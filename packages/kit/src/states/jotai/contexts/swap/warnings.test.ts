/*
 * Checks the swap warnings at two depths. The losses of a quote come from a plain call of
 * listLosses, while the alerts on addresses go through checkSwapWarning with a fresh jotai store
 * and a spied callBackground. Those tests fill the atoms first, then run the check and read
 * swapAlertsAtom, which is overwritten as a whole on each of their runs.
 */
import { createStore } from 'jotai'
import { expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { createSwapToken } from '@background/testing/createSwapHistoryItem'
import { createAccount } from '@chains/testing/testVault'
import { defaultActiveAccountInfo } from '../accountSelector/atoms'
import * as atoms from './atoms'
import { checkSwapWarning, listLosses } from './warnings'

/** The first account of a wallet, in one of its address types. */
const createAccountInfo = (id: string) => {
  const addressDetail = {
    networkId: 'btc--0',
    address: '',
    displayAddress: '',
    normalizedAddress: '',
    baseAddress: '',
    isValid: true,
    allowEmptyAddress: false,
  }
  const account = { ...createAccount({ id }), addressDetail }
  // The id given goes to the account alone, so 'taproot' and 'segwit' come out as two address
  // types of the one indexed account hd-1--0.
  const indexedAccount = { id: 'hd-1--0', idHash: '', walletId: 'hd-1', name: '', index: 0, order: 0 }
  return { ...defaultActiveAccountInfo(), account, indexedAccount }
}

it.each([
  ['a fair offer', '995', '990', []],
  ['a bad price', '900', '895', ['You lose 10.00% of the value']],
  ['a fee beside the amount', '995', '990', ['You lose 6.50% of the value'], '60'],
  [
    'a slippage left over from another swap',
    '1000',
    '510',
    ['You may get up to 49% less than the offer says.'],
  ],
  [
    'both at once',
    '940',
    '470',
    ['You lose 6.00% of the value', 'You may get up to 50% less than the offer says.'],
  ],
])('warns of what %s may cost', (_, toAmount, minToAmount, titles, amount = '0') => {
  // At a price of 1 on both sides amounts equal values, and 10 lost of the 1000 paid are one
  // percent: 995 with a fee of 60 loses 5 + 60 = 65, thus 6.50.
  const token = createSwapToken({ networkId: 'evm--1', price: '1' })
  const info = { provider: 'one', providerName: 'One' }
  const fee = { otherFeeInfos: [{ token, amount }] }
  const amounts = { fromAmount: '1000', toAmount, minToAmount, fee }
  const quote = { info, fromTokenInfo: token, toTokenInfo: token, ...amounts }
  expect(listLosses(quote).map(({ title }) => title)).toEqual(titles)
})

it('tells where the rest is when another address type holds it', async () => {
  // The mock reads this record at each call, so changing held.segwit later changes what the next
  // run finds.
  const held: Record<string, string> = { taproot: '0', segwit: '0.5' }
  vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(async (name, asked) => {
    if (name.endsWith('WithDeriveTypes')) {
      return { networkAccounts: Object.keys(held).map((id) => ({ account: { id } })) }
    }
    if (!name.endsWith('getAccountLocalTokens')) return undefined
    const balanceParsed = held[Object(asked).accountId]
    return { tokenList: [{ $key: 'btc', isNative: true }], tokenListMap: { btc: { balanceParsed } } }
  })
  const { get, set } = createStore()
  set(atoms.swapSelectFromTokenAtom(), createSwapToken({ networkId: 'btc--0', isNative: true }))
  set(atoms.swapFromTokenAmountAtom(), { value: '0.2', isInput: true })
  const warn = async (id: string) => {
    set(atoms.swapSelectedFromTokenBalanceAtom(), held[id])
    // No networkId is passed, so checkSide ends at its first test and the hint on address types
    // can be seen alone.
    await checkSwapWarning(get, set, { accountInfo: createAccountInfo(id) }, {})
    return get(atoms.swapAlertsAtom()).map(({ message }) => message)
  }
  expect(await warn('taproot')).toEqual([expect.stringContaining('another address type')])
  // The 0.5 held here covers 0.2, so the other types aren't even asked. In the last case both hold
  // 0 and there is nowhere to point to.
  expect(await warn('segwit')).toEqual([])
  held.segwit = '0'
  expect(await warn('taproot')).toEqual([])
})

it('misses an address only where it was looked for', async () => {
  vi.spyOn(backgroundApiProxy, 'callBackground').mockResolvedValue(undefined)
  const { get, set } = createStore()
  const networkId = 'evm--1'
  set(atoms.swapSelectFromTokenAtom(), createSwapToken({ networkId }))
  const accountInfo = { ...createAccountInfo('segwit'), ready: true }
  // On a slow phone the token is there before the account on its network.
  for (const [lookedUp, count] of [
    [undefined, 0],
    ['btc--0', 0],
    [networkId, 1],
  ] as const) {
    // The missing address is reported in the third pass alone, where the looked-up network equals
    // the token's evm--1. The mocked answer of undefined counts as a supported network.
    await checkSwapWarning(get, set, { accountInfo, networkId: lookedUp }, {})
    expect(get(atoms.swapAlertsAtom())).toHaveLength(count)
  }
})
