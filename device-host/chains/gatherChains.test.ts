/*
 * Runs a real EVM chain in a temporary folder to check that it starts lazily, once, and again
 * after its process dies.
 */
import { mkdtemp, readFile, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, it, vi } from 'vitest'
import { evmChain } from './evm/evmChain'
import { gatherChains } from './gatherChains'

it('starts a chain with its first call, once, and again when its program was killed', async () => {
  const stateDir = await mkdtemp(join(tmpdir(), 'chains-'))
  const recordFile = join(stateDir, 'chain.json.pid')
  const { list, stop } = gatherChains({ chains: [evmChain()], stateDir })
  // Gathering alone must start nothing, so there is no process record yet.
  await expect(readFile(recordFile)).rejects.toThrow('ENOENT')

  const [evm] = list
  const readFees = async () => (await evm?.open())?.estimateFee({ encodedTx: undefined })
  await Promise.all([readFees(), readFees()])
  process.kill(Number.parseInt(await readFile(recordFile, 'utf8'), 10), 'SIGKILL')
  // The first call after the kill still meets the dead chain; later ones are retried until a new
  // one answers.
  await expect(readFees()).rejects.toThrow()
  await vi.waitFor(readFees, 10_000)

  await stop()
  await rm(stateDir, { recursive: true })
})
