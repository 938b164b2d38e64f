/*
 * Puts the vault in front of a user's own node whose HTTP answers are made up. `answerWith`
 * replaces `platform.requests.send`, and a later call replaces the earlier answers, so the steps
 * of the test have to stay in this order: status of the node, broadcast, refusal.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { platform } from '@platform/index'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { createDeviceVault } from '../../testing/createDeviceVault'
import { Vault } from '../Vault'

afterEach(() => void vi.restoreAllMocks())

const rpcUrl = 'https://node.example/'
const vault = createDeviceVault({
  Vault,
  network: presetNetworksMap.alph,
  account: { path: "m/44'/1234'/0'" },
  answers: {},
})

/** By the path of the question. */
const answerWith = (answers: Record<string, object>) =>
  vi.spyOn(platform.requests, 'send').mockImplementation(async ({ url }) => {
    // A path without a listed answer gets a `detail`, still with status 200. The client takes that
    // for a failure, so a forgotten path shows up as an error.
    const answer = answers[new URL(url).pathname] ?? { detail: `No answer to ${url}` }
    return { url, status: 200, headers: {}, body: new TextEncoder().encode(JSON.stringify(answer)) }
  })

it('works with a node of the user’s own, unless it belongs to another network', async () => {
  const height = { '/blockflow/chain-info': { currentHeight: 9 } }
  answerWith({ ...height, '/infos/chain-params': { networkId: 0 } })
  const ask = () => vault.getCustomRpcEndpointStatus({ rpcUrl, validateChainId: true })
  expect(await ask()).toMatchObject({ bestBlockNumber: 9 })
  answerWith({ ...height, '/infos/chain-params': { networkId: 1 } })
  // The height is the same as before and `networkId` alone went from 0 to 1, so it is the network
  // that is refused.
  await expect(ask()).rejects.toThrow('Invalid chainId')

  const signedTx = { txid: 'ab', rawTx: '{"unsignedTx":"01","signature":"02"}', encodedTx: undefined }
  const account = { accountId: vault.accountId, networkId: vault.networkId, accountAddress: '' }
  const send = () =>
    vault.broadcastTransactionFromCustomRpc({ ...account, signedTx, customRpcInfo: { rpc: rpcUrl } })
  const requests = answerWith({ '/transactions/submit': { txId: 'ab' } })
  expect(await send()).toMatchObject({ txid: 'ab' })
  // The signed text has to reach the node as it is, not wrapped or written anew.
  expect(requests.mock.lastCall?.[0].body).toBe(signedTx.rawTx)
  answerWith({ '/transactions/submit': { detail: 'Failed in validating tx ab due to NonExistInput: 01' } })
  const refusal: unknown = await send().catch((error) => error)
  // The text also says "Failed in validating", which fits a final refusal. The spent input has to
  // win.
  expect(vault.readRefusal(refusal)?.kind).toBe('usedUp')
})
