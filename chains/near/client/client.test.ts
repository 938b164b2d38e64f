/*
 * Checks what is made of a NEAR node's answers, with the platform's sender replaced by one that
 * gives fixed JSON-RPC bodies. An answer set by answerWith or failWith holds for the requests
 * after it until the next one takes its place, so the order of lines within a test matters.
 * ClientNear is asked through a custom node in the settings, NearRpcClient directly.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { platform } from '@platform/index'
import { createVaultBackground } from '../../testing/testVault'
import { readNodeRefusal } from '../payments/readNodeRefusal'
import { ClientNear } from './ClientNear'
import { NearRpcClient } from './NearRpcClient'

afterEach(() => void vi.restoreAllMocks())

const rpc = 'https://node.example/key?of=mine'

/** As nodes write it. */
function answerWith(answer: object) {
  const body = new TextEncoder().encode(JSON.stringify({ jsonrpc: '2.0', id: 0, ...answer }))
  return vi
    .spyOn(platform.requests, 'send')
    .mockImplementation(async ({ url }) => ({ url, status: 200, headers: {}, body }))
}
const failWith = (name: string, data: unknown) =>
  answerWith({
    error: { name: 'HANDLER_ERROR', cause: { name, info: {} }, code: -32_000, message: 'Server error', data },
  })

const known = createVaultBackground()
const client = new ClientNear({
  networkId: 'near--0',
  backgroundApi: {
    ...known,
    serviceCustomRpc: {
      ...known.serviceCustomRpc,
      getCustomRpcForNetwork: async () => ({ rpc, enabled: true }),
    },
  },
})
const find = () => client.findTransaction({ txid: 'a', address: 'b' })

it('takes only a clear “no” for one', async () => {
  failWith('UNKNOWN_TRANSACTION', "Transaction a doesn't exist")
  expect(await find()).toBe(false)
  answerWith({ result: { final_execution_status: 'INCLUDED' } })
  expect(await find()).toBe(true)
  // The second sentence says “does not exist” of the method, not of the transaction. Read as a
  // “no”, it would make a payment that may be in a block look lost.
  for (const words of ['Timeout', 'The method tx does not exist']) {
    failWith('TIMEOUT_ERROR', words)
    await expect(find()).rejects.toThrow()
  }
  // A result alone proves nothing: INCLUDED above counts as found, NONE has to throw.
  answerWith({ result: { final_execution_status: 'NONE' } })
  await expect(find()).rejects.toThrow()

  failWith('UNKNOWN_ACCOUNT', 'account b does not exist while viewing')
  expect(await client.checkAccountExists('b')).toBe(false)
  failWith('UNAVAILABLE_SHARD', 'The node does not track the shard')
  await expect(client.checkAccountExists('b')).rejects.toThrow()
})

// The message is “Server error” in each row, so only the fields can tell them apart. The first row
// holds InvalidTxError as well as InvalidNonce, and the narrower name has to win.
it.each([
  [{ TxExecutionError: { InvalidTxError: { InvalidNonce: { ak_nonce: 5, tx_nonce: 5 } } } }, 'usedUp'],
  [{ TxExecutionError: { InvalidTxError: { NotEnoughBalance: {} } } }, 'never'],
  [{ TxExecutionError: { InvalidTxError: 'Expired' } }, 'later'],
  [{ TxExecutionError: { InvalidTxError: 'InvalidSignature' } }, 'never'],
])('knows by the fields of an answer why the node refuses: %j means "%s"', async (data, kind) => {
  const requests = failWith('INVALID_TRANSACTION', data)
  const error: unknown = await new NearRpcClient(rpc).broadcastTransaction('AA==').catch((reason) => reason)
  expect(readNodeRefusal(error)?.kind).toBe(kind)
  expect(requests.mock.calls[0]?.[0].url).toBe(rpc)
})
