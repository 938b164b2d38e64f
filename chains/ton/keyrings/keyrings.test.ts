import { ed25519 } from '@noble/curves/ed25519.js'
import { hexToBytes } from '@noble/hashes/utils.js'
import { Cell } from '@ton/core'
import { expect, it } from 'vitest'
import type { PhraseName } from '@simulated-device/firmware/publishedPhrases'
import { createDeviceSdk } from '@simulated-device/testing/createDeviceSdk'
import { EMessageTypesTon } from '@shared/enums/messageTypes'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import type { HardwareSdk } from '../../base/types'
import { createDeviceVault, testDeviceParams as deviceParams } from '../../testing/createDeviceVault'
import { genAddressFromPublicKey } from '../addresses/walletV4R2'
import { buildMessageBytes } from '../messages/buildMessageBytes'
import { settings } from '../settings'
import { Vault } from '../Vault'

const path = "m/44'/607'/0'"
/**
 * The key that the default phrase has at this path. With another phrase the device signs with a
 * different key, while the account keeps this one.
 */
const publicKey = '7952e94118f34607c75e23258dd9220d66ccac5a3ee074125c25068e8107bfbf'
const { nonBounceAddress: address, bounceAddress } = genAddressFromPublicKey(publicKey)

/**
 * The given answers are spread last, so they replace single methods of the simulated device and
 * leave the others working.
 */
const createDevice = (phrase: PhraseName = 'abandon … about', answers: Partial<HardwareSdk> = {}) =>
  createDeviceVault({
    Vault,
    network: presetNetworksMap.ton,
    account: { path, address, pub: publicKey },
    answers: { ...createDeviceSdk({ phrase }), ...answers },
  })

it('has the accounts of the device’s keys, whatever address it writes', async () => {
  const { keyring } = createDevice(undefined, {
    // Only the address in this answer is false. The account must come out with the address written
    // from the public key, so 'UQother' may not appear in it.
    allNetworkGetAddress: async (_connectId, _deviceId, { bundle }) => ({
      success: true,
      // The address of another version of the wallet.
      payload: bundle.map((item) => ({ ...item, success: true, payload: { address: 'UQother', publicKey } })),
    }),
  })
  const deriveInfo = settings.accountDeriveInfo.default
  const accounts = await keyring.prepareAccounts({ deviceParams, deriveInfo, indexes: [0] })
  expect(accounts).toMatchObject([{ path, address, pub: publicKey }])
})

it('pays with the device’s signature, and refuses that of another key', async () => {
  // The sender is given in bounceable form although the account has the other one, so a payment
  // also shows that the two count as the same account.
  const pay = (phrase?: PhraseName, from = bounceAddress) => {
    const encodedTx = { from, sequenceNo: 0, validUntil: 1_800_000_000, messages: [{ address, amount: '5' }] }
    return createDevice(phrase).signTransaction({ unsignedTx: { encodedTx }, password: '', deviceParams })
  }
  const { txid, rawTx } = await pay()
  // Another library reads the transaction, so the id doesn't rest on this project's own cell code
  // alone.
  expect(Cell.fromBase64(rawTx).hash().toString('hex')).toBe(txid)
  await expect(pay('test … junk')).rejects.toThrow('isn’t that of')
  // The address of an unrelated key: here the device is the right one, and the sender is what gets
  // refused.
  const stranger = genAddressFromPublicKey('ab'.repeat(32)).bounceAddress
  await expect(pay(undefined, stranger)).rejects.toThrow('The transaction is from')
})

it('proves whose account it is, also to a site without a name, and signs nothing else', async () => {
  const prove = (appDomain: string) => ({
    type: EMessageTypesTon.SIGN_PROOF,
    message: 'nonce-1',
    payload: { isProof: true, timestamp: 1_700_000_000, appDomain },
  })
  const sign = (messages: ReturnType<typeof prove>[], device = createDevice()) =>
    device.keyring.signMessage({ messages, password: '', deviceParams })

  // An empty site name is still a string, so buildMessageBytes takes it and the proof holds a
  // domain of length 0.
  for (const unsignedMsg of [prove('example.org'), prove('')]) {
    const [signature = ''] = await sign([unsignedMsg])
    // Built anew from the same message, so the device and this code must agree on each byte of the
    // proof.
    const bytes = buildMessageBytes({ unsignedMsg, signerAddress: address })
    expect(ed25519.verify(hexToBytes(signature), bytes, hexToBytes(publicKey))).toBe(true)
  }
  const proof = prove('example.org')
  await expect(sign([proof, proof])).rejects.toThrow('Unsupported message count')
  await expect(sign([{ ...proof, type: EMessageTypesTon.SIGN_DATA }])).rejects.toThrow(
    'Unsupported message type',
  )
  // The device answers with a signature, but that of another phrase's key, so the failure comes
  // from verifying it.
  await expect(sign([proof], createDevice('test … junk'))).rejects.toThrow('isn’t that of')
  // It reports success and yet gives no signature, so the success flag alone isn't enough.
  const silent = createDevice(undefined, {
    tonSignProof: async () => ({ success: true, payload: { signature: '' } }),
  })
  await expect(sign([proof], silent)).rejects.toThrow('Failed to sign message')
})
