/*
 * Checks which prices are taken over from a site's transaction for three kinds of fee: with a base
 * fee, with a plain gas price, and by rate. An empty list means that the suggestion was dropped.
 */
import { expect, it } from 'vitest'
import { readSuggestedFee } from './readSuggestedFee'

const common = { feeDecimals: 9, feeSymbol: 'Gwei', nativeDecimals: 18, nativeSymbol: 'ETH' }
const gasLimit = '21000'
/**
 * A suggestion must reach the base fee of 10, not the maximum of 12: 11 is accepted and 9 isn't.
 */
const modern = {
  common,
  gasEIP1559: { gasLimit, baseFeePerGas: '10', maxFeePerGas: '12', maxPriorityFeePerGas: '1' },
}
const legacy = { common, gas: { gasLimit, gasPrice: '10' } }
const coins = { common, feeUTXO: { feeRate: '2' } }
/**
 * Sites write prices in hex wei, so 20 becomes 0x4a817c800.
 */
const gwei = (price: number) => `0x${(price * 1e9).toString(16)}`

// A tip of 30 over a maximum of 11 is cut to 11, and a missing tip is taken from the level, here
// 1.
it.each([
  [{ maxFeePerGas: gwei(20), maxPriorityFeePerGas: gwei(2) }, modern, ['20', '2']],
  [{ maxFeePerGas: gwei(20) }, modern, ['20', '1']],
  [{ gasPrice: gwei(20) }, modern, ['20', '1']],
  [{ maxFeePerGas: gwei(11), maxPriorityFeePerGas: gwei(30) }, modern, ['11', '11']],
  [{ maxFeePerGas: gwei(9) }, modern, []],
  [{ gasPrice: gwei(20) }, legacy, ['20']],
  [{ gasPrice: gwei(9) }, legacy, []],
  [{ suggestedFeeRate: '7' }, coins, ['7']],
  [{ suggestedFeeRate: '1' }, coins, []],
  [{ value: '0x1' }, modern, []],
  ['a transaction of another chain', modern, []],
])('of %o, the site suggests', (encodedTx, level, prices) => {
  const { gas, gasEIP1559, feeUTXO } = readSuggestedFee({ encodedTx, level }) ?? {}
  const found = [feeUTXO?.feeRate, gas?.gasPrice, gasEIP1559?.maxFeePerGas, gasEIP1559?.maxPriorityFeePerGas]
  expect(found.filter((price) => price !== undefined)).toEqual(prices)
})
