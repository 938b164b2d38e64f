/*
 * Draws token rows over a jotai store and checks their text and pictures. Most tests fill the
 * store's atoms, before or after the row is drawn, and read the result from the container. Values
 * are matched to rows by key, so the keys in the atoms have to be those of the tokens.
 */
import { act, render } from '@testing-library/react'
import { createStore } from 'jotai'
import { IntlProvider } from 'react-intl'
import { expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { settingsValuePersistAtom } from '@background/states/atoms'
import {
  aggregateTokensListMapAtom,
  aggregateTokensMapAtom,
  allTokenListMapAtom,
  ProviderJotaiContextTokenList,
  tokenListMapAtom,
} from '@kit/states/jotai/contexts/tokenList'
import { AGGREGATE_TOKEN_MOCK_NETWORK_ID } from '@shared/constants/aggregateToken'
import type { AccountToken, AccountTokenValue } from '@shared/types/serverToken'
import { TokenListViewContext } from './TokenListViewContext'
import { TokenRowView, type TokenRowViewProps } from './TokenRowView'

// The server's list of networks is answered with an empty one, so no test waits for a request.
vi.spyOn(backgroundApiProxy.backgroundApi.serviceCustomRpc, 'fetchNetworkFromServer').mockResolvedValue([])

/**
 * Ether as the native coin of evm--1, unless fields say otherwise.
 */
const createToken = (fields: Partial<AccountToken>): AccountToken => ({
  $key: 'eth',
  address: '',
  networkId: 'evm--1',
  name: 'Ether',
  symbol: 'ETH',
  decimals: 18,
  logoURI: '',
  isNative: true,
  riskLevel: 0,
  ...fields,
})
/**
 * Price, change and balance are fixed; tests vary the worth, which needn't equal 1.5 times 2000.
 */
const createValue = (fiatValue: string): AccountTokenValue => ({
  price: 2000,
  price24h: -1.5,
  balance: '0',
  balanceParsed: '1.5',
  fiatValue,
})

/**
 * The last argument is the list of all networks the asset can be on, put under the row's own key.
 */
function show(store: ReturnType<typeof createStore>, row: TokenRowViewProps, all: AccountToken[] = []) {
  const { container } = render(
    <IntlProvider locale="en">
      <ProviderJotaiContextTokenList store={store}>
        <TokenListViewContext value={{ allAggregateTokenMap: { [row.token.$key]: { tokens: all } } }}>
          <TokenRowView {...row} />
        </TokenListViewContext>
      </ProviderJotaiContextTokenList>
    </IntlProvider>,
  )
  // Stays attached to the row, so later changes to the store can be read from it.
  return container
}

it('shows what a token is worth as soon as that is known, unless values are hidden', async () => {
  const store = createStore()
  const row = show(store, { token: createToken({}) })
  // Nothing is known yet: price and change read 0, and the two dashes are balance and worth.
  expect(row.textContent).toBe('ETH$0.000.00%--')
  // Values are also found in the map of aggregate tokens. A worth that is no number reads $0.00,
  // and the price line stays because the price is above 0.
  act(() => store.set(aggregateTokensMapAtom(), { eth: createValue('no number') }))
  expect(row.textContent).toBe('ETH$2,000.00-1.50%1.5$0.00')
  // With the key in both maps, the one of the token list wins.
  act(() => store.set(tokenListMapAtom(), { eth: createValue('3000') }))
  expect(row.textContent).toBe('ETH$2,000.00-1.50%1.5$3,000.00')

  // Price and worth are both 0, so the name takes the place of the price line and the worth is
  // left out.
  act(() => store.set(tokenListMapAtom(), { eth: { ...createValue('0'), price: 0 } }))
  expect(row.textContent).toBe('ETHEther1.5')
  // With a part that has no price, only the worth goes; price and change stay.
  act(() => store.set(tokenListMapAtom(), { eth: { ...createValue('3000'), hasUnpricedPart: true } }))
  expect(row.textContent).toBe('ETH$2,000.00-1.50%1.5')
  act(() => store.set(tokenListMapAtom(), { eth: createValue('3000') }))

  // The stars cover balance and worth, while the price stays in sight.
  await act(() => settingsValuePersistAtom.set({ hideValue: true }))
  expect(row.textContent).toBe('ETH$2,000.00-1.50%********')
  // This setting lives outside the test's store, so it has to be put back for the tests that
  // follow.
  await act(() => settingsValuePersistAtom.set({ hideValue: false }))
})

it('marks a token of several networks with the one that holds all of it', () => {
  // Each member's key is its network id, which lets it have an amount of its own.
  const members = ['evm--1', 'evm--137'].map((networkId) => createToken({ $key: networkId, networkId }))
  const token = createToken({ isAggregateToken: true, networkId: AGGREGATE_TOKEN_MOCK_NETWORK_ID })
  const showMark = (held: AccountToken[], values: string[], all?: AccountToken[]) => {
    const store = createStore()
    store.set(aggregateTokensListMapAtom(), { eth: { tokens: held } })
    // Values go to members by position: ['0', '5'] gives evm--1 nothing and evm--137 a worth of 5.
    store.set(
      allTokenListMapAtom(),
      Object.fromEntries(values.map((value, at) => [members[at]?.$key, createValue(value)])),
    )
    const row = show(store, { token, isAllNetworks: true, showNetworkIcon: true }, all)
    // The first image is the token's own picture, the second the network badge. Without a badge
    // the result is undefined.
    const [, mark] = row.querySelectorAll('img')
    return /(\w+)\.svg/.exec(mark?.src ?? '')?.[1]
  }
  expect(showMark(members, ['0', '5'])).toBe('POL')
  expect(showMark(members, ['5', '5'])).toBeUndefined()
  expect(showMark(members, ['0', '5'], members)).toBeUndefined()
  // One held member and no amounts at all: being the only one is enough.
  expect(showMark(members.slice(0, 1), [])).toBe('ETH')
})

it('tells a token from the coin whose name it goes by', () => {
  const address = '0x5fbdb2315678afecb367f032d93f642f64180aa3'
  const { textContent } = show(createStore(), { token: createToken({ address, isNative: false }) })
  // The symbol is followed by the shortened contract, in whichever letter case it is written.
  expect(textContent).toMatch(/^ETH0x5fbd…0aa3/i)
  const coin = show(createStore(), { token: createToken({}) })
  expect(coin.querySelector('img')?.src).toContain('ETH.svg')
})

it('keeps a record that can’t be drawn to itself, until there is a sound one', () => {
  // React logs what an error boundary catches; this keeps the expected error out of the output.
  vi.spyOn(console, 'error').mockImplementation(() => undefined)
  // The trip through JSON drops the types, so a number can stand where the symbol should be text.
  const broken: AccountToken = JSON.parse(JSON.stringify({ ...createToken({ address: '0xbad' }), symbol: 7 }))
  const draw = (token: AccountToken) => (
    <IntlProvider locale="en">
      <ProviderJotaiContextTokenList store={createStore()}>
        <TokenRowView token={token} />
      </ProviderJotaiContextTokenList>
    </IntlProvider>
  )
  const { container, rerender } = render(draw(broken))
  expect(container.textContent).toBe('0xbad')
  // A new token object clears the error, and the columns come back in place of the address.
  rerender(draw(createToken({})))
  expect(container.textContent).toContain('ETH')
})
