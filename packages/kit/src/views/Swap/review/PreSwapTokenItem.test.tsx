import { act, render, screen } from '@testing-library/react'
import { expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { settingsPersistAtom } from '@background/states/atoms'
import { createSwapToken } from '@background/testing/createSwapHistoryItem'
import { ThemeProvider } from '@kit/provider/ThemeProvider'
import { ProviderJotaiContextSwap } from '@kit/states/jotai/contexts/swap'
import { EthereumUSDC } from '@shared/constants/tokenAddresses'
import { PreSwapTokenItem } from './PreSwapTokenItem'
import { SwapApproveAllowanceSelectContainer } from './SwapApproveAllowanceSelectContainer'

vi.spyOn(backgroundApiProxy.backgroundApi.serviceCustomRpc, 'fetchNetworkFromServer').mockResolvedValue([])

it.each([
  [EthereumUSDC, /Ethereum5 USDC$/],
  ['0x9999000000000000000000000000000000001111', /Ethereum5 USDC \(0x9999…1111\)$/],
])('tells a token from one that only has its name, and where it lies: %s', (contractAddress, text) => {
  const token = createSwapToken({ networkId: 'evm--1', contractAddress, symbol: 'USDC', price: undefined })
  const { container } = render(<PreSwapTokenItem label="" token={token} amount="5" />)
  expect(container.textContent).toMatch(text)
})

it('writes each digit of an amount that is agreed to, and cuts an estimate', async () => {
  const token = createSwapToken({ networkId: 'evm--1', symbol: 'ETH' })
  const read = (isFloating?: boolean) =>
    render(<PreSwapTokenItem label="" token={token} amount="1.23456789" isFloating={isFloating} />).container
      .textContent
  expect(read()).toContain('1.23456789 ETH')
  expect(read(true)).toContain('1.2345 ETH')

  render(
    <ThemeProvider>
      <ProviderJotaiContextSwap>
        <SwapApproveAllowanceSelectContainer
          allowanceResult={{ allowanceTarget: '0x1', amount: '100.00001' }}
          fromTokenSymbol="USDC"
        />
      </ProviderJotaiContextSwap>
    </ThemeProvider>,
  )
  await screen.findByText('100.00001 USDC')
})

it('shows no value in a currency that was chosen since the offer', async () => {
  const token = createSwapToken({ networkId: 'evm--1', symbol: 'ETH', price: '2500' })
  const { container } = render(<PreSwapTokenItem label="" token={token} amount="2" />)
  const choose = (id: string, symbol: string) =>
    act(() => settingsPersistAtom.set((settings) => ({ ...settings, currencyInfo: { id, symbol } })))
  expect(container.textContent).toContain('$5,000.00')
  await choose('eur', '€')
  expect(container.textContent).not.toContain('5,000')
  await choose('usd', '$')
  expect(container.textContent).toContain('$5,000.00')
})
