/*
 * Checks the rate line and the network switches through rendered components, by the text they show
 * and the changes they report, and the route reader by calling it directly. The single mock of the
 * background stands for the whole run.
 */
import { fireEvent, render, screen } from '@testing-library/react'
import { IntlProvider } from 'react-intl'
import { expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Accordion } from '@components/index'
import type { SwapToken } from '@shared/types/swapToken'
import ProviderFold from './ProviderManageComponent'
import { readRouteContent } from './readRouteContent'
import { SwapRateInfoItem } from './SwapRateInfoItem'

// Answers with an empty list, so that no test waits for the server.
vi.spyOn(backgroundApiProxy.backgroundApi.serviceCustomRpc, 'fetchNetworkFromServer').mockResolvedValue([])

const token = (symbol: string): SwapToken => ({
  networkId: 'evm--1',
  contractAddress: symbol,
  symbol,
  name: symbol,
  decimals: 18,
  logoURI: '',
  networkLogoURI: '',
  isNative: false,
})

it('tells the rate either way round', () => {
  const tokens = { fromToken: token('ETH'), toToken: token('USD') }
  const { container, rerender } = render(<SwapRateInfoItem {...tokens} rate="2500" />)
  const turn = () => {
    fireEvent.click(screen.getByRole('button'))
    return container.textContent
  }
  // The entries are evaluated from left to right, so the first text is read before any turn.
  expect([container.textContent, turn(), turn()]).toEqual([
    '1 ETH = 2,500 USD',
    '1 USD = 0.0004 ETH',
    '1 ETH = 2,500 USD',
  ])
  // The component stays mounted and keeps its direction; after two turns that is the given one
  // again, now without a rate.
  rerender(<SwapRateInfoItem {...tokens} />)
  expect([container.textContent, turn()]).toEqual(['1 ETH = 0 USD', '1 USD = 0 ETH'])
})

it('reads a route that is told in words or in rows, and nothing else', () => {
  const eth = { images: [{ logoImageUri: 'a' }, { logoImageUri: 'b' }, null], label: 'ETH' }
  expect(readRouteContent('straight')).toBe('straight')
  // The null image and the 7 vanish, while a label that isn't text is emptied and its place stays.
  // What is no row, or an empty one, is dropped.
  expect(readRouteContent([[eth, 7, { label: 4 }], 'no row', []])).toEqual([
    [
      { images: ['a', 'b'], label: 'ETH' },
      { images: [], label: '' },
    ],
  ])
  expect([undefined, null, 5, {}].map(readRouteContent)).toEqual([[], [], [], []])
})

it('switches a provider off on one network, and leaves the networks alone while it is off everywhere', () => {
  const onChange = vi.fn()
  const networks = ['evm--1', 'evm--56'].map((networkId) => ({ networkId }))
  const provider = {
    providerInfo: { provider: 'a', providerName: 'Harbour' },
    enable: true,
    supportNetworks: networks,
    disableNetworks: networks.slice(0, 1),
  }
  const draw = (enable: boolean) => (
    <IntlProvider locale="en" onError={() => undefined}>
      <Accordion type="multiple" defaultValue={['a']}>
        <ProviderFold provider={{ ...provider, enable }} onChange={onChange} />
      </Accordion>
    </IntlProvider>
  )
  const press = () => {
    // Each press counts only its own reports.
    onChange.mockClear()
    // The first switch is left out, as the provider's own; the rest are pressed one by one.
    const [, ...switches] = screen.getAllByRole('switch')
    switches.forEach((network) => fireEvent.click(network))
    return onChange.mock.calls.map(([{ disableNetworks }]) => disableNetworks)
  }
  const { rerender } = render(draw(true))
  // `onChange` feeds nothing back, so both clicks start from evm--1 being off: the first takes it
  // out and leaves [], the second adds evm--56 and gives both.
  expect(press()).toEqual([[], networks])
  rerender(draw(false))
  expect(press()).toEqual([])
})
