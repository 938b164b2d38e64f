import { expect, it } from 'vitest'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { createVault } from '../createVault'
import { createVaultBackground } from '../testing/testVault'

const word = `0x${'6'.padStart(64, '0')}`
const metadata = Array.from(Buffer.from('{"decimals":6,"symbol":"USDT"}'))
const coin = { decimals: 6, name: 'Tether', symbol: 'USDT', description: '', id: null, iconUrl: null }
const { apt: aptos, cfx, eth, near, sui, trx } = presetNetworksMap

/** What each node is asked of a token, and what it says. */
const questions: [network: { id: string }, address: string, asked: string, answer: unknown][] = [
  [eth, '0xdac17f958d2ee523a2206206994597c13d831ec7', '0x313ce567', word],
  [trx, 'TR7NHqjeKQxGTCi8q8ZY4pL8otSzgjLj6t', '0xa614f803b6fd780986a42c78ec9c7f77e6ded13c', word],
  [cfx, 'cfx:acf2rcsh8payyxpg6xj7b0ztswwh81ute60tsw35j7', 'cfx_call', word],
  [near, 'usdt.tether-token.near', 'ft_metadata', { result: metadata }],
  [sui, '0xdba::usdt::USDT', 'suix_getCoinMetadata', coin],
  [aptos, '0xf22b::asset::USDT', '/accounts/0xf22b/resource/0x1%3A%3Acoin', { data: { decimals: 6 } }],
  [aptos, '0x357b', '/accounts/0x357b/resource/0x1%3A%3Afungible', { data: { decimals: 6 } }],
]

it.each(questions)(
  'counts tokens as the chain does, whatever a server says: $0.id $1',
  async (network, ...token) => {
    const [address, asked, answer] = token
    const known = createVaultBackground()
    const state = { isReachable: false }
    const backgroundApi = createVaultBackground({
      serviceToken: {
        getToken: async () => ({ address, symbol: 'USDT', name: 'Tether', decimals: 4, isNative: false }),
      },
      serviceCustomRpc: { ...known.serviceCustomRpc, getCustomRpcForNetwork: async () => undefined },
      serviceAccountProfile: {
        ...known.serviceAccountProfile,
        sendProxyRequest: async ({ body }) => {
          if (!state.isReachable) throw new Error('No node')
          expect(JSON.stringify(body)).toContain(asked)
          return [answer]
        },
      },
    })
    const vault = await createVault({
      backgroundApi,
      networkId: network.id,
      accountId: '',
      isChainOnly: true,
    })
    expect((await vault.getToken(address))?.decimals).toBe(4)
    state.isReachable = true
    expect((await vault.getToken(address))?.decimals).toBe(6)
    // Once is enough.
    state.isReachable = false
    expect((await vault.getToken(address))?.decimals).toBe(6)
  },
)
