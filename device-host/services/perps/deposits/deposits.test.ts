/*
 * Runs deposits from end to end against a started exchange: a quote is asked for, signed and sent,
 * and then the state of its transaction is read. One test follows a swap that is credited, the
 * other a direct transfer that is too small to be. Both share one exchange and one state
 * directory, but each creates a trader of its own.
 */
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { formatEther, Interface, MaxUint256, parseEther } from 'ethers'
import { afterAll, expect, it } from 'vitest'
import { ESwapTxHistoryStatus } from '@shared/enums/swap'
import { startExchange } from '../../../../tests/support/startExchange'
import { perpsVaultAddress } from '../../../chains/evm/createPerpsVault'
import { routerInterface } from '../../../chains/evm/exchange/interfaces'
import { places } from '../../../chains/evm/exchange/places'

const { FAILED, PENDING, SUCCESS } = ESwapTxHistoryStatus
const dollars = new Interface(['function transfer(address to, uint256 amount)'])

const stateDir = await mkdtemp(join(tmpdir(), 'deposits-'))
const exchange = await startExchange({ stateDir, hasPerps: true })
// The exchange stops before its directory goes, since it could still be using the files there.
afterAll(async () => {
  await exchange.stop()
  await rm(stateDir, { recursive: true })
})

const networkId = 'evm--31337'
const readState = (txId: string) => {
  const deposit = { networkId, txId, isArbUSDCToken: false, toPerpDepositTokenAddress: perpsVaultAddress }
  return exchange.ask('fetchPerpDepositOrderStatus', deposit)
}

it('pays what the pools give into the account of who signs, and tells when it is there', async () => {
  const { address, send } = await exchange.createTrader()
  const ask = (receivingAddress: string) =>
    exchange.ask('fetchPerpDepositQuote', {
      fromNetworkId: networkId,
      fromTokenAddress: '',
      fromTokenAmount: '0.1',
      userAddress: address,
      receivingAddress,
    })
  // The quote already pays into the vault by itself. Naming the vault as receiver is refused,
  // because the receiver must be the one who signs.
  await expect(ask(perpsVaultAddress)).rejects.toThrow('own account')

  const tx = (await ask(address))?.tx
  if (typeof tx !== 'object') throw new Error('A call was expected')
  expect(tx.value).toBe(parseEther('0.1').toString())
  const { hash, logs } = await send({ ...tx, value: BigInt(tx.value) })
  // The amount is the only thing in the data of a transfer's log, as the addresses are indexed. So
  // the data can be read as a number with 18 decimals and compared with what was credited.
  const paid = logs.find(({ address: token }) => token.toLowerCase() === places.dollar.toLowerCase())
  expect(await readState(hash)).toEqual({ state: SUCCESS, dealReceiveAmount: formatEther(paid?.data ?? '') })
  // A hash that was never sent reads as pending and not as failed.
  expect(await readState(`0x${'1'.repeat(64)}`)).toEqual({ state: PENDING })
})

it('says of a deposit that is too small that it has failed: it would be waited for for ever', async () => {
  // A new trader swaps some coins for dollars first, to have something to transfer.
  const { address, send } = await exchange.createTrader()
  const path = [places.wrappedCoin, places.dollar]
  await send({
    to: places.harbour.router,
    value: parseEther('0.1'),
    data: routerInterface.encodeFunctionData('swapExactETHForTokens', [0, path, address, MaxUint256]),
  })
  // The least that is credited is 5, so 4.99 arrives in the vault but never in an account.
  const data = dollars.encodeFunctionData('transfer', [perpsVaultAddress, parseEther('4.99')])
  expect(await readState((await send({ to: places.dollar, data })).hash)).toEqual({ state: FAILED })
})
