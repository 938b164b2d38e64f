import { ed25519 } from '@noble/curves/ed25519.js'
import { encodeAddress, makePaymentTxnWithSuggestedParamsFromObject, verifyBytes } from 'algosdk'
import { expect, it } from 'vitest'
import { encryptImportedCredential } from '@secret/index'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { createDeviceVault, testDeviceParams as deviceParams } from '../../testing/createDeviceVault'
import { createNetworkInfo } from '../../testing/createPhraseSigner'
import { writeEncodedTx } from '../transactions/encodedTx'
import { MAINNET_GENESIS_HASH } from '../core/genesisHash'
import { scope } from '../core/scope'
import { settings } from '../settings'
import { Vault } from '../Vault'

const { bytesToHex, hexToBytes, toBuffer, utf8ToBytes } = bytesHelpers
const path = "m/44'/283'/0'/0'/0'"
const [ownKey, otherKey] = [new Uint8Array(32).fill(1), new Uint8Array(32).fill(2)]
const getAddress = (key: Uint8Array) => encodeAddress(ed25519.getPublicKey(key))
const address = getAddress(ownKey)
const buildTx = (sender: string, genesis = MAINNET_GENESIS_HASH) =>
  makePaymentTxnWithSuggestedParamsFromObject({
    sender,
    receiver: getAddress(otherKey),
    amount: 5,
    suggestedParams: {
      fee: 1000,
      flatFee: true,
      minFee: 1000,
      firstValid: 1,
      lastValid: 9,
      genesisHash: toBuffer(genesis, 'base64'),
    },
  })

/** It signs what its screen could show. */
function createDevice(key: Uint8Array) {
  return createDeviceVault({
    Vault,
    network: presetNetworksMap.algo,
    account: { path, address },
    answers: {
      algoGetAddress: async (_connectId, _deviceId, { bundle }) => ({
        success: true,
        payload: bundle.map((item) => ({ path: item.path, address: getAddress(key) })),
      }),
      algoSignTransaction: async (_connectId, _deviceId, { path: asked, rawTx }) => {
        const message = Uint8Array.from([...utf8ToBytes('TX'), ...hexToBytes(rawTx)])
        return { success: true, payload: { path: asked, signature: bytesToHex(ed25519.sign(message, key)) } }
      },
    },
  })
}

it('signs on a device for its own address and with its own key only', async () => {
  const sign = (key: Uint8Array, sender: string, genesis?: string) =>
    createDevice(key).signTransaction({
      unsignedTx: { encodedTx: writeEncodedTx(buildTx(sender, genesis)) },
      password: '',
      deviceParams,
    })
  expect(await sign(ownKey, address)).toMatchObject({ txid: buildTx(address).txID() })
  await expect(sign(otherKey, address)).rejects.toThrow('isn’t that of')
  await expect(sign(ownKey, getAddress(otherKey))).rejects.toThrow(`not from ${address}`)
  const testnet = 'SGO1GKSzyE7IEPItTxCByw9x8FmnrCDexi9/cOUJOiI='
  await expect(sign(ownKey, address, testnet)).rejects.toThrow('for another network')

  const deriveInfo = settings.accountDeriveInfo.default
  if (!deriveInfo) throw new Error('No template')
  const accounts = await createDevice(ownKey).keyring.prepareAccounts({
    deviceParams,
    deriveInfo,
    indexes: [0],
  })
  expect(accounts).toMatchObject([{ path, address, pub: bytesToHex(ed25519.getPublicKey(ownKey)) }])
})

it('signs messages as other wallets do', async () => {
  const password = 'correct horse'
  const credential = { privateKey: bytesToHex(ownKey) }
  const signature = await scope.imported.signMessage({
    networkInfo: createNetworkInfo(presetNetworksMap.algo),
    password,
    credentials: { imported: await encryptImportedCredential({ credential, password }) },
    account: { path: '', address },
    unsignedMsg: { type: '', message: 'Grüezi' },
  })
  expect(verifyBytes(utf8ToBytes('Grüezi'), toBuffer(signature, 'base64'), address)).toBe(true)
})
