import { afterEach, expect, it, vi } from 'vitest'
import { platform } from '@platform/index'
import { readNodeRefusal } from '../payments/readNodeRefusal'
import { ClientCustomRpcAlgo } from './ClientCustomRpcAlgo'

afterEach(() => void vi.restoreAllMocks())

it('asks the user’s own node at its own address, and hears why it refuses', async () => {
  const answers: unknown[] = [{ txId: 'ABC' }, { message: 'transaction already in ledger: ABC' }]
  const send = vi.spyOn(platform.requests, 'send').mockImplementation(async ({ url }) => {
    const body = new TextEncoder().encode(JSON.stringify(answers.shift()))
    return { url, status: 200, headers: {}, body }
  })
  const client = new ClientCustomRpcAlgo('http://localhost:4001/')
  const bytes = Uint8Array.of(1, 2)
  expect(await client.sendRawTransaction(bytes)).toBe('ABC')
  expect(send.mock.calls[0]?.[0]).toMatchObject({ url: 'http://localhost:4001/v2/transactions', body: bytes })
  const error = await client.sendRawTransaction(bytes).catch((reason: unknown) => reason)
  expect(readNodeRefusal(error)).toEqual({ kind: 'known' })
})
