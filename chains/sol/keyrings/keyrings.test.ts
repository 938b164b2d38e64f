/*
 * Runs the Solana vault against simulated signing devices, one reached through a hardware SDK and
 * one that answers QR requests. Both go through testSigning, which takes a function that makes a
 * vault whose device holds either the account's key or another one. Signatures are checked here
 * with ed25519 against signerAddress, apart from the vault's own check. Each device then has cases
 * of its own: changed text for the first, stale answers and missing accounts for the second.
 */
import { ed25519 } from '@noble/curves/ed25519.js'
import { base58 } from '@scure/base'
import { describe, expect, it } from 'vitest'
import { mnemonicToSeedSync } from '@secret/phrasesAndKeys'
import { createDeviceKeys } from '@simulated-device/air-gap/createDeviceKeys'
import { createDeviceSdk } from '@simulated-device/testing/createDeviceSdk'
import { examplePhrase } from '@simulated-device/testing/createMethodRunner'
import { EMessageTypesSolana } from '@shared/enums/messageTypes'
import { KelvraErrorAirGapAccountNotFound, KelvraErrorAirGapInvalidQrCode } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { testDeviceParams as deviceParams } from '../../testing/createDeviceVault'
import { createAirGapServices, createHardwareSdk } from '../../testing/testDevices'
import { createAccount, createVaultBackground } from '../../testing/testVault'
import type { VaultBackground } from '../../base/types'
import { buildMessageBytes } from '../messages/buildMessageBytes'
import { settings } from '../settings'
import { buildTx } from '../transactions/buildTx'
import { Vault } from '../Vault'
import { EAirGapDataTypeSol } from '@shared/airGap/EAirGapDataTypeSol'

const { bytesToHex, hexToBytes } = bytesHelpers
const networkId = presetNetworksMap.sol.id
const deriveInfo = settings.accountDeriveInfo.default
const path = "m/44'/501'/0'/0'"
const ownKey = createDeviceKeys(mnemonicToSeedSync(examplePhrase)).getKey(path).privateKey
const otherKey = new Uint8Array(32).fill(2)
const getAddress = (key: Uint8Array) => base58.encode(ed25519.getPublicKey(key))
const signerAddress = getAddress(ownKey)
const sign = (data: string, key: Uint8Array) => bytesToHex(ed25519.sign(hexToBytes(data), key))

/**
 * The kind itself reaches the vault only through the account's id, such as hw-1--m/44'/501'/0'/0'.
 * getDBAccount gives this account whatever it is asked for, and services are spread last, so a
 * test's device service replaces a default of the same name.
 */
function createVault(kind: 'hw' | 'qr', services: Partial<VaultBackground>) {
  const known = createVaultBackground()
  const account = createAccount({ id: `${kind}-1--${path}`, path, address: signerAddress, impl: 'sol' })
  const serviceAccount = { ...known.serviceAccount, getDBAccount: async () => account }
  const backgroundApi = { ...known, serviceAccount, ...services }
  const vault = new Vault({ networkId, accountId: account.id, backgroundApi })
  vault.addKeyring()
  return vault
}

const { SIGN_MESSAGE, SIGN_OFFCHAIN_MESSAGE } = EMessageTypesSolana
const messages = [
  { type: SIGN_MESSAGE, message: 'Grüezi' },
  { type: SIGN_OFFCHAIN_MESSAGE, message: 'Grüezi' },
  { type: SIGN_OFFCHAIN_MESSAGE, message: 'hello', applicationDomain: 'abc' },
]

/** What both kinds of devices have to do, and may not. */
function testSigning(createDevice: (isOwn: boolean) => Vault) {
  it('signs its own transactions', async () => {
    // Payer and device key vary separately: the first refusal below has the right payer and a
    // wrong key, the second a wrong payer and the right key.
    const pay = (payer: string, isOwn: boolean) => {
      const lifetime = { recentBlockhash: signerAddress, lastValidBlockHeight: 1 }
      const encodedTx = buildTx({ payer, instructions: [], computeUnitLimit: 450, lifetime })
      return createDevice(isOwn).signTransaction({ unsignedTx: { encodedTx }, password: '', deviceParams })
    }
    const { txid, rawTx } = await pay(signerAddress, true)
    // One signature, and what it is for.
    const wire = bytesHelpers.toBuffer(rawTx, 'base64')
    // Byte 0 is the count, 1, so the signature lies in bytes 1 to 64 and the message starts at 65.
    // A transaction's id is its first signature in base58.
    expect(base58.encode(wire.slice(1, 65))).toBe(txid)
    expect(ed25519.verify(wire.slice(1, 65), wire.slice(65), base58.decode(signerAddress))).toBe(true)
    await expect(pay(signerAddress, false)).rejects.toThrow('isn’t that of')
    await expect(pay(getAddress(otherKey), true)).rejects.toThrow(`not from ${signerAddress}`)
  })

  it('signs messages', async () => {
    const signAll = (isOwn: boolean) =>
      createDevice(isOwn).keyring.signMessage({ messages, password: '', deviceParams })
    const signatures = await signAll(true)
    const isSigned = messages.map((unsignedMsg, index) => {
      // A signature over another form fails here: 'Grüezi' is 7 bytes plain but 27 with the legacy
      // header, and 'hello' is 90 behind a standard header of 85.
      const { bytes } = buildMessageBytes({ unsignedMsg, signerAddress })
      return ed25519.verify(base58.decode(signatures[index] ?? ''), bytes, base58.decode(signerAddress))
    })
    expect(isSigned).toEqual([true, true, true])
    await expect(signAll(false)).rejects.toThrow('isn’t that of')
  })
}

describe('a hardware device', () => {
  testSigning((isOwn) => {
    const sdk = createHardwareSdk(createDeviceSdk({ phrase: isOwn ? 'abandon … about' : 'test … junk' }))
    return createVault('hw', { serviceHardware: { getSDKInstance: async () => sdk } })
  })

  it('can’t put another text under the header', async () => {
    const sdk = createHardwareSdk(createDeviceSdk())
    // Taken out before the replacement below, which would otherwise call itself.
    const { solSignOffchainMessage } = sdk
    // The device signs with the right key, but over 'ab' (6162), so only a check against the
    // requested bytes can tell.
    sdk.solSignOffchainMessage = (connectId, deviceId, question) =>
      solSignOffchainMessage(connectId, deviceId, { ...question, messageHex: '6162' })
    const { keyring } = createVault('hw', { serviceHardware: { getSDKInstance: async () => sdk } })
    // One call for each form, as a joint call would reject at the first and leave the second
    // untested.
    for (const message of messages.slice(1)) {
      const signing = keyring.signMessage({ messages: [message], password: '', deviceParams })
      await expect(signing).rejects.toThrow('isn’t that of')
    }
  })
})

describe('an air-gap device', () => {
  type Request = { requestId: string; signData: string; dataType: EAirGapDataTypeSol }
  const publicKey = bytesToHex(base58.decode(signerAddress))
  // Filled by the devices of the shared tests too, hence the reset before it is compared.
  const kinds: EAirGapDataTypeSol[] = []

  const createDevice = (isOwn: boolean, change: object = {}) =>
    createVault(
      'qr',
      createAirGapServices<Request>({
        accounts: [{ path, publicKey }],
        answer: (request) => {
          expect(request).toMatchObject({ path, address: signerAddress, xfp: 'f00d' })
          kinds.push(request.dataType)
          const { requestId, signData } = request
          // The change comes last, so it can replace the request's id while the signature stays
          // valid for the data.
          return { requestId, signature: sign(signData, isOwn ? ownKey : otherKey), ...change }
        },
      }),
    )
  testSigning(createDevice)

  it('hears what kind of data it signs, and can’t answer with an earlier signature', async () => {
    kinds.length = 0
    await createDevice(true).keyring.signMessage({ messages, password: '' })
    const { Message, Off_Chain_Message_Legacy, Off_Chain_Message_Standard } = EAirGapDataTypeSol
    expect(kinds).toEqual([Message, Off_Chain_Message_Legacy, Off_Chain_Message_Standard])
    // Key and signature are right here; just the id is that of another request, and this alone has
    // to be refused.
    const { keyring } = createDevice(true, { requestId: 'earlier' })
    await expect(keyring.signMessage({ messages, password: '' })).rejects.toThrow(
      KelvraErrorAirGapInvalidQrCode,
    )
  })

  it('has accounts under the keys that it exported', async () => {
    const { keyring } = createDevice(true)
    const prepare = (index: number) => keyring.prepareAccounts({ password: '', deriveInfo, indexes: [index] })
    expect(await prepare(0)).toMatchObject([{ path, address: signerAddress }])
    // Only the path of index 0 was exported, so index 1 has to fail instead of giving an account
    // without a key.
    await expect(prepare(1)).rejects.toThrow(KelvraErrorAirGapAccountNotFound)
  })
})
