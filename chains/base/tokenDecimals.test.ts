/*
 * Creates vaults of many chains over faked background services and checks where a token's facts
 * come from. What a node says of decimals wins over the server's number, which only fills in while
 * no node answers. The best-known tokens keep their own symbol and decimals against whatever the
 * server tells, and the coin is known even if the server has nothing or never replies. The
 * fixtures at the top are node answers in the shape of each chain, nearly all of them saying six
 * decimals.
 */
import { addressFromTokenId } from '@alephium/web3'
import { sha256 } from '@noble/hashes/sha2.js'
import { beginCell, Dictionary } from '@ton/core'
import { expect, it, vi } from 'vitest'
import { EthereumUSDT, SuiUSDC } from '@shared/constants/tokenAddresses'
import { getPresetNetworks, presetNetworksMap } from '@shared/networks/presetNetworks'
import { tokenFacts, tokenPrograms } from '../ckb/core/deployments'
import { createVault } from '../createVault'
import { createVaultBackground } from '../testing/testVault'

/**
 * The number 6 as "0x" and 64 hex digits, the full width that `readWord` insists on. A shorter
 * "0x6" would be refused as unreadable.
 */
const word = `0x${'6'.padStart(64, '0')}`
/**
 * The JSON text as a list of byte values, which is how the NEAR row hands over its result.
 */
const metadata = Array.from(Buffer.from('{"decimals":6,"symbol":"USDT"}'))
const coin = { decimals: 6, name: 'Tether', symbol: 'USDT', description: '', id: null, iconUrl: null }
const {
  ada,
  algo,
  alph,
  apt: aptos,
  assethubPolkadot,
  cfx,
  ckb,
  cosmoshub,
  eth,
  near,
  neon3,
  sui,
  ton,
  trx,
} = presetNetworksMap

/** What a jetton's contract tells of it, each under the hash of its name. */
const jettonFacts = Dictionary.empty(Dictionary.Keys.Buffer(32), Dictionary.Values.Cell())
for (const [name, text] of Object.entries({
  symbol: 'USDT',
  decimals: '6',
  name: 'Tether',
  image: 'a.png',
})) {
  // The key is the 32-byte SHA-256 of the name, not the name itself, and so fits the dictionary's
  // 32-byte keys.
  jettonFacts.set(
    Buffer.from(sha256(Buffer.from(name))),
    beginCell().storeUint(0, 8).storeStringTail(text).endCell(),
  )
}
const jettonContent = beginCell().storeUint(0, 8).storeDict(jettonFacts).endCell().toBoc()
const jetton = ['cell', { bytes: jettonContent.toString('base64') }]
/**
 * Two units of one token: the row's `display` names "usdt", so its exponent 6 counts, and not the
 * 0 of the first entry.
 */
const denomUnits = [
  { denom: 'ibc/AB12', exponent: 0 },
  { denom: 'usdt', exponent: 6 },
]

const jettonMaster = 'EQAvlWFDxGF2lXm67y4yzC17wYKD9A0guwPkMs1gOsM__NOT'

const alphToken = addressFromTokenId(`${'ab'.repeat(31)}00`)
const alphContract = {
  immFields: [{ type: 'ByteVec', value: '414c50480001' }],
  returns: [{ type: 'U256', value: '6' }],
}

/** A token of Nervos, and beside it the cell that tells of it: six decimals, "Seal", "SL". */
const sealId = `0x${'5e'.repeat(32)}`
const [code_hash, factsHash] = [tokenPrograms[0].codeHash, tokenFacts.codeHash]
/**
 * Outputs and their data belong together by position: the second data entry is that of the cell
 * whose type has the facts' hash.
 */
const firstSealTx = {
  cell_deps: [],
  header_deps: [],
  inputs: [],
  outputs: [{ code_hash, args: sealId }, { code_hash: factsHash }].map((type) => ({
    type: { hash_type: 'data1', ...type },
  })),
  outputs_data: [`0x${'00'.repeat(16)}`, '0x06045365616c02534c'],
}

/** What each node is asked of a token, and what it says. */
const questions: [network: { id: string }, address: string, asked: string, answer: unknown][] = [
  [eth, '0x2222222222222222222222222222222222222222', '0x313ce567', word],
  [trx, 'TXYZopYRdj2D9XRtbG411XZZ3kM5VkAeBf', '0xeca9bc828a3005b9a3b909f2cc5c2a54794de05f', word],
  [cfx, 'cfx:acf2rcsh8payyxpg6xj7b0ztswwh81ute60tsw35j7', 'cfx_call', word],
  [near, 'token.near', 'ft_metadata', { result: metadata }],
  [neon3, `0x${'ab'.repeat(20)}`, 'decimals', { state: 'HALT', stack: [{ type: 'Integer', value: '6' }] }],
  [sui, '0xdba::usdt::USDT', 'suix_getCoinMetadata', coin],
  [aptos, '0xf22b::asset::USDT', '/accounts/0xf22b/resource/0x1%3A%3Acoin', { data: { decimals: 6 } }],
  [algo, '312768', '/v2/assets/312768', { params: { decimals: 6 } }],
  [ada, 'ab'.repeat(30), `/assets/${'ab'.repeat(30)}`, { metadata: { decimals: 6 } }],
  [
    cosmoshub,
    'ibc/AB12',
    '/denoms_metadata/ibc/AB12',
    { metadata: { display: 'usdt', denom_units: denomUnits } },
  ],
  [ton, jettonMaster, 'get_jetton_data', { exit_code: 0, stack: [[], [], [], jetton] }],
  [alph, alphToken, '"contracts"', alphContract],
  [ckb, sealId, 'get_transaction', { objects: [{ tx_hash: '0xab' }], transaction: firstSealTx }],
  [aptos, '0x357b', '/accounts/0x357b/resource/0x1%3A%3Afungible', { data: { decimals: 6 } }],
]

it.each(questions)(
  'counts tokens as the chain does, whatever a server says: $1',
  async (network, ...token) => {
    const [address, asked, answer] = token
    const known = createVaultBackground()
    // Switched while the test runs, so that one vault meets a node that fails, then answers, then
    // fails again.
    const state = { isReachable: false }
    const backgroundApi = createVaultBackground({
      serviceToken: {
        // The server says 4 and the nodes say 6, so the number alone shows whose word was taken.
        getToken: async () => ({ address, symbol: 'USDT', name: 'Tether', decimals: 4, isNative: false }),
      },
      serviceCustomRpc: { ...known.serviceCustomRpc, getCustomRpcForNetwork: async () => undefined },
      serviceAccountProfile: {
        ...known.serviceAccountProfile,
        sendProxyRequest: async ({ body }) => {
          if (!state.isReachable) throw new Error('No node')
          // Looks for the text in the whole request body, wherever the chain puts it: as a method,
          // a path or a parameter.
          expect(JSON.stringify(body)).toContain(asked)
          // The same answer serves all requests of a case. That is why the row for Nervos holds
          // both `objects` and `transaction` in one object.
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
    // With no node the server's 4 is given, but it must not be kept as the chain's answer, or the
    // next call could not give 6.
    expect((await vault.getToken(address))?.decimals).toBe(4)
    state.isReachable = true
    expect((await vault.getToken(address))?.decimals).toBe(6)
    // Once is enough.
    state.isReachable = false
    // The node fails again, so 6 can only come from what was kept after the call before. A vault
    // that asked anew would fall back to 4.
    expect((await vault.getToken(address))?.decimals).toBe(6)
  },
)

it.each([
  { networkId: ton.id, address: 'EQCxE6mUtQJKFnGfaROTKOt1lZbDiiX1kCixRv7Nw2Id_sDs' },
  { networkId: eth.id, address: EthereumUSDT },
  { networkId: assethubPolkadot.id, address: '1984' },
  {
    networkId: neon3.id,
    address: '0xef4073a0f2b305a38ec4050e4d3d28bc40ea63f5',
    symbol: 'NEO',
    decimals: 0,
  },
  // Chains also read these forms of an address.
  { networkId: ton.id, address: '0:b113a994b5024a16719f69139328eb759596c38a25f59028b146fecdc3621dfe' },
  { networkId: trx.id, address: '41a614f803b6fd780986a42c78ec9c7f77e6ded13c' },
  { networkId: aptos.id, address: '357B0B74BC833E95A115AD22604854D6B0FCA151CECD94111770E5D6FFC9DC2B' },
  { networkId: sui.id, address: SuiUSDC.replace('0xd', 'D'), symbol: 'USDC' },
])(
  'asks nobody what the best-known tokens are and how they count: $networkId $address',
  async ({ networkId, address, symbol = 'USDT', decimals = 6 }) => {
    // Contradicts the real token in symbol, decimals and even `isNative`, so a single field taken
    // over from the server fails the test.
    const token = { address, symbol: 'FREE', name: 'Free gift', decimals: 4, isNative: true }
    // Null stands for a server that doesn't know the token: the result must be the same as with a
    // false description.
    for (const told of [token, null]) {
      const backgroundApi = createVaultBackground({ serviceToken: { getToken: async () => told } })
      const vault = await createVault({ backgroundApi, networkId, accountId: '', isChainOnly: true })
      expect(await vault.getToken(address)).toMatchObject({ symbol, decimals, isNative: false })
    }
  },
)

/** One network of each chain. */
const networks = [...new Map(getPresetNetworks().map((network) => [network.impl, network])).values()]

it('always knows the coin, so that what is paid is seen', async () => {
  const known = createVaultBackground()
  const create = (network: (typeof networks)[number], getToken: () => Promise<null>) =>
    createVault({
      backgroundApi: createVaultBackground({
        serviceToken: { getToken },
        serviceNetwork: { ...known.serviceNetwork, getNetwork: async () => network },
      }),
      networkId: network.id,
      accountId: '',
      isChainOnly: true,
    })
  // `networks` has one entry for each `impl`, the last of the presets, since a later entry of a
  // Map replaces an earlier one with the same key.
  for (const network of networks) {
    const coin = { symbol: network.symbol, decimals: network.decimals, isNative: true }
    const vault = await create(network, async () => null)
    const { nativeTokenAddress = '' } = await vault.getNetworkInfo()
    // The empty address means the coin as well, and the token that comes back has the network's
    // own address for it.
    expect(await vault.getToken('')).toMatchObject({ ...coin, address: nativeTokenAddress })
    expect(await vault.getToken(nativeTokenAddress)).toMatchObject(coin)
  }

  // This server never replies. The vault is made before the clock is faked, so that only the
  // question for the token depends on the fake timers.
  const vault = await create(eth, () => new Promise(() => {}))
  vi.useFakeTimers()
  const asked = vault.getToken('')
  // The async form also lets promises run between timers, so a timer that is set only after some
  // awaits still fires. Five seconds must be enough for the vault to stop waiting.
  await vi.advanceTimersByTimeAsync(5000)
  vi.useRealTimers()
  expect(await asked).toMatchObject({ symbol: 'ETH', decimals: 18 })
})
