/*
 * Runs the keeper against a real Anvil node and forces a transaction to get stuck in the pool, to
 * prove that sendBlock replaces it and still returns a successful receipt, with and without urgent
 * mining.
 */
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { toQuantity } from 'ethers'
import { expect, it, vi } from 'vitest'
import { startAnvil } from '../anvil/startAnvil'
import { createEvmNetwork } from '../createEvmNetwork'
import { evmChain } from '../evmChain'
import { createKeeper } from './createKeeper'
import { keeper as address } from './places'

it.each([{ isUrgent: true }, { isUrgent: false }])(
  'sends again what the node keeps back for ever (urgent: $isUrgent)',
  async ({ isUrgent }) => {
    const stateDir = await mkdtemp(join(tmpdir(), 'keeper-'))
    const anvil = await startAnvil({ stateDir })
    const { node } = createEvmNetwork({ network: evmChain().network, nodeUrl: anvil.url })
    const call = { to: address, data: '0x', gas: 100_000 }
    const keeper = createKeeper({ node })
    // Uses up nonces 0 and 1, so the next call gets nonce 2 and the account can be set back below
    // it.
    await keeper.send([call, call])

    // As if the block with the one before were made at that moment.
    const ask = node.send.bind(node)
    const setNonce = (nonce: number) => ask('anvil_setNonce', [address, toQuantity(nonce)])
    const asked = vi.spyOn(node, 'send').mockImplementation(async (method, params) => {
      if (method !== 'eth_sendTransaction') return ask(method, params)
      // Restored before anything is sent, so that only the first try is disturbed and the keeper's
      // second one reaches the node as usual.
      asked.mockRestore()
      // With the account at 1, a transaction with nonce 2 has a gap before it and is queued, not
      // pending. Setting the nonce to 2 afterwards closes the gap without a block.
      await setNonce(1)
      const hash: unknown = await ask(method, params)
      await setNonce(2)
      return hash
    })
    const [receipt] = await keeper.send([call], { isUrgent })
    expect(receipt.status).toBe(1)

    node.destroy()
    await anvil.stop()
    await rm(stateDir, { recursive: true })
  },
)
