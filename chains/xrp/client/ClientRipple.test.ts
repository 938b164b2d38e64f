/*
 * Checks how a node's answers to a submitted payment are sorted: sent, refused with a known kind,
 * or refused without one. No request leaves the test, because the platform's send function is
 * replaced by one that gives a prepared answer. The last test goes through the vault, to see that
 * a custom node's network number is compared with that of the network.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { platform } from '@platform/index'
import { KelvraServerApiError } from '@shared/errors'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { createDeviceVault } from '../../testing/createDeviceVault'
import { readNodeRefusal } from '../payments/readNodeRefusal'
import { Vault } from '../Vault'
import { ClientRipple } from './ClientRipple'

// The replaced send function is shared by the tests, so it is put back after each one.
afterEach(() => void vi.restoreAllMocks())

const rpcUrl = 'https://node.example'
const answer = (result: Record<string, unknown>) => {
  const body = new TextEncoder().encode(JSON.stringify({ result }))
  vi.spyOn(platform.requests, 'send').mockResolvedValue({ url: '', status: 200, headers: {}, body })
}

/** Nodes tell the id also of what they refuse. */
const submit = (result: Record<string, unknown>) => {
  // The hash is there in every case, so only the result code can decide whether the payment counts
  // as sent.
  answer({ tx_json: { hash: 'AB' }, ...result })
  return new ClientRipple(rpcUrl).broadcastTransaction('12')
}

it.each(['tesSUCCESS', 'terQUEUED', 'tefALREADY', 'tecUNFUNDED_PAYMENT'])(
  'counts "%s" as sent',
  async (engine_result) => {
    expect(await submit({ engine_result })).toBe('AB')
  },
)

// The last column is the kind that readNodeRefusal reads from the error. "terRETRY" is an error
// too, but has no kind.
it.each([
  ['tefPAST_SEQ', 'This sequence number has already passed.', 'usedUp'],
  ['terPRE_SEQ', 'Missing/inapplicable prior transaction.', 'later'],
  ['telINSUF_FEE_P', 'Fee insufficient.', 'never'],
  ['temBAD_FEE', 'Invalid fee, negative or not XRP.', 'never'],
  ['terRETRY', 'Retry transaction.', undefined],
])('never counts "%s" as sent', async (engine_result, engine_result_message, kind) => {
  // If the payment were taken as sent, this would be the text "AB" and fail the match below.
  const error: unknown = await submit({ engine_result, engine_result_message }).catch((reason) => reason)
  expect(error).toMatchObject({ message: `${engine_result} ${engine_result_message}` })
  expect(readNodeRefusal(error)?.kind).toBe(kind)
})

it('takes the failure of a server in between for no refusal: the payment may have arrived', () => {
  const message = 'Service temporarily unavailable'
  expect(readNodeRefusal(new KelvraServerApiError({ message }))).toBeUndefined()
})

it('refuses a node of a test network, where the same accounts are', async () => {
  const vault = createDeviceVault({
    Vault,
    network: presetNetworksMap.xrp,
    account: { path: '' },
    answers: {},
  })
  const measure = (info: Record<string, unknown>) => {
    // The same answer serves the question for the height and the one for the network number, so it
    // holds the fields of both.
    answer({ ledger_current_index: 5, info })
    return vault.getCustomRpcEndpointStatus({ rpcUrl, validateChainId: true })
  }
  // A node that tells no number is accepted like one that tells 0; only a differing number is
  // refused.
  for (const info of [{}, { network_id: 0 }])
    expect(await measure(info)).toMatchObject({ bestBlockNumber: 5 })
  await expect(measure({ network_id: 1 })).rejects.toThrow('Invalid chainId')
})
