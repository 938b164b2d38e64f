/*
 * Checks ClientEvm against a local test chain, and the single and batched calls of JsonRPCRequest
 * against small HTTP servers that answer as each case needs. The tests in the first group share
 * one chain and depend on their order: the payment that the first one sends is the balance that
 * the last one reads. The tests after them start a node of their own, and most count or list its
 * requests to show when a batch is split up and when it is given up.
 */
import http from 'node:http'
import type { AddressInfo } from 'node:net'
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { text } from 'node:stream/consumers'
import { Wallet } from 'ethers'
import { afterAll, beforeAll, describe, expect, it } from 'vitest'
import { startAnvil } from '../../../device-host/chains/evm/anvil/startAnvil'
import type { RunningAnvil } from '../../../device-host/chains/evm/anvil/startAnvil'
import { ETranslations } from '@shared/locale/ETranslations'
import { ClientEvm } from './ClientEvm'
import { JsonRPCRequest } from '../../base/nodes/JsonRPCRequest'

/** The first account that the test chain fills. */
const payer = new Wallet('0xac0974bec39a17e36ba4a6b4d238ff944bacb478cbed5efcae784d7bf4f2ff80')
const friend = '0x2222222222222222222222222222222222222222'

describe('a real node', () => {
  let stateDir: string
  let chain: RunningAnvil
  let client: ClientEvm

  beforeAll(async () => {
    stateDir = await mkdtemp(join(tmpdir(), 'client-'))
    chain = await startAnvil({ stateDir })
    client = new ClientEvm(chain.url)
  })
  afterAll(async () => {
    // The chain stops before its directory goes, since that directory holds its state.
    await chain.stop()
    await rm(stateDir, { recursive: true })
  })

  it('tells its chain, takes a transaction once, and says why it refuses one', async () => {
    expect(await client.getChainId()).toEqual({ chainId: 31_337 })
    // A fresh chain is at block 0, and getInfo calls a node ready only above that.
    expect(await client.getInfo()).toEqual({ bestBlockNumber: 0, isReady: false })

    // A plain transfer costs just 21000 gas. The cap of 10 gwei has to cover the chain's base fee,
    // or the payment would not be mined.
    const fees = { gasLimit: 21_000, maxFeePerGas: 10n ** 10n, maxPriorityFeePerGas: 1 }
    const rawTx = await payer.signTransaction({
      type: 2,
      chainId: 31_337,
      nonce: 0,
      to: friend,
      value: 5,
      ...fees,
    })
    const txid = await client.broadcastTransaction(rawTx)
    // The hash comes back before the transaction is sure to be in a block, so the receipt is asked
    // for until it's there. Without this wait, the block number below could still be 0.
    await expect.poll(() => client.call('eth_getTransactionReceipt', [txid])).toMatchObject({ status: '0x1' })
    expect(await client.getInfo()).toEqual({ bestBlockNumber: 1, isReady: true })
    // The same bytes carry nonce 0 again, which is spent by now. The pattern allows for either
    // wording of the refusal.
    await expect(client.broadcastTransaction(rawTx)).rejects.toThrow(/nonce too low|already/)
  })

  it('knows the newer fees as long as its blocks have a base fee', async () => {
    expect(await client.checkEIP1559Support()).toEqual({ isEIP1559FeeEnabled: true })
    // This sets the fee of the next block only, and checkEIP1559Support reads the latest one, so a
    // block has to be mined before the answer changes.
    await client.call('anvil_setNextBlockBaseFeePerGas', ['0x0'])
    await client.call('evm_mine')
    expect(await client.checkEIP1559Support()).toEqual({ isEIP1559FeeEnabled: false })
  })

  it('answers batches in order, with the errors of failed calls in their places', async () => {
    // The 5 wei come from the payment in the first test, so this one fails when run alone.
    const balance = ['eth_getBalance', [friend, 'latest']] as const
    const results = await client.batchCall([balance, ['eth_noSuchThing'], ['eth_chainId']])
    expect(results).toEqual(['0x5', expect.any(Error), '0x7a69'])

    // With the empty group there are 71 groups and 140 calls. Each group gets its own results
    // back, and the empty one keeps its place as an empty list.
    const groups = Array.from({ length: 70 }, () => [balance, ['eth_chainId']] as const)
    const grouped = await client.batchChunkCall([[], ...groups])
    expect(grouped).toEqual([[], ...groups.map(() => ['0x5', '0x7a69'])])
  })
})

/**
 * Port 0 lets the system pick a free one, so nodes don't collide. The request is read to its end
 * before `answer` sees it, which lets a reply depend on what was asked. Whoever starts a node has
 * to close it.
 */
async function startNode(answer: (body: string) => { status: number; body: string }) {
  const node = http.createServer((request, response) => {
    void text(request).then((asked) => {
      const { status, body } = answer(asked)
      response.writeHead(status).end(body)
    })
  })
  await new Promise<void>((resolve) => node.listen(0, '127.0.0.1', resolve))
  const url = `http://127.0.0.1:${(node.address() as AddressInfo).port}`
  return { node, url, client: new JsonRPCRequest(url) }
}

it('reads answers in any order, and failures whatever their status', async () => {
  let answer = { status: 200, body: '' }
  // The function reads the variable at each request, so a new value below changes what the same
  // node says next.
  const { node, client } = await startNode(() => answer)
  const calls = [['a'], ['b'], ['c']] as const

  // An id is the position of its call in the batch: the last entry, with id 0, becomes the first
  // result. A result of null is an answer like others, not a failure.
  answer.body = JSON.stringify([
    { id: 1, result: 'b' },
    { id: 2, error: { message: 'No c' } },
    { id: 0, result: null },
  ])
  expect(await client.batchCall(calls)).toEqual([null, 'b', expect.any(Error)])

  answer = { status: 429, body: JSON.stringify({ id: null, error: { code: -32_005, message: 'Slow down' } }) }
  await expect(client.call('a')).rejects.toThrow('Slow down')
  await expect(client.batchCall(calls)).rejects.toThrow('Slow down')
  // Users read whose words they are, and nothing that nobody said.
  answer = { status: 403, body: JSON.stringify({ message: 'Missing API key' }) }
  // The message is no JSON-RPC error, yet its words are passed on, marked as the node's. An error
  // without words, as in the next case, gets the general key instead.
  const quote = { key: ETranslations.send_node_answer, info: { words: 'Missing API key' } }
  await expect(client.call('a')).rejects.toMatchObject(quote)
  answer = { status: 200, body: JSON.stringify({ id: 0, error: {} }) }
  await expect(client.call('a')).rejects.toMatchObject({ key: ETranslations.send_engine_internal_error })
  answer = { status: 502, body: '<html>' }
  await expect(client.call('a')).rejects.toThrow('status 502')
  node.close()
  await expect(client.call('a')).rejects.toThrow()
  // The constructor itself refuses an address without http in front, before anything is sent.
  expect(() => new JsonRPCRequest('localhost:8545')).toThrow('Invalid rpc url')
})

const refusal = (message: string) => ({ id: null, error: { code: -32_600, message } })

it.each([
  ['an error', 200, refusal('Batches are not allowed')],
  ['a list of one error', 200, [refusal('Batch limit exceeded')]],
  ['one answer only', 200, [{ id: 0, result: 'ok' }]],
  ['answers that name no call', 200, [{ result: 'ok' }, { result: 'ok' }]],
  ['plain text', 200, 'Only one request at a time'],
  ['a status', 413, ''],
])('asks one question after the other where a node refuses a batch with %s', async (_, status, answer) => {
  const asked: string[] = []
  const { node, url, client } = await startNode((body) => {
    // A batch is a JSON list and has no `method`, so the default marks it. Single calls are listed
    // by their names.
    const { method = 'batch' } = JSON.parse(body)
    asked.push(method)
    if (method === 'batch')
      return { status, body: typeof answer === 'string' ? answer : JSON.stringify(answer) }
    const result = method === 'bad' ? refusal('execution reverted') : { id: 0, result: method }
    return { status: 200, body: JSON.stringify(result) }
  })
  const expected = [expect.objectContaining({ message: 'execution reverted' }), 'ok']
  expect(await client.batchCall([['bad'], ['ok']])).toEqual(expected)
  // Other clients of that node know it from then on.
  expect(await new JsonRPCRequest(url).batchCall([['bad'], ['ok']])).toEqual(expected)
  // Five requests, one of them a batch: the first client tries it and then asks twice, while the
  // second one goes straight to its two single calls.
  expect(asked).toEqual(['batch', 'bad', 'ok', 'bad', 'ok'])
  node.close()
})

it.each([
  ['method', 'Method not found', ['a', 'unknown', 'b']],
  ['contract', 'execution reverted', ['unknown', 'a', 'b']],
])('has the other answers of a node that refuses a batch for one %s', async (_, message, methods) => {
  // The word is found in a batch as well as in a single call, so the whole batch fails first, and
  // then only the one call that caused it.
  const { node, client } = await startNode((body) => {
    const answer = body.includes('unknown') ? refusal(message) : { id: 0, result: 'ok' }
    return { status: 200, body: JSON.stringify(answer) }
  })
  const expected = methods.map((method) =>
    method === 'unknown' ? expect.objectContaining({ message }) : 'ok',
  )
  expect(await client.batchCall(methods.map((method) => [method]))).toEqual(expected)
  node.close()
})

it.each([
  [429, 'Slow down'],
  [503, 'Too many requests'],
  [200, JSON.stringify(refusal('You have reached your rate limit'))],
  [200, JSON.stringify([{ id: null, error: { code: 429, message: 'Slow down' } }])],
  [
    200,
    JSON.stringify([
      { id: 0, result: 'ok' },
      { ...refusal('Too many requests'), id: 1 },
    ]),
  ],
])('asks nothing more of a node that wants fewer requests (%i, %s)', async (status, body) => {
  let count = 0
  const { node, client } = await startNode(() => {
    count++
    return { status, body }
  })
  await expect(client.batchCall([['a'], ['b']])).rejects.toThrow()
  // Asking one by one after such an answer would only add to the requests the node complains of.
  // That holds for the last case too, where one of the two calls did get its result.
  expect(count).toBe(1)
  node.close()
})
