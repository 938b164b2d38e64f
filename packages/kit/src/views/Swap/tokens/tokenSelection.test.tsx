/*
 * Drives the token selection through real pages and a real swap store, with only the server's
 * answers replaced. Form seeds the store and lends it, with the navigation, to the tests through
 * two module variables. openSelection has to run before a test touches either of them: it renders
 * the pages, waits for the form and pushes the modal over it. The last test needs none of this and
 * renders the row of network chips alone.
 */
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react'
import { useEffect } from 'react'
import { RawIntlProvider } from 'react-intl'
import { expect, test, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { createSwapToken } from '@background/testing/createSwapHistoryItem'
import { rootNavigationRef, RootModalNavigator } from '@components/index'
import { useAppNavigation, type AppNavigation } from '@kit/hooks/useAppNavigation'
import {
  SwapProviderMirror,
  swapNetworks,
  swapSelectFromTokenAtom,
  swapSelectToTokenAtom,
  useSwapContextData,
} from '@kit/states/jotai/contexts/swap'
import { ESwapDirectionType } from '@shared/enums/swap'
import { appLocale } from '@shared/locale/appLocale'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { EModalRoutes, EModalSwapRoutes, ERootRoutes } from '@shared/routes'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import type { SwapNetwork } from '@shared/types/swapNetwork'
import { SwapNetworkToggleGroup } from './SwapNetworkToggleGroup'
import SwapNetworkSelect from '../pages/SwapNetworkSelect'
import SwapTokenSelectModal from '../pages/SwapTokenSelectModal'
import { renderPages } from '@kit/testing/renderPage'

/**
 * Bound before any test spies on callBackground, so it keeps the real method. Calling the proxy
 * from within the mock instead would call the mock again, without end.
 */
const ask = backgroundApiProxy.callBackground.bind(backgroundApiProxy)
const { serviceCustomRpc } = backgroundApiProxy.backgroundApi
const { eth, polygon, bsc, sol, ton } = presetNetworksMap

/**
 * Makes a new object on each call, so the tests compare networks by their fields and not by
 * identity.
 */
const describe = ({ id, name, symbol, shortcode }: ServerNetwork): SwapNetwork => ({
  networkId: id,
  name,
  symbol,
  shortcode,
  logoURI: `${id}.png`,
  supportSingleSwap: true,
})
/**
 * The address is made from the symbol, so tokens with different symbols have different contracts.
 */
const token = (symbol: string, { id: networkId }: ServerNetwork) =>
  createSwapToken({ networkId, symbol, name: `The ${symbol} token`, contractAddress: `0x${symbol}` })
const networks = [eth, polygon, bsc, sol, ton]
const paid = token('PAID', eth)
const near = token('NEAR', eth)
const far = token('FAR', polygon)

/**
 * Set by Form's effect, so this and navigation are undefined until the form has been rendered.
 */
let store: ReturnType<typeof useSwapContextData>['store']
let navigation: AppNavigation

function Form() {
  const context = useSwapContextData()
  const current = useAppNavigation()
  // Writing to the store is a side effect, so it waits until after the render. The paid token is
  // on eth, which decides what may be received.
  useEffect(() => {
    store = context.store
    navigation = current
    store.set(swapNetworks(), networks.map(describe))
    store.set(swapSelectFromTokenAtom(), paid)
  }, [context, current])
  return <p>Form</p>
}
/**
 * The store's name has to be the one openSelection passes in its params; otherwise the modal would
 * write to another store than the one the tests read.
 */
const FormPage = () => (
  <SwapProviderMirror storeName="swap">
    <Form />
  </SwapProviderMirror>
)
const modals = [
  {
    name: EModalRoutes.SwapModal,
    children: [
      { name: EModalSwapRoutes.SwapTokenSelect, component: SwapTokenSelectModal },
      { name: EModalSwapRoutes.SwapNetworkSelect, component: SwapNetworkSelect },
    ],
  },
]
const Modals = () => <RootModalNavigator config={modals} />
const pages = [
  { name: ERootRoutes.Main, component: FormPage, initialRoute: true },
  {
    name: ERootRoutes.Modal,
    component: Modals,
    type: 'modal' as const,
  },
]

/**
 * The main page is one route at the root and the modal the second, so two routes mean that it is
 * open.
 */
const isOpen = () => rootNavigationRef.getRootState()?.routes.length === 2
/**
 * The async act also lets promises started by the click settle, along with the renders they cause.
 */
const press = async (element: HTMLElement) => act(async () => fireEvent.click(element))

async function openSelection(type: ESwapDirectionType) {
  vi.spyOn(serviceCustomRpc, 'fetchNetworkFromServer').mockResolvedValue([])
  // Just the token request gets a fixed answer, the same two tokens whatever is asked; other calls
  // go on to the real method.
  vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(async (key, ...args) =>
    key === 'serviceSwap.fetchSwapTokens' ? [near, far] : ask(key, ...args),
  )
  renderPages(pages)
  // Once the form is on screen, its effect has set navigation, which is used below.
  await screen.findByText('Form')
  const params = { type, storeName: 'swap' } as const
  await act(async () =>
    navigation.pushModal(EModalRoutes.SwapModal, { screen: EModalSwapRoutes.SwapTokenSelect, params }),
  )
}

test('a token is chosen for the form that asked, unless it doesn’t go with what is paid', async () => {
  await openSelection(ESwapDirectionType.TO)
  // FAR is on polygon while PAID is on eth, so the press must neither set a token nor close the
  // modal.
  await press(await screen.findByText('FAR'))
  expect(store.get(swapSelectToTokenAtom())).toBeUndefined()
  expect(isOpen()).toBe(true)

  await press(screen.getByText('NEAR'))
  expect(store.get(swapSelectToTokenAtom())).toMatchObject({ symbol: 'NEAR' })
  // Compared by identity: choosing what is received must leave the paid token as it was.
  expect(store.get(swapSelectFromTokenAtom())).toBe(paid)
  // The modal may take a moment longer than the press to go, so its end is waited for.
  await waitFor(() => expect(isOpen()).toBe(false))
})

test('a search that failed says so beside what is known, until it works', async () => {
  await openSelection(ESwapDirectionType.TO)
  // The list has to be loaded before the requests begin to fail, as the test is about what stays
  // on screen then.
  await screen.findByText('NEAR')
  const search = vi.mocked(backgroundApiProxy.callBackground)
  // Keeps the working mock, so that the retry can succeed further down.
  const answer = search.getMockImplementation()
  search.mockImplementation(async (key, ...args) => {
    if (key === 'serviceSwap.fetchSwapTokens') throw new Error('Offline')
    return ask(key, ...args)
  })
  fireEvent.change(screen.getByPlaceholderText('Search tokens'), { target: { value: 'nea' } })
  const retry = await screen.findByRole('button', { name: 'Try again' })
  // The failed search must not take away the row that the loaded list already has for these
  // letters.
  expect(screen.getByText('The NEAR token')).toBeTruthy()
  if (answer) search.mockImplementation(answer)
  await press(retry)
  await waitFor(() => expect(screen.queryByRole('button', { name: 'Try again' })).toBeNull())
})

test('a network that has no chip is chosen on a page of its own, and gets one', async () => {
  await openSelection(ESwapDirectionType.FROM)
  // ton is the fifth of the networks and has no chip at first; the page of networks is the way to
  // it.
  expect(screen.queryByRole('button', { name: ton.name })).toBeNull()
  await press(await screen.findByRole('button', { name: 'Select network' }))
  await press(await screen.findByRole('button', { name: ton.name }))
  const chip = await screen.findByRole('button', { name: ton.name, pressed: true })
  // The button is found by its accessible name, yet it shows no text of its own.
  expect(chip.textContent).toBe('')
})

// The two widths lie on either side of the edge: one point more makes room for one more button.
test.each([
  { width: 380, shown: 4 },
  { width: 381, shown: 5 },
])('a window $width points wide has $shown chips', ({ width, shown }) => {
  // clientWidth is a getter, so it is replaced as one. The resize event then tells listeners to
  // measure again.
  vi.spyOn(document.documentElement, 'clientWidth', 'get').mockReturnValue(width)
  fireEvent(window, new Event('resize'))
  const select = vi.fn()
  const explain = vi.fn()
  render(
    <RawIntlProvider value={appLocale.intl}>
      <SwapNetworkToggleGroup
        networks={networks.map(describe)}
        disableNetworks={[polygon.id]}
        onSelectNetwork={select}
        onDisableNetworksClick={explain}
        onMoreNetwork={vi.fn()}
      />
    </RawIntlProvider>,
  )
  const chips = screen.getAllByRole('button')
  expect(chips).toHaveLength(shown)
  // The chips keep the order of the networks: the first is eth, which can be used, and the second
  // is polygon, which is disabled.
  for (const chip of chips.slice(0, 2)) fireEvent.click(chip)
  expect(select.mock.calls).toEqual([[describe(eth)]])
  // Together with the line above, this shows that a disabled chip reports to explain alone and is
  // never selected.
  expect(explain.mock.calls).toEqual([[describe(polygon)]])
})
