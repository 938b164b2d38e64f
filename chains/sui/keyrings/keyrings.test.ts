import { Ed25519Keypair, Ed25519PublicKey } from '@mysten/sui/keypairs/ed25519'
import { expect, it } from 'vitest'
import { EMessageTypesCommon } from '@shared/enums/messageTypes'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { blake2b } from '@noble/hashes/blake2.js'
import { createDeviceVault, testDeviceParams as deviceParams } from '../../testing/createDeviceVault'
import { settings } from '../settings'
import { buildTransfer } from '../transactions/buildTransfer'
import { Vault } from '../Vault'

const { bytesToHex, hexToBytes, utf8ToBytes } = bytesHelpers
const path = "m/44'/784'/0'/0'/0'"
const [own, other] = [new Ed25519Keypair(), new Ed25519Keypair()]
const pub = bytesToHex(own.getPublicKey().toRawBytes())
const address = own.toSuiAddress()

const sign = async (key: Ed25519Keypair, bytes: Uint8Array) =>
  bytesToHex(await key.sign(blake2b(bytes, { dkLen: 32 })))

/** It adds to a message what stands before one, and to a transaction nothing. */
const createVault = (key: Ed25519Keypair) =>
  createDeviceVault({
    Vault,
    network: presetNetworksMap.sui,
    account: { path, address, pub },
    answers: {
      suiGetPublicKey: async (_connectId, _deviceId, { bundle }) => ({
        success: true,
        payload: bundle.map((item) => ({ ...item, pub })),
      }),
      suiSignTransaction: async (_connectId, _deviceId, { rawTx }) => ({
        success: true,
        payload: { signature: await sign(key, hexToBytes(rawTx)) },
      }),
      suiSignMessage: async (_connectId, _deviceId, { messageHex }) => {
        const message = hexToBytes(messageHex)
        const bytes = Uint8Array.from([3, 0, 0, message.length, ...message])
        return { success: true, payload: { signature: await sign(key, bytes) } }
      },
    },
  })

it('has the accounts of the device', async () => {
  const deriveInfo = settings.accountDeriveInfo.default
  const accounts = await createVault(own).keyring.prepareAccounts({ deviceParams, deriveInfo, indexes: [0] })
  expect(accounts).toMatchObject([{ path, address, pub }])
})

it('pays and signs messages with the signature of the device’s own key only', async () => {
  const pay = (key: Ed25519Keypair, from = address) => {
    const gas = [{ objectId: `0x${'3'.repeat(64)}`, version: '5', digest: '1'.repeat(32) }]
    const tx = buildTransfer({ sender: from, to: other.toSuiAddress(), units: 1n, gas })
    tx.setGasPrice(1)
    tx.setGasBudget(1)
    const unsignedTx = { encodedTx: { rawTx: JSON.stringify(tx.getData()), sender: from } }
    return createVault(key).signTransaction({ unsignedTx, password: '', deviceParams })
  }
  const { rawTx, signature = '' } = await pay(own)
  const publicKey = new Ed25519PublicKey(own.getPublicKey().toRawBytes())
  expect(await publicKey.verifyTransaction(bytesHelpers.toBuffer(rawTx, 'base64'), signature)).toBe(true)
  await expect(pay(other)).rejects.toThrow('isn’t that of')
  await expect(pay(own, other.toSuiAddress())).rejects.toThrow('The transaction is from')

  const message = utf8ToBytes('Grüezi')
  const messages = [{ type: EMessageTypesCommon.HEX_MESSAGE, message: bytesToHex(message) }]
  const signMessage = (key: Ed25519Keypair) =>
    createVault(key).keyring.signMessage({ messages, password: '', deviceParams })
  const [signed = ''] = await signMessage(own)
  expect(await publicKey.verifyPersonalMessage(message, signed)).toBe(true)
  await expect(signMessage(other)).rejects.toThrow('isn’t that of')
})
