import { afterEach, expect, it, vi } from 'vitest'
import { platform } from '@platform/index'
import { KelvraServerApiError } from '@shared/errors'
import { readNodeRefusal } from '../payments/readNodeRefusal'
import { ClientRipple } from './ClientRipple'

afterEach(() => void vi.restoreAllMocks())

/** Nodes tell the id also of what they refuse. */
const submit = (result: Record<string, unknown>) => {
  const text = JSON.stringify({ result: { tx_json: { hash: 'AB' }, ...result } })
  const body = new TextEncoder().encode(text)
  vi.spyOn(platform.requests, 'send').mockResolvedValue({ url: '', status: 200, headers: {}, body })
  return new ClientRipple('https://node.example').broadcastTransaction('12')
}

it.each(['tesSUCCESS', 'terQUEUED', 'tefALREADY', 'tecUNFUNDED_PAYMENT'])(
  'counts "%s" as sent',
  async (engine_result) => {
    expect(await submit({ engine_result })).toBe('AB')
  },
)

it.each([
  ['tefPAST_SEQ', 'This sequence number has already passed.', 'usedUp'],
  ['terPRE_SEQ', 'Missing/inapplicable prior transaction.', 'later'],
  ['telINSUF_FEE_P', 'Fee insufficient.', 'never'],
  ['temBAD_FEE', 'Invalid fee, negative or not XRP.', 'never'],
  ['terRETRY', 'Retry transaction.', undefined],
])('never counts "%s" as sent', async (engine_result, engine_result_message, kind) => {
  const error: unknown = await submit({ engine_result, engine_result_message }).catch((reason) => reason)
  expect(error).toMatchObject({ message: `${engine_result} ${engine_result_message}` })
  expect(readNodeRefusal(error)?.kind).toBe(kind)
})

it('takes the failure of a server in between for no refusal: the payment may have arrived', () => {
  const message = 'Service temporarily unavailable'
  expect(readNodeRefusal(new KelvraServerApiError({ message }))).toBeUndefined()
})
