/*
 * Runs the two selector pages in a modal navigator above a small home page and checks which token
 * reaches the opener and whether the modal closes. The home page fills the token list atoms and
 * hands out its navigation object through a module variable. openSelector has to render the routes
 * before it pushes the selector, because that variable is set only in an effect of the home page.
 * After each test the tree is unmounted and the mocks are restored.
 */
import { act, cleanup, fireEvent, screen, waitFor } from '@testing-library/react'
import { useEffect } from 'react'
import { afterEach, expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { rootNavigationRef, RootModalNavigator } from '@components/index'
import { useAppNavigation, type AppNavigation } from '@kit/hooks/useAppNavigation'
import {
  HomeTokenListProviderMirror,
  tokenListAtom,
  aggregateTokensListMapAtom,
  useTokenListContextData,
} from '@kit/states/jotai/contexts/tokenList'
import { EAssetSelectorRoutes, EModalRoutes, ERootRoutes, type TokenSelectorParams } from '@shared/routes'
import type { AccountToken } from '@shared/types/serverToken'
import AggregateTokenSelectorWithProvider from './pages/AggregateTokenSelectorWithProvider'
import TokenSelectorModal from './pages/TokenSelectorModal'
import { renderPages } from '@kit/testing/renderPage'

/**
 * The $key joins symbol and network, so the same symbol on two networks gives two keys, `USDX on
 * evm--1` and `USDX on evm--137`. Fields passed in override the defaults.
 */
const createToken = (symbol: string, networkId: string, fields?: Partial<AccountToken>): AccountToken => ({
  $key: `${symbol} on ${networkId}`,
  address: symbol,
  networkId,
  name: symbol,
  symbol,
  decimals: 6,
  logoURI: '',
  isNative: false,
  riskLevel: 0,
  ...fields,
})
/**
 * These two never stand in the home list themselves. They are found through the aggregate map
 * under the key of `dollar`, so a press on USDX has to open the network page.
 */
const members = [createToken('USDX', 'evm--1'), createToken('USDX', 'evm--137')]
const dollar = createToken('USDX', 'aggregate--0', { isAggregateToken: true, commonSymbol: 'USDX' })
const coin = createToken('COIN', 'evm--1')

let navigation: AppNavigation

function TokensOfHome() {
  const { store } = useTokenListContextData()
  useEffect(() => {
    store.set(tokenListAtom(), { tokens: [dollar, coin], keys: '' })
    store.set(aggregateTokensListMapAtom(), { [dollar.$key]: { tokens: members } })
  }, [store])
  return <p>Home</p>
}

function HomePage() {
  const current = useAppNavigation()
  useEffect(() => {
    navigation = current
  }, [current])
  return (
    <HomeTokenListProviderMirror>
      <TokensOfHome />
    </HomeTokenListProviderMirror>
  )
}

const { TokenSelector, AggregateTokenSelector } = EAssetSelectorRoutes
const modals = [
  {
    name: EModalRoutes.AssetSelectorModal,
    children: [
      { name: TokenSelector, component: TokenSelectorModal },
      { name: AggregateTokenSelector, component: AggregateTokenSelectorWithProvider },
    ],
  },
]
const Modals = () => <RootModalNavigator config={modals} />
const config = [
  { name: ERootRoutes.Main, component: HomePage, initialRoute: true },
  {
    name: ERootRoutes.Modal,
    component: Modals,
    type: 'modal' as const,
  },
]

async function openSelector(params: Partial<TokenSelectorParams> = {}) {
  vi.spyOn(backgroundApiProxy.backgroundApi.serviceCustomRpc, 'fetchNetworkFromServer').mockResolvedValue([])
  renderPages(config)
  const onSelect = vi.fn()
  await act(async () =>
    navigation.pushModal(EModalRoutes.AssetSelectorModal, {
      screen: TokenSelector,
      params: { accountId: 'hd-1', networkId: 'evm--1', onSelect, ...params },
    }),
  )
  return onSelect
}
const press = async (text: string) => {
  // findAllByText accepts several matches, where findByText would throw. The click on the first
  // one bubbles up to the row that holds it.
  const [row] = await screen.findAllByText(text)
  await act(async () => fireEvent.click(row))
}
/**
 * The modal is a single root route, however many pages are open in it, so one remaining root route
 * means that all of it has gone.
 */
const isHomeInFront = () => rootNavigationRef.getRootState()?.routes.length === 1

afterEach(() => {
  cleanup()
  vi.restoreAllMocks()
})

it('asks for the network of an asset that lies on several, and then goes', async () => {
  const onSelect = await openSelector()
  await press('USDX')
  await press('Polygon')
  // One call, with the member and not the aggregate token, although the choice passes through the
  // wrappers of both pages.
  expect(onSelect.mock.calls).toEqual([[members[1]]])
  await waitFor(() => expect(isHomeInFront()).toBe(true))
})

it('leaves closing to an opener that wants to', async () => {
  const onSelect = await openSelector({ closeAfterSelect: false })
  await press('COIN')
  expect(onSelect.mock.calls).toEqual([[coin]])
  expect(isHomeInFront()).toBe(false)
})

it('lets a receiver choose a network on which there is nothing yet', async () => {
  const { aggregateToken } = backgroundApiProxy.backgroundApi.simpleDb
  const names = { name: '', symbol: 'USDX', logoURI: '' }
  const tokens = ['evm--1', 'evm--137', 'evm--10'].map((networkId) => ({
    networkId,
    address: 'USDX',
    ...names,
  }))
  // Names three networks where the aggregate map set by the home page has two, which leaves
  // evm--10 as the unheld one.
  await aggregateToken.setRawData({ allAggregateTokenMap: { [dollar.$key]: { tokens } } })
  const accountsInfo = [{ networkId: 'evm--10', apiAddress: '' }]
  const callBackground = backgroundApiProxy.callBackground.bind(backgroundApiProxy)
  // Only the account lookup is replaced. Other calls go on to the original, which was bound before
  // the spy took its place; a lookup at call time would find the mock and call it again without
  // end.
  vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(async (name, ...args) =>
    name === 'serviceAllNetwork.getAllNetworkAccounts' ? { accountsInfo } : callBackground(name, ...args),
  )
  const onSelectUnheld = vi.fn()
  await openSelector({ onSelectUnheld })
  await press('USDX')
  await press('OP Mainnet')
  expect(onSelectUnheld.mock.calls).toEqual([[expect.objectContaining({ networkId: 'evm--10' })]])
  await aggregateToken.clearRawData()
})
