import { expect, it } from 'vitest'
import { readProductHref } from './readProductHref'

it('reads which product a banner of the server means', () => {
  expect(readProductHref('/defi/staking/USDC/morpho?networkId=evm--1&vault=0x1')).toEqual({
    networkId: 'evm--1',
    symbol: 'USDC',
    provider: 'morpho',
    vault: '0x1',
  })
  expect(readProductHref('/defi/staking/USDC/morpho')).toBeUndefined()
  expect(readProductHref('/market?networkId=evm--1')).toBeUndefined()
})
