import { render } from '@testing-library/react'
import { expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { createSwapToken } from '@background/testing/createSwapHistoryItem'
import { EthereumUSDC } from '@shared/constants/tokenAddresses'
import { PreSwapTokenItem } from './PreSwapTokenItem'

vi.spyOn(backgroundApiProxy.backgroundApi.serviceCustomRpc, 'fetchNetworkFromServer').mockResolvedValue([])

it.each([
  [EthereumUSDC, /Ethereum5 USDC$/],
  ['0x9999000000000000000000000000000000001111', /Ethereum5 USDC \(0x9999…1111\)$/],
])('tells a token from one that only has its name, and where it lies: %s', (contractAddress, text) => {
  const token = createSwapToken({ networkId: 'evm--1', contractAddress, symbol: 'USDC', price: undefined })
  const { container } = render(<PreSwapTokenItem label="" token={token} amount="5" />)
  expect(container.textContent).toMatch(text)
})
