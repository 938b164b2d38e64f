/*
 * Checks that the listed addresses are those that deployment leads to, and that raising can be
 * broken off and taken up again. The second test runs a real Anvil node with its state in a
 * temporary directory and cuts off the sending several times. It then compares rates and block
 * numbers.
 */
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { dataSlice, getCreate2Address, keccak256 } from 'ethers'
import { expect, it } from 'vitest'
import { startAnvil } from '../anvil/startAnvil'
import { createEvmNetwork } from '../createEvmNetwork'
import { encodeDeployment } from '../encodeDeployment'
import { evmChain } from '../evmChain'
import { createKeeper } from '../exchange/createKeeper'
import type { Keeper } from '../exchange/createKeeper'
import { deployer } from '../exchange/places'
import { raiseExchange } from '../exchange/raiseExchange'
import * as contracts from './earnContracts'
import { readLendingTerms } from './lending/readLending'
import { raiseEarn } from './raiseEarn'
import { reserves } from './reserves'

it('names each contract the address that the chain gives it', () => {
  const findAddress = (contract: (typeof contracts)['stakingContract']) => {
    const data = encodeDeployment(contract)
    // The first 32 bytes are the salt and the rest is the creation code, from which CREATE2
    // derives the address.
    return getCreate2Address(deployer, dataSlice(data, 0, 32), keccak256(dataSlice(data, 32))).toLowerCase()
  }
  const listed = Object.values(contracts).flat()
  // The file stands beside each address, so a mismatch shows which contract it is.
  expect(listed.map(({ file, address }) => [file, address])).toEqual(
    listed.map((contract) => [contract.file, findAddress(contract)]),
  )
})

it('finishes what a kill cut off, and then leaves it as it is', async () => {
  const stateDir = await mkdtemp(join(tmpdir(), 'earn-'))
  const anvil = await startAnvil({ stateDir })
  const { node } = createEvmNetwork({ network: evmChain().network, nodeUrl: anvil.url })
  const keeper = createKeeper({ node })
  // The reserves lend tokens of the exchange, so these have to be there first.
  await raiseExchange({ node, keeper })
  const killedAfter = (count: number): Keeper => ({
    ...keeper,
    send: async (calls, options) => {
      // What was sent before the throw stays on the chain, as after a real kill. A count above the
      // number of calls lets a whole stage through.
      await keeper.send(calls.slice(0, count), options)
      throw new Error('Killed')
    },
  })

  // In the midst of the contracts, after the pool, and of what the host lends.
  for (const count of [3, 100, 2, 15]) {
    await expect(raiseEarn({ node, keeper: killedAfter(count) })).rejects.toThrow('Killed')
  }
  await raiseEarn({ node, keeper })
  const terms = await Promise.all(reserves.map((reserve) => readLendingTerms({ node, reserve })))
  // In the order of the reserves, in percent a year.
  expect(terms.map(({ rate }) => Number(rate.toFixed(1)))).toEqual([6.3, 4.4, 2.5])
  const block = await node.getBlockNumber()
  await raiseEarn({ node, keeper })
  // No new block means that the second run sent nothing.
  expect(await node.getBlockNumber()).toBe(block)

  node.destroy()
  await anvil.stop()
  await rm(stateDir, { recursive: true })
})
