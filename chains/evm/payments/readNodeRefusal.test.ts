/*
 * Checks how the refusals of nodes are sorted into kinds. The first part provokes them on a local
 * Anvil chain with really signed transactions, so that the patterns are held against the words of
 * a running node. The table after it covers the wording of other nodes, and each text is tried in
 * the two error types that carry a node's answer, and in one that doesn't.
 */
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { Wallet } from 'ethers'
import type { TransactionRequest } from 'ethers'
import { afterAll, beforeAll, describe, expect, it } from 'vitest'
import { JsonRPCResponseError, KelvraServerApiError, ResponseError } from '@shared/errors'
import { startAnvil } from '../../../device-host/chains/evm/anvil/startAnvil'
import type { RunningAnvil } from '../../../device-host/chains/evm/anvil/startAnvil'
import { ClientEvm } from '../client/ClientEvm'
import { readNodeRefusal } from './readNodeRefusal'

describe('a real node', () => {
  let stateDir: string
  let chain: RunningAnvil
  let client: ClientEvm

  beforeAll(async () => {
    stateDir = await mkdtemp(join(tmpdir(), 'refusal-'))
    // With an hour between blocks, a payment stays waiting until the test mines a block itself.
    chain = await startAnvil({ stateDir, blockTime: 3600 })
    client = new ClientEvm(chain.url)
  })
  afterAll(async () => {
    await chain.stop()
    await rm(stateDir, { recursive: true })
  })

  it('says why it refuses a payment, and that it has one already', async () => {
    /** The first account that the test chain fills. */
    const payer = new Wallet('0xac0974bec39a17e36ba4a6b4d238ff944bacb478cbed5efcae784d7bf4f2ff80')
    const send = async (changes: TransactionRequest, signer = payer) => {
      // Defaults that the chain takes. The changes are spread after them, so each case alters just
      // what it is about.
      const fees = { gasLimit: 21_000, maxFeePerGas: 5n * 10n ** 9n, maxPriorityFeePerGas: 10n ** 9n }
      const request = { type: 2, chainId: 31_337, to: payer.address, value: 1, ...fees, ...changes }
      // A refusal becomes a plain result here, so that taken and refused payments can be compared
      // in the same way.
      return client.broadcastTransaction(await signer.signTransaction(request)).then(
        () => 'taken',
        (error: unknown) => readNodeRefusal(error),
      )
    }
    expect(await send({ nonce: 0 })).toBe('taken')
    // Signing the same request gives the same transaction again, hash included.
    expect(await send({ nonce: 0 })).toEqual({ kind: 'known' })
    const refusedWith = (text: string) => ({ kind: 'never', message: expect.stringContaining(text) })
    // Another value makes it another transaction for the same nonce, and its fees are no higher
    // than those of the waiting one.
    expect(await send({ nonce: 0, value: 2 })).toEqual(refusedWith('already waiting'))
    await client.call('evm_mine')
    // The block has settled nonce 0, so the same attempt is now too late rather than in
    // competition.
    expect(await send({ nonce: 0, value: 3 })).toMatchObject({ kind: 'usedUp' })
    // One wei per gas is below the base fee of the chain.
    expect(await send({ nonce: 1, maxFeePerGas: 1, maxPriorityFeePerGas: 1 })).toEqual(refusedWith('too low'))
    // A plain transfer costs 21000 gas, so 20000 can't cover it. The next case fails at the other
    // end, beyond what a block may hold.
    expect(await send({ nonce: 1, gasLimit: 20_000 })).toEqual(refusedWith('gas limit'))
    expect(await send({ nonce: 1, gasLimit: 10n ** 9n })).toEqual(refusedWith('gas limit'))
    expect(await send({ nonce: 1, chainId: 1 })).toEqual(refusedWith('another network'))
    // A key whose account holds no coins on this chain.
    const poor = new Wallet(`0x${'5'.repeat(64)}`)
    expect(await send({ nonce: 0 }, poor)).toEqual(refusedWith('balance'))
  })
})

// Undefined stands for words that settle nothing. "unknown transaction type" is among them because
// it contains "known transaction" without meaning it.
it.each([
  ['known', 'AlreadyKnown'],
  ['known', 'ALREADY_EXISTS: already known'],
  ['known', 'Known transaction'],
  ['known', 'Transaction with the same hash was already imported.'],
  ['known', 'tx already in mempool'],
  [undefined, 'unknown transaction type'],
  ['later', 'Nonce too high. Expected nonce to be 0 but got 5.'],
  ['later', 'NonceGap, Future nonce. Expected nonce: 3'],
  ['later', 'txpool is full'],
  ['later', 'FeeTooLowToCompete'],
  ['later', 'Too Many Requests'],
  ['later', 'Your app has exceeded its compute units per second capacity.'],
  ['usedUp', 'OldNonce, Current nonce: 7, nonce of rejected tx: 5.'],
  ['usedUp', 'Transaction nonce is too low. Try incrementing the nonce.'],
  ['never', 'There is another transaction with same nonce in the queue. Try increasing the gas price.'],
  ['never', 'transaction underpriced: gas tip cap 1000000000, minimum needed 25000000000'],
  ['never', 'Gas price below configured minimum gas price'],
  ['never', "Sender doesn't have enough funds to send tx"],
  ['never', 'tx fee (1.20 ether) exceeds the configured cap (1.00 ether)'],
  ['never', 'Transaction gas limit exceeds block gas limit'],
  ['never', 'invalid chain id for signer: have 1 want 5'],
  [undefined, 'Internal error'],
  [undefined, 'request timed out'],
])('%s: "%s"', (kind, message) => {
  expect(readNodeRefusal(new JsonRPCResponseError(message))?.kind).toBe(kind)
  // The outer message is a translated one, so the kind can only come from the node's own words
  // inside data.
  const fromServer = new KelvraServerApiError({ message: 'Übersetzt', data: { code: 500, message } })
  expect(readNodeRefusal(fromServer)?.kind).toBe(kind)
  // Whoever stands before the node may have passed the transaction on.
  expect(readNodeRefusal(new ResponseError(message))).toBeUndefined()
})
