/*
 * Checks the indexer client against a real HTTP server on this machine instead of a mocked
 * transport. Each test sets `answer` before it calls the client, and the server notes in `asked`
 * what reached it, so both the request and the reading of the reply are covered.
 */
import http from 'node:http'
import type { AddressInfo } from 'node:net'
import { text } from 'node:stream/consumers'
import { afterAll, beforeAll, beforeEach, expect, it } from 'vitest'
import { InvalidTransferValue } from '@shared/errors'
import { ClientBtc } from './ClientBtc'

let asked: { method?: string; url?: string; body: string }[] = []
let answer: unknown
const endpoint = http.createServer(async (request, response) => {
  asked.push({ method: request.method, url: request.url, body: await text(request) })
  // Refusals go out with status 400, which shows that the client reads the words in the body in
  // spite of the status.
  const isRefusal = typeof answer === 'object' && answer !== null && 'error' in answer
  response.writeHead(isRefusal ? 400 : 200).end(JSON.stringify(answer))
})
let client: ClientBtc

beforeAll(async () => {
  // Port 0 lets the system choose a free one, which is read back for the client's address.
  await new Promise<void>((resolve) => endpoint.listen(0, '127.0.0.1', resolve))
  // The slash at the end must be cut off by the client, or the request would go to `//api/v2`.
  client = new ClientBtc(`http://127.0.0.1:${(endpoint.address() as AddressInfo).port}/`)
})
beforeEach(() => {
  asked = []
})
afterAll(() => endpoint.close())

it.each([
  [
    { bestHeight: 850_000, coin: 'Bitcoin' },
    { bestBlockNumber: 850_000, isReady: true, coin: 'Bitcoin' },
  ],
  [
    { bestHeight: 0, coin: 'Testnet' },
    { bestBlockNumber: 0, isReady: false, coin: 'Testnet' },
  ],
  [{ coin: 'Testnet' }, { isReady: false }],
])('reads the state %j', async (blockbook, info) => {
  answer = { blockbook }
  // Without `bestHeight` the number is `NaN`; only `isReady` is compared in that case.
  expect(await client.getInfo()).toMatchObject(info)
  expect(asked).toMatchObject([{ method: 'GET', url: '/api/v2' }])
})

it('sends short transactions in the path and long ones in the body', async () => {
  answer = { result: 'id' }
  // 499 characters are the most that go into the path, and 500 are the first to need a body.
  const [short, long] = ['1'.repeat(499), '1'.repeat(500)]
  expect(await client.broadcastTransaction(short)).toBe('id')
  expect(await client.broadcastTransaction(long)).toBe('id')
  expect(asked).toEqual([
    { method: 'GET', url: `/api/v2/sendtx/${short}`, body: '' },
    { method: 'POST', url: '/api/v2/sendtx/', body: long },
  ])
})

it('tells a refusal from a transaction that was sent before', async () => {
  // The first payment that ever was.
  const txid = 'f4184fc596403b9d638783cf57adfe4c75c605f6356fbc91338530e9831e9e16'
  const rawTx =
    '0100000001c997a5e56e104102fa209c6a852dd90660a20b2d9c352423edce25857fcd3704000000004847304402204e45e16932b8af514961a1d3a1a25fdf3f4f7732e9d624c6c61548ab5fb8cd410220181522ec8eca07de4860a4acdd12909d831cc56cbbac4622082221a8768d1d0901ffffffff0200ca9a3b00000000434104ae1a62fe09c5f51b13905f07f06b99a2f7159b2225f374cd378d71302fa28414e7aab37397f554a7df5f142c21c1b7303b8a0626f1baded5c72a704f7e6cd84cac00286bee0000000043410411db93e1dcdb8a016b49840f8c53bc1eb68a382e97b1482ecad7b148a6909a5cb2e0eaddfb84ccf9744464f82e160bfa9b8b64f9d4c03f999b8643f656b412a3ac00000000'
  // The server gives no id here, so the expected one can only be computed from the raw
  // transaction.
  answer = { error: '-27: transaction already in block chain' }
  expect(await client.broadcastTransaction(rawTx)).toBe(txid)
  answer = { error: '-26: dust' }
  await expect(client.broadcastTransaction(rawTx)).rejects.toThrow(InvalidTransferValue)
  // The code -26 alone doesn't mean dust: other refusals under it keep the node's words.
  answer = { error: '-26: min relay fee not met' }
  await expect(client.broadcastTransaction(rawTx)).rejects.toThrow('-26: min relay fee not met')
  // Neither a result nor an error: this must reject, since nobody knows then whether the payment
  // went out.
  answer = {}
  await expect(client.broadcastTransaction(rawTx)).rejects.toThrow('gave no transaction id')
})
