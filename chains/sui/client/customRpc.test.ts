/*
 * Checks how the vault judges a node of the user's own and sends a transaction through it. The
 * platform's send function is replaced by one that answers by method name, so the vault's own code
 * runs without a network. Both tests share one vault.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { platform } from '@platform/index'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { createVaultBackground } from '../../testing/testVault'
import { readNodeRefusal } from '../payments/readNodeRefusal'
import { Vault } from '../Vault'

// The replaced function belongs to the shared platform object and would otherwise stay replaced
// after a test.
afterEach(() => void vi.restoreAllMocks())

const rpc = 'https://node.example'
const vault = new Vault({
  networkId: presetNetworksMap.sui.id,
  accountId: 'hd-1--a',
  backgroundApi: createVaultBackground(),
})

/** A node of the user's own, which answers each call by its name. */
function answerWith(answers: Record<string, object>) {
  return vi.spyOn(platform.requests, 'send').mockImplementation(async ({ url, body }) => {
    const { method } = JSON.parse(String(body))
    // A method without a prepared answer gets a reply with neither result nor error.
    const text = JSON.stringify({ jsonrpc: '2.0', id: 0, ...answers[method] })
    return { url, status: 200, headers: {}, body: new TextEncoder().encode(text) }
  })
}

it('knows by its first block whether a node is of the main network', async () => {
  const check = (id: string) => {
    // The count is text here, and the number 12 is expected below, so the conversion is tested as
    // well.
    answerWith({ sui_getTotalTransactionBlocks: { result: '12' }, sui_getChainIdentifier: { result: id } })
    return vault.getCustomRpcEndpointStatus({ rpcUrl: rpc, validateChainId: true })
  }
  expect(await check('35834a8a')).toMatchObject({ bestBlockNumber: 12 })
  await expect(check('4c78adac')).rejects.toThrow('Invalid chainId')
})

it('sends the signature beside the bytes, and passes on why a node refuses them', async () => {
  // Sending reads just requestType from this; the bytes come from signedTx.rawTx.
  const encodedTx = { rawTx: '{}', sender: '0x1', requestType: 'WaitForLocalExecution' }
  const signedTx = { txid: 'id', rawTx: 'AA==', signature: 'BB==', publicKey: '01', encodedTx }
  const send = () =>
    vault.broadcastTransactionFromCustomRpc({
      accountId: '',
      networkId: '',
      accountAddress: '',
      customRpcInfo: { rpc },
      signedTx,
    })
  const requests = answerWith({ sui_executeTransactionBlock: { result: { digest: 'id' } } })
  expect(await send()).toEqual(signedTx)
  expect(JSON.parse(String(requests.mock.calls[0]?.[0].body)).params).toEqual([
    'AA==',
    ['BB=='],
    {},
    'WaitForLocalExecution',
  ])
  answerWith({ sui_executeTransactionBlock: { error: { code: -32_002, message: 'Insufficient gas: 1' } } })
  // The rejection is turned into a value, to show that the node's reason can still be read after
  // its way through the vault.
  const error: unknown = await send().catch((reason) => reason)
  expect(readNodeRefusal(error)?.kind).toBe('never')
})
