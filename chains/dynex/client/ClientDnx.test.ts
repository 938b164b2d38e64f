/*
 * Checks the requests that ClientDnx makes and how it reads the answers, with the platform's
 * sender replaced so that nothing goes out.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { platform } from '@platform/index'
import { ClientDnx } from './ClientDnx'

afterEach(() => void vi.restoreAllMocks())

function answerWith(answer: object) {
  // Refusals come with status 200 as well, so only the JSON in the body can tell them from
  // success.
  const body = new TextEncoder().encode(JSON.stringify(answer))
  return vi
    .spyOn(platform.requests, 'send')
    .mockImplementation(async ({ url }) => ({ url, status: 200, headers: {}, body }))
}

it('sends through a node, which says in its answer whether it took the transaction', async () => {
  // The slash at the end must not lead to a double one in the request below.
  const client = new ClientDnx({ url: 'https://node.example/' })
  const requests = answerWith({ status: 'OK' })
  expect(await client.broadcastTransaction({ rawTx: 'ab' })).toBe('OK')
  expect(requests.mock.calls[0]?.[0]).toMatchObject({
    url: 'https://node.example/sendrawtransaction',
    body: '{"tx_as_hex":"ab","do_not_relay":false}',
  })
  answerWith({ status: 'Failed' })
  await expect(client.broadcastTransaction({ rawTx: 'ab' })).rejects.toThrow('Failed to send transaction')
  answerWith({ jsonrpc: '2.0', id: 0, result: { count: 7 } })
  expect(await client.getBlockCount()).toBe(7)
})
