/*
 * Checks where a vault takes its answers from. On a served network each method splits its
 * parameters into a request and call options and hands both to `callServer`; on a custom network
 * the by-RPC methods answer instead. `ask` runs one method against a stubbed server and returns
 * the arguments of the first call, for the test to compare.
 */
import { expect, it, vi } from 'vitest'
import { UnknownBalanceError } from '@shared/errors'
import { createTestVault, createVaultBackground, networkId } from '../testing/testVault'

const ask = async (run: (vault: ReturnType<typeof createTestVault>) => Promise<unknown>) => {
  const callServer = vi.fn().mockResolvedValue('reply')
  // Checks the envelope for each method run through `ask`: the bare reply must come back wrapped
  // in two levels of `data`.
  expect(await run(createTestVault({ services: { callServer } }))).toEqual({ data: { data: 'reply' } })
  return callServer.mock.calls[0]
}

it('asks the server about the account', async () => {
  const { signal } = new AbortController()
  const options = { accountId: 'a', signal }
  const request = { networkId, accountAddress: '0xa', withNonce: true }
  expect(await ask((vault) => vault.fetchAccountDetails({ ...options, ...request }))).toEqual([
    'fetchAccount',
    request,
    options,
  ])
  const transaction = { networkId, txid: '0x1' }
  expect(await ask((vault) => vault.fetchAccountHistoryDetail({ ...options, ...transaction }))).toEqual([
    'fetchHistoryDetail',
    transaction,
    options,
  ])
  // `JSON.parse` returns `any`, so a list with a hole and a number gets past the type check. Of
  // its three items only '0xt' is a string and reaches the server.
  const contractList = JSON.parse('["0xt", null, 7]')
  const requestApiParams = { networkId, contractList }
  expect(await ask((vault) => vault.fetchTokenList({ ...options, requestApiParams }))).toEqual([
    'fetchTokenList',
    { networkId, contractList: ['0xt'] },
    { ...options, query: { flag: '' } },
  ])
  const search = { networkId, keywords: 'usd' }
  expect(await ask((vault) => vault.fetchTokenDetails({ ...options, ...search }))).toEqual([
    'fetchTokenDetails',
    search,
    options,
  ])
})

it('leaves networks that the server doesn’t know to their node', async () => {
  const { serviceNetwork } = createVaultBackground()
  const vault = createTestVault({
    services: { serviceNetwork: { ...serviceNetwork, isCustomNetwork: async () => true } },
  })
  // The base `getRpcClient` rejects with this error, so a custom network has no account details
  // until a by-RPC method or the client is overridden, as happens next.
  await expect(vault.fetchAccountDetails({ networkId })).rejects.toThrow(UnknownBalanceError)
  const answer = { data: { data: { address: '0xa' } } }
  vault.fetchAccountDetailsByRpc = async () => answer
  // `toBe` compares identity: the node's answer already has the server's form and must not be
  // wrapped again.
  expect(await vault.fetchAccountDetails({ networkId })).toBe(answer)
})
