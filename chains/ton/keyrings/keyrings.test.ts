import { ed25519 } from '@noble/curves/ed25519.js'
import { Cell } from '@ton/core'
import { expect, it } from 'vitest'
import { EMessageTypesTon } from '@shared/enums/messageTypes'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import type { HardwareSdk } from '../../base/types'
import { createDeviceVault, testDeviceParams as deviceParams } from '../../testing/createDeviceVault'
import { genAddressFromPublicKey } from '../addresses/walletV4R2'
import { buildMessageBytes } from '../messages/buildMessageBytes'
import { settings } from '../settings'
import { Vault } from '../Vault'

const { bytesToHex, bytesToText, hexToBytes } = bytesHelpers
const path = "m/44'/607'/0'"
const [ownKey, otherKey] = [new Uint8Array(32).fill(1), new Uint8Array(32).fill(2)]
const publicKey = bytesToHex(ed25519.getPublicKey(ownKey))
const { nonBounceAddress: address, bounceAddress } = genAddressFromPublicKey(publicKey)

/** A device that has this key, and reads what it signs with the chain's own library. */
function createDevice(key: Uint8Array, answers: Partial<HardwareSdk> = {}) {
  return createDeviceVault({
    Vault,
    network: presetNetworksMap.ton,
    account: { path, address, pub: publicKey },
    answers: {
      allNetworkGetAddress: async (_connectId, _deviceId, { bundle }) => ({
        success: true,
        payload: bundle.map((item) => ({
          ...item,
          // The address of another version of the wallet.
          payload: { address: 'UQother', publicKey: bytesToHex(ed25519.getPublicKey(key)) },
        })),
      }),
      tonSignTransaction: async (_connectId, _deviceId, { rawTx }) => {
        const cell = Cell.fromBoc(Buffer.from(rawTx, 'hex'))[0]
        const signature = bytesToHex(ed25519.sign(Uint8Array.from(cell?.hash() ?? []), key))
        return { success: true, payload: { signature } }
      },
      tonSignProof: async (_connectId, _deviceId, { appdomain, comment, expireAt: timestamp }) => {
        const unsignedMsg = {
          type: EMessageTypesTon.SIGN_PROOF,
          message: bytesToText(hexToBytes(comment)),
          payload: { appDomain: bytesToText(hexToBytes(appdomain)), timestamp },
        }
        const bytes = buildMessageBytes({ unsignedMsg, signerAddress: address })
        return { success: true, payload: { signature: bytesToHex(ed25519.sign(bytes, key)) } }
      },
      ...answers,
    },
  })
}

it('has the accounts of the device’s keys, whatever address it writes', async () => {
  const deriveInfo = settings.accountDeriveInfo.default
  const accounts = await createDevice(ownKey).keyring.prepareAccounts({
    deviceParams,
    deriveInfo,
    indexes: [0],
  })
  expect(accounts).toMatchObject([{ path, address, pub: publicKey }])
})

it('pays with the device’s signature, and refuses that of another key', async () => {
  const pay = (key: Uint8Array, from = bounceAddress) => {
    const encodedTx = { from, sequenceNo: 0, validUntil: 1_800_000_000, messages: [{ address, amount: '5' }] }
    return createDevice(key).signTransaction({ unsignedTx: { encodedTx }, password: '', deviceParams })
  }
  const { txid, rawTx } = await pay(ownKey)
  expect(Cell.fromBase64(rawTx).hash().toString('hex')).toBe(txid)
  await expect(pay(otherKey)).rejects.toThrow('isn’t that of')
  const stranger = genAddressFromPublicKey(bytesToHex(ed25519.getPublicKey(otherKey))).bounceAddress
  await expect(pay(ownKey, stranger)).rejects.toThrow('The transaction is from')
})

it('proves whose account it is, also to a site without a name, and signs nothing else', async () => {
  const prove = (appDomain: string) => ({
    type: EMessageTypesTon.SIGN_PROOF,
    message: 'nonce-1',
    payload: { isProof: true, timestamp: 1_700_000_000, appDomain },
  })
  const sign = (messages: ReturnType<typeof prove>[], device = createDevice(ownKey)) =>
    device.keyring.signMessage({ messages, password: '', deviceParams })

  for (const unsignedMsg of [prove('example.org'), prove('')]) {
    const [signature = ''] = await sign([unsignedMsg])
    const bytes = buildMessageBytes({ unsignedMsg, signerAddress: address })
    expect(ed25519.verify(hexToBytes(signature), bytes, hexToBytes(publicKey))).toBe(true)
  }
  const proof = prove('example.org')
  await expect(sign([proof, proof])).rejects.toThrow('Unsupported message count')
  await expect(sign([{ ...proof, type: EMessageTypesTon.SIGN_DATA }])).rejects.toThrow(
    'Unsupported message type',
  )
  await expect(sign([proof], createDevice(otherKey))).rejects.toThrow('isn’t that of')
  const silent = createDevice(ownKey, { tonSignProof: async () => ({ success: true, payload: {} }) })
  await expect(sign([proof], silent)).rejects.toThrow('Failed to sign message')
})
