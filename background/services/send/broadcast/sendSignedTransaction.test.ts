/*
 * Runs sendSignedTransaction under a fake clock against a vault whose broadcast and lookup are
 * replaced by the answers a case needs. The send helper turns success and failure alike into a
 * plain outcome, and notes attempts and elapsed fake seconds, so a case can check how long the
 * user waited and what they were told.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { createTestBackground } from '@background/testing/createTestBackground'
import { vaultFactory } from '@chains/vaultFactory'
import { RequestError } from '@platform/ports/requests'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { SendOutcomeUnknown } from './SendOutcomeUnknown'
import { sendSignedTransaction } from './sendSignedTransaction'

const accountAddress = '0xf39fd6e51aad88f6f4ce6ab8827279cfffb92266'
const account = { accountId: `watching--60--${accountAddress}`, networkId: presetNetworksMap.eth.id }
const signedTx = { txid: '0xab', rawTx: '0x01', encodedTx: {} }

// Promises stay real; only timers and the date are faked, so waits of many seconds pass at once
// and are still counted.
beforeEach(() => void vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'] }))
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

const lost = async () => {
  throw new RequestError({ kind: 'network', message: 'The connection broke off' })
}
const silent = () => new Promise<never>(() => undefined)
const timedOut = () =>
  new Promise<never>((_, reject) => {
    const error = new RequestError({ kind: 'timeout', message: 'No reply within 10000 ms' })
    setTimeout(() => reject(error), 10_000)
  })

/** What becomes of a payment, and after how many attempts and seconds. */
async function send({
  broadcast,
  isKnown,
}: {
  broadcast: () => Promise<string>
  isKnown: () => Promise<boolean>
}) {
  createTestBackground()
  // sendSignedTransaction fetches its vault itself, so the spies reach it only because getVault
  // gives this same object for the same account and network.
  const vault = await vaultFactory.getVault(account)
  const attempts = vi
    .spyOn(vault, 'broadcastTransaction')
    .mockImplementation(async () => ({ ...signedTx, txid: await broadcast() }))
  vi.spyOn(vault, 'isTransactionKnown').mockImplementation(isKnown)
  const startedAt = Date.now()
  const sending = sendSignedTransaction({ ...account, accountAddress, signedTx }).then(
    ({ txid }) => txid,
    (error: unknown) => error,
  )
  // Measured the moment the sending settles, since timers left over would move the clock further.
  const end = sending.then((outcome) => ({
    outcome,
    attempts: attempts.mock.calls.length,
    seconds: (Date.now() - startedAt) / 1000,
  }))
  await vi.runAllTimersAsync()
  return end
}

it('says soon that nobody can be reached', async () => {
  const offline = await send({ broadcast: lost, isKnown: lost })
  expect(offline.outcome).toBeInstanceOf(SendOutcomeUnknown)
  expect(offline.attempts).toBeGreaterThan(1)
  expect(offline.seconds).toBeLessThan(10)

  // The first reply fails after 10 s, past the 5 s of patience, so there is no second attempt.
  const withoutSignal = await send({ broadcast: timedOut, isKnown: silent })
  expect(withoutSignal.outcome).toBeInstanceOf(SendOutcomeUnknown)
  expect(withoutSignal.seconds).toBeLessThan(20)
})

it('keeps trying for a moment while the network answers that it has nothing', async () => {
  const { outcome, attempts, seconds } = await send({ broadcast: lost, isKnown: async () => false })
  expect(outcome).toBeInstanceOf(RequestError)
  expect(attempts).toBe(6)
  expect(seconds).toBeLessThan(20)
})

it("doesn't take an answer about another transaction for this one's", async () => {
  const wrong = { broadcast: async () => '0xcd' }
  // The id 0xcd fails the check, so the lookup decides: known means sent.
  expect(await send({ ...wrong, isKnown: async () => true })).toMatchObject({ outcome: '0xab', attempts: 1 })
  expect((await send({ ...wrong, isKnown: async () => false })).outcome).toBeInstanceOf(Error)
})
