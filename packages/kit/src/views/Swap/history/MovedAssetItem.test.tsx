/*
 * Checks how moved tokens read in the history, once for a single asset and once for a whole list
 * cell. The first case builds its asset through listMovedAssets, so that the currency noted with
 * the swap is followed all the way to the text.
 */
import { render, screen } from '@testing-library/react'
import { IntlProvider } from 'react-intl'
import { expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { createSwapHistoryItem } from '@background/testing/createSwapHistoryItem'
import { ThemeProvider } from '@kit/provider/ThemeProvider'
import { EProtocolOfExchange } from '@shared/enums/swap'
import { en } from '@shared/locale/en'
import { listMovedAssets } from './listMovedAssets'
import { MovedAssetItem } from './MovedAssetItem'
import { SwapTxHistoryListCell } from './SwapTxHistoryListCell'

// Stands for both cases: no network list is fetched from the server, and an empty one comes back.
vi.spyOn(backgroundApiProxy.backgroundApi.serviceCustomRpc, 'fetchNetworkFromServer').mockResolvedValue([])

it('tells what a swap was worth in the currency that its prices were noted in', () => {
  const token = {
    networkId: 'evm--1',
    contractAddress: '',
    isNative: true,
    name: 'Ether',
    symbol: 'ETH',
    decimals: 18,
    logoURI: '',
    networkLogoURI: '',
    price: '100',
  }
  const [received] = listMovedAssets({
    baseInfo: { fromToken: token, toToken: token, fromAmount: '1', toAmount: '2' },
    swapInfo: { provider: { provider: 'dex', providerName: 'Dex' }, protocol: EProtocolOfExchange.SWAP },
    currency: '€',
  })
  // Fails with a clear message if the list is empty, and narrows the type for the spread below.
  if (!received) throw new Error('Nothing was received')
  const { container } = render(
    <IntlProvider locale="en" messages={en}>
      <MovedAssetItem {...received} />
    </IntlProvider>,
  )
  // 2 received × a price of 100 gives 200, with the noted € in front.
  expect(container.textContent).toContain('€200.00')
})

it('lists a token that only goes by a well-known name with its contract', async () => {
  // The symbol is all this token has to go by; it carries no name or logo.
  const toToken = {
    networkId: 'evm--1',
    contractAddress: '0x9999000000000000000000000000000000001111',
    symbol: 'USDC',
  }
  render(<SwapTxHistoryListCell item={createSwapHistoryItem({ toToken })} onPress={() => undefined} />, {
    wrapper: ThemeProvider,
  })
  // The contract is shortened to its first six and last four characters.
  await screen.findByText('+2,000 USDC (0x9999…1111)')
})
