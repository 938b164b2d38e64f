/*
 * Tests both device keyrings through a real Vault, with simulated devices in place of the hardware
 * and the QR exchange. testSigning holds the cases that both kinds have to pass: it asks
 * createDevice for a device with the account's own key or with another one, and checks the results
 * with TronWeb rather than with the code under test. Each describe block then adds what is
 * particular to its kind of device.
 */
import { HDNodeWallet } from 'ethers'
import { Trx, TronWeb, utils } from 'tronweb'
import { describe, expect, it } from 'vitest'
import { createDeviceSdk } from '@simulated-device/testing/createDeviceSdk'
import { EMessageTypesTron } from '@shared/enums/messageTypes'
import { KelvraErrorAirGapInvalidQrCode, UnknownMethod } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { testDeviceParams as deviceParams } from '../../testing/createDeviceVault'
import { createAirGapServices, createHardwareSdk } from '../../testing/testDevices'
import { createAccount, createVaultBackground } from '../../testing/testVault'
import type { HardwareSdk, VaultBackground } from '../../base/types'
import { writeEncodedTx } from '../transactions/encodedTx'
import { buildContract } from '../core/rawData'
import { settings } from '../settings'
import { Vault } from '../Vault'
import { EAirGapDataTypeTron } from '@shared/airGap/EAirGapDataTypeTron'

const { bytesToHex, hexToBytes } = bytesHelpers
const { SIGN_MESSAGE, SIGN_MESSAGE_V2 } = EMessageTypesTron
const deriveInfo = settings.accountDeriveInfo.default
const path = "m/44'/195'/0'/0/0"
/**
 * The last argument keeps the wallet at the root. By default ethers goes down to an Ethereum path,
 * from which paths that begin with m can't be derived.
 */
const root = HDNodeWallet.fromPhrase(`${'abandon '.repeat(11)}about`, undefined, 'm')
const getKey = (at: string) => root.derivePath(at).privateKey.slice(2)
/**
 * otherKey is 32 bytes of 0x22, a valid key that the account doesn't have.
 */
const [ownKey, otherKey] = [getKey(path), '2'.repeat(64)]
const getAddress = (key: string) => String(TronWeb.address.fromPrivateKey(key))
const signerAddress = getAddress(ownKey)
const { toHex } = TronWeb.address

/** What a device does with its key, by the chain's own library. */
const signHash = (rawTx: string, key: string): string => {
  // The hash is taken over the bytes, not over the hex text; it equals the txID.
  const hash = hexToBytes(utils.ethersUtils.sha256(`0x${rawTx}`))
  return utils.crypto.ECKeySign([...hash], [...hexToBytes(key)])
}
/**
 * As bytes, because TronWeb would sign a hex string as text.
 */
const signText = (messageHex: string, key: string): string => Trx.signMessageV2(hexToBytes(messageHex), key)

function createVault(kind: 'hw' | 'qr', services: Partial<VaultBackground>) {
  const known = createVaultBackground()
  // The kind enters through the id alone, as hw-1-- or qr-1--, so this decides which keyring the
  // vault adds.
  const account = createAccount({ id: `${kind}-1--${path}`, path, address: signerAddress, impl: 'tron' })
  const serviceAccount = { ...known.serviceAccount, getDBAccount: async () => account }
  const backgroundApi = { ...known, serviceAccount, ...services }
  const vault = new Vault({ networkId: presetNetworksMap.trx.id, accountId: account.id, backgroundApi })
  vault.addKeyring()
  return vault
}

/** What both kinds of devices have to do, and may not. */
function testSigning(createDevice: (isOwn: boolean) => Vault) {
  it('signs its own transactions', async () => {
    const pay = (owner: string, isOwn: boolean) => {
      const value = { owner_address: toHex(owner), to_address: toHex(getAddress(otherKey)), amount: 5 }
      const encodedTx = writeEncodedTx({ contract: [buildContract('TransferContract', value)] })
      return createDevice(isOwn).signTransaction({ unsignedTx: { encodedTx }, password: '', deviceParams })
    }
    const { txid, rawTx } = await pay(signerAddress, true)
    const signed = JSON.parse(rawTx)
    // txCheck works the id out again from raw_data, so fields, hex and id have to agree.
    expect([utils.transaction.txCheck(signed), signed.txID]).toEqual([true, txid])
    expect(TronWeb.address.fromHex(String(Trx.ecRecover(signed)))).toBe(signerAddress)
    // Right transaction, wrong key: readDeviceSignature refuses the answer.
    await expect(pay(signerAddress, false)).rejects.toThrow('isn’t that of')
    // Right key, wrong owner: refused because the transaction isn't the account's own.
    await expect(pay(getAddress(otherKey), true)).rejects.toThrow(`not from ${signerAddress}`)
  })

  it('signs texts', async () => {
    const sign = (isOwn: boolean, type: string = SIGN_MESSAGE_V2) =>
      createDevice(isOwn).keyring.signMessage({
        messages: [{ type, message: 'Grüezi' }],
        password: '',
        deviceParams,
      })
    const [signature = ''] = await sign(true)
    expect(signature).toMatch(/^0x/)
    // The ü makes 7 bytes of 6 characters. A prefix that counted characters would give another
    // hash, and so another address.
    expect(Trx.verifyMessageV2('Grüezi', signature)).toBe(signerAddress)
    await expect(sign(false)).rejects.toThrow('isn’t that of')
    await expect(sign(true, 'other')).rejects.toThrow('Unsupported message type')
  })
}

describe('a hardware device', () => {
  const createDevice = (answers: Partial<HardwareSdk>) => {
    const sdk = createHardwareSdk(answers)
    return createVault('hw', { serviceHardware: { getSDKInstance: async () => sdk } })
  }
  testSigning((isOwn) => createDevice(createDeviceSdk({ phrase: isOwn ? 'abandon … about' : 'test … junk' })))

  it('fails as a whole when it can’t sign one of several messages', async () => {
    const messages = [
      { type: SIGN_MESSAGE_V2, message: 'Grüezi' },
      { type: SIGN_MESSAGE, message: 'ab' },
    ]
    // This device signs the V2 text but doesn't know the V1 method, so the first signature is lost
    // with the second request.
    const { keyring } = createDevice(createDeviceSdk())
    const signing = keyring.signMessage({ messages, password: '', deviceParams })
    await expect(signing).rejects.toThrow(UnknownMethod)
  })

  it('has the accounts of its keys, however it writes them', async () => {
    const { keyring } = createDevice({
      // Answers in hex, beginning with 41, where the account is expected in base58.
      allNetworkGetAddress: async (_connectId, _deviceId, { bundle }) => ({
        success: true,
        payload: bundle.map((item) => ({
          ...item,
          success: true,
          payload: { address: toHex(signerAddress) },
        })),
      }),
    })
    const accounts = await keyring.prepareAccounts({ deviceParams, deriveInfo, indexes: [0] })
    expect(accounts).toMatchObject([{ path, address: signerAddress }])
  })
})

describe('an air-gap device', () => {
  type Request = { requestId: string; signData: string; dataType: EAirGapDataTypeTron }
  // neuter leaves out the private key: the device gives away just enough to derive the addresses
  // below.
  const extendedPublicKey = root.derivePath("m/44'/195'/0'").neuter().extendedKey
  const accounts = [{ path: "m/44'/195'/0'", extendedPublicKey }]

  const sign = ({ signData, dataType }: Request, key: string): string => {
    // A transaction arrives unhashed, and the two message types are hashed in different ways, so
    // each needs its own signer.
    if (dataType === EAirGapDataTypeTron.Transaction) return signHash(signData, key)
    return dataType === EAirGapDataTypeTron.MessageV2
      ? signText(signData, key)
      : Trx.signString(signData, key)
  }
  const createDevice = (isOwn: boolean, change: object = {}) =>
    createVault(
      'qr',
      createAirGapServices<Request>({
        accounts,
        answer: (request) => {
          expect(request).toMatchObject({ path, address: signerAddress, xfp: 'f00d' })
          const { requestId } = request
          // change comes last, so that a test can replace the request id.
          return { requestId, signature: sign(request, isOwn ? ownKey : otherKey), ...change }
        },
      }),
    )
  testSigning(createDevice)

  it('signs hashes, and can’t answer with an earlier signature', async () => {
    // Here the V1 message is a hash: 32 bytes of 07, written as 64 hex digits.
    const message = bytesToHex(new Uint8Array(32).fill(7))
    const signAll = (device: Vault) =>
      device.keyring.signMessage({ messages: [{ type: SIGN_MESSAGE, message }], password: '' })
    const [signature = ''] = await signAll(createDevice(true))
    expect(Trx.verifySignature(message, signerAddress, signature)).toBe(true)
    // The signature itself is right; the id of another request is enough to refuse it.
    const late = createDevice(true, { requestId: 'earlier' })
    await expect(signAll(late)).rejects.toThrow(KelvraErrorAirGapInvalidQrCode)
  })

  it('has accounts under the key that it exported', async () => {
    const { keyring } = createDevice(true)
    // Index 0 adds 0/0 to the exported m/44'/195'/0', which gives path.
    expect(await keyring.prepareAccounts({ password: '', deriveInfo, indexes: [0] })).toMatchObject([
      { path, address: signerAddress },
    ])
  })
})
