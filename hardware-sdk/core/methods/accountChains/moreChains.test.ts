/*
 * Runs methods of several chains against a simulated device and checks what they return, what they
 * send and how they fail. A runner is made with handlers, one for each message type that a test
 * expects, and gives back run and the list of sent messages. Handlers play the device's side, even
 * over several steps, and an empty sent list proves that a call was refused before the device
 * heard of it. The cases dwell on defaults, old firmware, long data and incomplete answers.
 */
import { expect, it } from 'vitest'
import type { DeviceHandlers } from '@simulated-device/firmware/DeviceSide'
import { createMethodRunner, exampleFeatures } from '@simulated-device/testing/createMethodRunner'
import { AlephiumGetAddress } from './alephium'
import { BenfenSignTransaction } from './benfen'
import { KaspaGetAddress, KaspaSignTransaction } from './kaspa'
import { NeoGetAddress } from './neo'
import { NexaSignTransaction } from './nexa'
import { NostrGetPublicKey, NostrSignEvent } from './nostr'
import { PolkadotGetAddress } from './polkadot'
import { TonGetAddress } from './ton'

const path = "m/44'/1'/0'/0/0"

// A missing group is asked for as 0, null means that no group is named, and a number goes through
// as it is.
it.each([
  [undefined, 0],
  [null, undefined],
  [2, 2],
])('asks Alephium for an address of group %s', async (group, target_group) => {
  const handlers: DeviceHandlers = {
    AlephiumGetAddress: async () => ({ type: 'AlephiumAddress', message: { address: 'own' } }),
  }
  const { run, sent } = createMethodRunner({ handlers })
  expect(await run(AlephiumGetAddress, { path, group })).toEqual({ path, address: 'own' })
  const [question] = sent
  // The type is compared first so that TypeScript knows the message's fields. For another type the
  // expression is false, which equals none of the expected values, not even undefined.
  expect(question?.type === 'AlephiumGetAddress' && question.message.target_group).toBe(target_group)
})

it('asks no device for Kaspa’s plain key that is too old to have it', async () => {
  // Between the two limits: new enough for a usual address, but older than the 4.14.0 that a plain
  // key needs.
  const older = { ...exampleFeatures, kelvra_firmware_version: '4.13.0' }
  const { run, sent } = createMethodRunner({ features: older })
  expect(await run(KaspaGetAddress, { bundle: [{ path }, { path, useTweak: true }] })).toHaveLength(2)
  // Forgets the two requests that went through, so that the last check covers just the refused
  // calls.
  sent.length = 0
  const bundle = [{ path }, { path, useTweak: false }]
  await expect(run(KaspaGetAddress, { bundle })).rejects.toThrow('4.14.0')
  const terms = { version: 0, sigHashType: 1, lockTime: 0 }
  const output = { script: 'ab', satoshis: '5' }
  const input = { path, prevTxId: 'ab', outputIndex: 0, sequenceNumber: 0, output }
  const payment = { ...terms, useTweak: false, inputs: [input], outputs: [output] }
  await expect(run(KaspaSignTransaction, payment)).rejects.toThrow('4.14.0')
  expect(sent).toEqual([])
})

// Sizes are counted in hex digits, two to a byte. 1024 bytes fit into the first piece of 2048
// digits; 1500 bytes make 3000 digits, so 952 are left for a second one.
it.each([
  [1024, [2048]],
  [1500, [2048, 952]],
])('brings %i bytes to Benfen in pieces', async (length, sizes) => {
  const got: number[] = []
  const handlers: DeviceHandlers = {
    BenfenSignTx: async ({ data_length = 0, data_initial_chunk = '', coin_type }, device) => {
      expect(coin_type).toBe('6266')
      got.push(data_initial_chunk.length)
      // data_length is the size of the whole transaction in bytes, so the simulated device asks
      // again only if the first piece can't have held it all.
      if (data_length > 1024) {
        const request = { type: 'BenfenTxRequest' as const, message: { data_length: 1024 } }
        got.push((await device.ask(request, 'BenfenTxAck')).message.data_chunk?.length ?? 0)
      }
      // The longer case ends with an empty message on purpose: after all pieces are sent, the
      // missing signature still has to be noticed.
      return { type: 'BenfenSignedTx', message: length === 1024 ? { signature: '01' } : {} }
    },
  }
  const { run } = createMethodRunner({ handlers })
  const call = run(BenfenSignTransaction, { path, rawTx: 'ab'.repeat(length), coinType: 'bf' })
  // An end without a signature is none.
  if (length === 1024) expect(await call).toEqual({ signature: '01' })
  else await expect(call).rejects.toThrow("Field 'signature'")
  expect(got).toEqual(sizes)
})

it('signs Nexa’s inputs in the order in which the device asks for them', async () => {
  // Both handlers take from this one queue. The first call brings input 0 and is answered with a
  // request for 2, then 2 is answered with a request for 1, and undefined ends the exchange.
  const requests = [2, 1, undefined]
  const sign = async () => {
    const request_index = requests.shift()
    return request_index === undefined
      ? ({ type: 'NexaSignedTx', message: { signature: 'ff' } } as const)
      : ({ type: 'NexaTxInputRequest', message: { signature: `0${request_index}`, request_index } } as const)
  }
  const { run, sent } = createMethodRunner({ handlers: { NexaSignTx: sign, NexaTxInputAck: sign } })
  const inputs = ['aa', 'bb', 'cc'].map((message) => ({ path, message, prefix: 'nexa' }))
  // The digits in the signatures name the input asked for next, not the signed one: '02' came in
  // answer to input 0. Results stay in signing order, hence 0, 2, 1.
  expect(await run(NexaSignTransaction, { inputs })).toEqual([
    { index: 0, signature: '02' },
    { index: 2, signature: '01' },
    { index: 1, signature: 'ff' },
  ])
  expect(sent.map(({ message }) => 'raw_message' in message && message.raw_message)).toEqual([
    'aa',
    'cc',
    'bb',
  ])
  // The queue is empty by now. With three inputs the highest index is 2, so 3 points just past the
  // end.
  requests.push(3)
  await expect(run(NexaSignTransaction, { inputs })).rejects.toThrow('an input that there isn’t')
  const silent = createMethodRunner({
    handlers: { NexaSignTx: async () => ({ type: 'NexaSignedTx', message: {} }) },
  })
  await expect(silent.run(NexaSignTransaction, { inputs })).rejects.toThrow('signature is not valid')
})

it('takes only whole events for Nostr, and paths of its accounts', async () => {
  const event = { kind: 1, created_at: 1, tags: [['t', 5]], content: '' }
  const { run, sent } = createMethodRunner()
  // Null, an object and a list are each put where a tag's value belongs. The number 5 in the event
  // above isn't among the wrong ones.
  const wrong = [null, {}, []].map((item) => ({ ...event, tags: [['t', item]] }))
  for (const other of [...wrong, { ...event, created_at: undefined }]) {
    await expect(run(NostrSignEvent, { path, event: other })).rejects.toThrow("Can't serialize event")
  }
  // The event is a good one here, so the error can only stem from the path, which has four levels.
  // Asking for a public key, further down, works even with a single level.
  await expect(run(NostrSignEvent, { path: "m/44'/1237'/0'/0", event })).rejects.toThrow('Not a valid path')
  expect(sent).toEqual([])
  expect(await run(NostrGetPublicKey, { path: "m/44'" })).toMatchObject({ path: "m/44'" })
})

// The same message is given to both chains, once with an address but no key, once with neither.
// The first must succeed with the key fields still present, the second must fail over the address.
it('takes an address without a key, but no key without an address', async () => {
  const handlers = (message: { address?: string }): DeviceHandlers => ({
    PolkadotGetAddress: async () => ({ type: 'PolkadotAddress', message }),
    NeoGetAddress: async () => ({ type: 'NeoAddress', message }),
  })
  const polkadot = { path, prefix: '0', network: 'polkadot' }
  const { run } = createMethodRunner({ handlers: handlers({ address: 'own' }) })
  expect(await run(PolkadotGetAddress, polkadot)).toEqual({ path, address: 'own', pub: '', publicKey: '' })
  expect(await run(NeoGetAddress, { path })).toEqual({ path, address: 'own', pub: '' })
  const silent = createMethodRunner({ handlers: handlers({}) })
  await expect(silent.run(PolkadotGetAddress, polkadot)).rejects.toThrow("Field 'address'")
  await expect(silent.run(NeoGetAddress, { path })).rejects.toThrow("Field 'address'")
})

// Confirmation is expected only for a list with an item to be shown. A single address doesn't
// count, even if it is to be shown, nor does a list that shows nothing.
it.each([
  [{ path, showOnKelvra: true }, false],
  [{ bundle: [{ path }, { path, showOnKelvra: true }] }, true],
  [{ bundle: [{ path }] }, false],
])('lets the owner confirm TON’s addresses in a list (%#)', (params, shouldConfirm) => {
  // Built without a runner, because the flag is settled in init and no device has to answer.
  const method = new TonGetAddress({ id: 1, type: '', payload: { method: 'tonGetAddress', ...params } })
  method.init()
  expect(method.shouldConfirm).toBe(shouldConfirm)
})
