/*
 * Tests `ClientAda` against a mocked `platform.requests.send`, so nothing goes over the network.
 * One test checks the request that is sent, the other how bad answers become errors that
 * `readNodeRefusal` can sort.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { platform } from '@platform/index'
import { readNodeRefusal } from '../payments/readNodeRefusal'
import { ClientAda } from './ClientAda'

afterEach(() => vi.restoreAllMocks())

const answer = (text: string, status = 200) =>
  vi.spyOn(platform.requests, 'send').mockImplementation(async ({ url }) => ({
    status,
    headers: {},
    url,
    body: new TextEncoder().encode(text),
  }))
/**
 * The trailing slash is deliberate: the URL expected below has just one slash before `tx/submit`.
 */
const client = new ClientAda('https://node.example/api/v0/')

it('hands a transaction to the user’s endpoint as bytes', async () => {
  const send = answer('"ab12"')
  expect(await client.submitTx('84a0')).toBe('ab12')
  expect(send.mock.calls[0]?.[0]).toMatchObject({
    url: 'https://node.example/api/v0/tx/submit',
    headers: { 'content-type': 'application/cbor' },
    body: Uint8Array.of(0x84, 0xa0),
  })
})

// The last column is the kind of refusal; undefined means an error that isn't recognized as one,
// as for a page of HTML even with status 200.
it.each([
  ['{"status_code":400,"message":"… (ConwayUtxowFailure (UtxoFailure (BadInputsUTxO …"}', 400, 'later'],
  ['{"message":{"contents":"ConwayMempoolFailure \\"All inputs are spent.\\""}}', 400, 'later'],
  ['"(ConwayUtxowFailure (UtxoFailure (FeeTooSmallUTxO (Mismatch"', 400, 'never'],
  ['{"message":"Mempool is full"}', 425, 'later'],
  ['<html>', 502, undefined],
  ['<html>', 200, undefined],
])('takes %s (%s) for no success', async (text, status, kind) => {
  answer(text, status)
  const error: unknown = await client.submitTx('').catch((reason: unknown) => reason)
  expect(error).toBeInstanceOf(Error)
  expect(readNodeRefusal(error)?.kind).toBe(kind)
})
