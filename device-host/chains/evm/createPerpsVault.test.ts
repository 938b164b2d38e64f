/*
 * Runs the vault against a real test exchange, with a state folder that is removed at the end. A
 * trader buys dollars and pays some in, which must show up as a single deposit. Then the vault
 * pays out lists that grow from call to call, and the balances show that repeats have no effect.
 */
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import BigNumber from 'bignumber.js'
import { Interface, MaxUint256, parseEther, Wallet } from 'ethers'
import { expect, it } from 'vitest'
import { EProtocolOfExchange } from '@shared/enums/swap'
import { startExchange } from '../../../tests/support/startExchange'
import { createPerpsVault, perpsVaultAddress } from './createPerpsVault'
import { createKeeper } from './exchange/createKeeper'
import { routerInterface } from './exchange/interfaces'
import { places } from './exchange/places'

const dollars = new Interface([
  'function transfer(address to, uint256 amount) returns (bool)',
  'function balanceOf(address owner) view returns (uint256)',
])

it('finds who paid in, and pays everybody once, also more than has come in', async () => {
  const stateDir = await mkdtemp(join(tmpdir(), 'vault-'))
  const exchange = await startExchange({ stateDir })
  const { node } = exchange
  const keeper = createKeeper({ node })
  try {
    const vault = createPerpsVault({ node, keeper })
    const trader = await exchange.createTrader()
    const path = [places.wrappedCoin, places.dollar]
    // The router's arguments: no least amount to receive, the path from coin to dollar, who gets
    // the dollars, and a deadline that never passes.
    const purchase = [0, path, trader.address, MaxUint256]
    // It answers once the exchange stands.
    await exchange.ask('fetchSwapTokenDetail', {
      protocol: EProtocolOfExchange.SWAP,
      networkId: 'evm--31337',
      contractAddress: places.dollar,
      accountAddress: trader.address,
    })
    await trader.send({
      to: places.harbour.router,
      value: parseEther('1'),
      data: routerInterface.encodeFunctionData('swapExactETHForTokens', purchase),
    })
    const data = dollars.encodeFunctionData('transfer', [perpsVaultAddress, parseEther('100')])
    const { hash } = await trader.send({ to: places.dollar, data })
    const { deposits, next } = await vault.listDeposits(0)
    expect(deposits.map(({ txId, owner, amount }) => [txId, owner, amount.toFixed()])).toEqual([
      [hash, trader.address, '100'],
    ])
    // Reading on from the returned block must not find the same deposit again.
    expect((await vault.listDeposits(next)).deposits).toEqual([])

    const readBalance = async (owner: string) =>
      BigInt(await node.call({ to: places.dollar, data: dollars.encodeFunctionData('balanceOf', [owner]) }))
    const [ann, ben] = [Wallet.createRandom().address, Wallet.createRandom().address]
    const first = { to: ann, amount: new BigNumber('30.5') }
    await vault.payOut([first])
    // The same list again: one transaction has already gone out, so nothing is left to send.
    await vault.payOut([first])
    // Only the second entry is new. The vault has 100 - 30.5 = 69.5 dollars left, so the keeper
    // must add 430.5 before 500 can go out.
    await vault.payOut([first, { to: ben, amount: new BigNumber(500) }])
    expect([await readBalance(ann), await readBalance(ben)]).toEqual([parseEther('30.5'), parseEther('500')])
    // The keeper's top-ups are also transfers to the vault, but must not count as deposits.
    expect((await vault.listDeposits(next)).deposits).toEqual([])
  } finally {
    keeper.stop()
    await exchange.stop()
    await rm(stateDir, { recursive: true })
  }
})
