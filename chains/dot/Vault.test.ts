/*
 * Runs the Polkadot vault end to end against a simulated asset hub chain and a simulated signing
 * device. The services given to the vault pass its node requests to `chain`, while the device's
 * answers come from `createVault`. The tests share that one `chain`, so balances and flags set on
 * it belong to the whole module, whereas vaults are made afresh.
 */
import { ed25519 } from '@noble/curves/ed25519.js'
import { expect, it } from 'vitest'
import { createDeviceSdk } from '@simulated-device/testing/createDeviceSdk'
import { Expect24WordsMnemonicError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { NodeProxyRequest } from '@shared/types/nodeProxy'
import { createPolkadotChain } from '../../tests/support/createPolkadotChain'
import { createDeviceVault, testDeviceParams as deviceParams } from '../testing/createDeviceVault'
import { createVaultBackground } from '../testing/testVault'
import { writeAddress } from './addresses/dotAddress'
import { derivationHdLedger } from './core/derivationHdLedger'
import { settings } from './settings'
import { Vault } from './Vault'

const { bytesToHex, hexToBytes } = bytesHelpers
const chain = createPolkadotChain('assetHub')
const path = "m/44'/354'/0'/0'/0'"
/**
 * The account is made from the first key alone. The second stands for a device whose signatures
 * don't fit that account.
 */
const [ownKey, otherKey] = [new Uint8Array(32).fill(1), new Uint8Array(32).fill(2)]
const publicKey = bytesToHex(ed25519.getPublicKey(ownKey))
const address = writeAddress({ publicKey, prefix: 0 })
const place = { prefix: '0', network: 'polkadot-assethub' }

const known = createVaultBackground()
const services = {
  simpleDb: {
    ...known.simpleDb,
    localTokens: { getTokens: async () => [], getNetworkTokens: async () => ({}) },
  },
  serviceAccountProfile: {
    ...known.serviceAccountProfile,
    // Gives one answer per request, in the order of the batch. `Object` turns absent params into
    // an empty object, so the chain can read fields from them.
    sendProxyRequest: async ({ body }: { body: NodeProxyRequest[] }) =>
      body.map(({ params }) => chain.callNode(Object(params))),
  },
  serviceCustomRpc: { ...known.serviceCustomRpc, getCustomRpcForNetwork: async () => undefined },
}

/**
 * The key decides nothing but the signature: account and address stay those of `ownKey` whichever
 * key is passed.
 */
const createVault = (key: Uint8Array) =>
  createDeviceVault({
    Vault,
    network: chain.network,
    account: { path, address, pub: publicKey },
    services,
    answers: {
      ...createDeviceSdk({
        handlers: {
          PolkadotGetAddress: async (question) => {
            expect(question).toMatchObject(place)
            return { type: 'PolkadotAddress', message: { address } }
          },
        },
      }),
      polkadotSignTransaction: async (_connectId, _deviceId, { rawTx, ...request }) => {
        expect(request).toMatchObject({ path, ...place })
        // Signs the bytes that the hex text stands for, not the text. The 00 put before the
        // signature marks it as ed25519, which makes 65 bytes with the 64 of the signature.
        const signature = bytesToHex(ed25519.sign(hexToBytes(rawTx), key))
        return { success: true, payload: { path, signature: `00${signature}` } }
      },
    },
  })

it('has the accounts of the device, and pays with its signature only', async () => {
  const deriveInfo = settings.accountDeriveInfo.default
  const accounts = await createVault(ownKey).keyring.prepareAccounts({
    deviceParams,
    deriveInfo,
    indexes: [0],
  })
  expect(accounts).toMatchObject([{ path, address, pub: publicKey }])

  chain.give(address, '10')
  const pay = async (key: Uint8Array) => {
    const vault = createVault(key)
    const to = writeAddress({ publicKey: '22'.repeat(32), prefix: 0 })
    const unsignedTx = await vault.buildUnsignedTx({ transfersInfo: [{ from: address, to, amount: '1' }] })
    return vault.signTransaction({ unsignedTx, password: '', deviceParams })
  }
  const { rawTx, txid } = await pay(ownKey)
  // The id that the vault worked out by itself has to equal the one that the chain gives for the
  // same bytes.
  expect(chain.callNode({ method: 'author_submitExtrinsic', params: [rawTx] })).toBe(txid)
  await expect(pay(otherKey)).rejects.toThrow('isn’t that of')
})

it('finds the keys that older devices have of a phrase', () => {
  const mnemonic = `${'abandon '.repeat(23)}art`
  // By another implementation.
  const publicKeys = {
    [mnemonic]: '72da49ceecffb0fb4d2ef490f14b54b6cebbf29abf9b728f1e5f5b0c47863db4',
    [`${mnemonic} secret`]: '40ab3f30e0d78f4ef725e6636f5e14bdb885e956faf892d6ed1aea647409a975',
  }
  // The second phrase has a passphrase as its 25th word and must lead to another key. The phrase
  // further down has 11 + 1 = 12 words and must be refused.
  for (const [phrase, expected] of Object.entries(publicKeys)) {
    expect(derivationHdLedger({ mnemonic: phrase, path }).publicKey).toBe(expected)
  }
  expect(() => derivationHdLedger({ mnemonic: `${'abandon '.repeat(11)}about`, path })).toThrow(
    Expect24WordsMnemonicError,
  )
})

it('finds the assets of an account where only a node tells of them', async () => {
  chain.give(address, '10')
  const vault = createVault(ownKey)
  const requestApiParams = { networkId: chain.networkId, accountAddress: address, hiddenTokens: ['7'] }
  const { tokens } = (await vault.fetchTokenListByRpc({ requestApiParams })).data.data
  const found = tokens.data.map(({ $key, ...token }) => ({ ...token, ...tokens.map[$key] }))
  // For arrays `toMatchObject` compares the length too, so a third token, such as the hidden 7,
  // would fail the test.
  expect(found).toMatchObject([
    { address: 'DOT', symbol: 'DOT', isNative: true, balanceParsed: chain.readCoins(address) },
    { address: '1985', name: 'Ünlike Polkadot', decimals: 6, isNative: false, balanceParsed: '5' },
  ])
  // The deposit has to stay for the asset's sake.
  chain.give(address, '10').consumers = 1
  const { data } = (await vault.fetchAccountDetailsByRpc(requestApiParams)).data
  expect(data.frozenBalanceParsed).toBe('0.01')
})

it.each([false, true])(
  'prices a transaction by the node (one that prices calls only: %s)',
  async (isPricingCallsOnly) => {
    // The flag stays on the shared chain, so each case sets it explicitly. Both ways of pricing
    // must lead to the same fee.
    Object.assign(chain.polkadot, { isPricingCallsOnly })
    const vault = createVault(ownKey)
    const transfersInfo = [{ from: address, to: address, amount: '1' }]
    const { encodedTx } = await vault.buildEstimateFeeParams(await vault.buildUnsignedTx({ transfersInfo }))
    const { data } = (await vault.estimateFeeByRpc({ networkId: chain.networkId, encodedTx })).data
    // The limit carries the fee in the smallest units and the price is one such unit: 156000000 ×
    // 0.0000000001 = 0.0156 DOT.
    expect(data.gas).toMatchObject([{ gasPrice: '0.0000000001', gasLimit: '156000000' }])
  },
)
