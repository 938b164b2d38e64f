import { actionCreators, createTransaction } from '@near-js/transactions'
import { ed25519 } from '@noble/curves/ed25519.js'
import { sha256 } from '@noble/hashes/sha2.js'
import { expect, it } from 'vitest'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { createDeviceVault, testDeviceParams as deviceParams } from '../../testing/createDeviceVault'
import { serializeTransaction } from '../transactions/encodedTx'
import { readPublicKey } from '../core/publicKey'
import { settings } from '../settings'
import { Vault } from '../Vault'

const { bytesToHex, hexToBytes } = bytesHelpers
const path = "m/44'/397'/0'"
const [ownKey, otherKey] = [new Uint8Array(32).fill(1), new Uint8Array(32).fill(2)]
const address = bytesToHex(ed25519.getPublicKey(ownKey))

const createVault = (key: Uint8Array) =>
  createDeviceVault({
    Vault,
    network: presetNetworksMap.near,
    account: { path, address, pub: address },
    answers: {
      nearGetAddress: async (_connectId, _deviceId, { bundle }) => ({
        success: true,
        payload: bundle.map((item) => ({ ...item, address })),
      }),
      nearSignTransaction: async (_connectId, _deviceId, { rawTx }) => ({
        success: true,
        payload: { signature: bytesToHex(ed25519.sign(sha256(hexToBytes(rawTx)), key)) },
      }),
    },
  })

it('has the accounts of the device, and pays with its signature only', async () => {
  const deriveInfo = settings.accountDeriveInfo.default
  const accounts = await createVault(ownKey).keyring.prepareAccounts({
    deviceParams,
    deriveInfo,
    indexes: [0],
  })
  expect(accounts).toMatchObject([{ path, address, pub: address }])

  const pay = (key: Uint8Array, from = address) => {
    const actions = [actionCreators.transfer(5n)]
    const transaction = createTransaction(
      from,
      readPublicKey(address),
      'b.near',
      1n,
      actions,
      new Uint8Array(32),
    )
    const unsignedTx = { encodedTx: serializeTransaction(transaction) }
    return createVault(key).signTransaction({ unsignedTx, password: '', deviceParams })
  }
  expect((await pay(ownKey)).rawTx).toBeTruthy()
  await expect(pay(otherKey)).rejects.toThrow('isn’t that of')
  await expect(pay(ownKey, 'somebody.near')).rejects.toThrow('The transaction is from somebody.near')
})
