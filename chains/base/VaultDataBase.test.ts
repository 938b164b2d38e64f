import axios from 'axios'
import { expect, it } from 'vitest'
import { createTestVault, createVaultBackground, networkId } from '../testing/testVault'

const ask = async (run: (vault: ReturnType<typeof createTestVault>) => Promise<unknown>) => {
  const sent: unknown[] = []
  const client = axios.create({
    baseURL: 'http://server',
    adapter: async (config) => {
      const { method, data = '{}' } = config
      const walletType = config.headers.get('wallet-type')
      sent.push({ method, url: client.getUri(config), body: JSON.parse(data), walletType })
      return { data: { code: 0, data: 'reply' }, status: 200, statusText: '', headers: {}, config }
    },
  })
  const vault = createTestVault({
    services: {
      serviceAccountProfile: {
        ...createVaultBackground().serviceAccountProfile,
        getClient: async () => client,
        _getWalletTypeHeader: async ({ accountId = '' }) => ({ 'wallet-type': accountId }),
      },
    },
  })
  expect(await run(vault)).toMatchObject({ data: { data: 'reply' } })
  return sent[0]
}

it('asks the server about the account', async () => {
  const request = { accountId: 'a', networkId, accountAddress: '0xa', xpub: undefined, withNonce: true }
  expect(await ask((vault) => vault.fetchAccountDetails(request))).toEqual({
    method: 'get',
    url: 'http://server/wallet/v1/account/get-account?networkId=evm--1&accountAddress=0xa&withNonce=true',
    body: {},
    walletType: 'a',
  })
  expect(
    await ask((vault) => vault.fetchAccountHistoryDetail({ accountId: 'a', networkId, txid: '0x1' })),
  ).toMatchObject({ url: 'http://server/wallet/v1/account/history/detail?networkId=evm--1&txid=0x1' })
  const contractList = JSON.parse('["0xt", null, 7]')
  const requestApiParams = { networkId, contractList }
  expect(await ask((vault) => vault.fetchTokenList({ accountId: 'a', requestApiParams }))).toMatchObject({
    method: 'post',
    url: 'http://server/wallet/v1/account/token/list?flag=',
    body: { networkId, contractList: ['0xt'] },
  })
  expect(
    await ask((vault) => vault.fetchTokenDetails({ accountId: 'a', networkId, keywords: 'usd' })),
  ).toMatchObject({
    url: 'http://server/wallet/v1/account/token/search',
    body: { networkId, keywords: 'usd' },
  })
})

it('leaves networks that the server doesn’t know to their node', async () => {
  const { serviceNetwork } = createVaultBackground()
  const vault = createTestVault({
    services: { serviceNetwork: { ...serviceNetwork, isCustomNetwork: async () => true } },
  })
  const answer = { data: { data: { address: '0xa' } } }
  vault.fetchAccountDetailsByRpc = async () => answer
  expect(await vault.fetchAccountDetails({ networkId })).toBe(answer)
})
