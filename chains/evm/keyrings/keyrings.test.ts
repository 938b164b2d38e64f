/*
 * Runs the EVM keyrings of hardware and air-gap devices through a real Vault against simulated
 * devices. The shared cases of testSigning get a function that makes a vault for a given key: with
 * ownKey the signatures must belong to the account, with another key they must be refused. Each
 * kind of device then has cases of its own for fees, QR answers and the preparing of accounts.
 * Results are checked with ethers, independently of the code that is tested.
 */
import {
  getBytes,
  HDNodeWallet,
  keccak256,
  Transaction,
  verifyMessage,
  verifyTypedData,
  Wallet,
} from 'ethers'
import type { SigningKey } from 'ethers'
import { describe, expect, it, vi } from 'vitest'
import { createDeviceSdk } from '@simulated-device/testing/createDeviceSdk'
import { EMessageTypesEth } from '@shared/enums/messageTypes'
import { KelvraErrorAirGapAccountNotFound, KelvraErrorAirGapInvalidQrCode } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import type { DBDevice } from '@shared/types/dbDevice'
import type { EvmEncodedTx } from '@shared/types/evmEncodedTx'
import type { RefilledWallet } from '@shared/types/refilledRecords'
import type { UnsignedMessage } from '@shared/types/unsignedMessage'
import { createAirGapServices, createHardwareSdk } from '../../testing/testDevices'
import { createAccount, createVaultBackground } from '../../testing/testVault'
import type { VaultBackground } from '../../base/types'
import { hashMessage } from '../core/hashMessage'
import { settings as evm } from '../settings'
import { Vault } from '../Vault'
import { EAirGapDataTypeEvm } from '@shared/airGap/EAirGapDataTypeEvm'

const networkId = presetNetworksMap.polygon.id
const deriveInfo = evm.accountDeriveInfo.default
const path = "m/44'/60'/0'/0/0"
const mnemonic = 'test test test test test test test test test test test junk'
/**
 * The path 'm' keeps the wallet at the root. Only from there can ethers derive absolute paths that
 * begin with "m/", as well as the relative ones below.
 */
const root = HDNodeWallet.fromPhrase(mnemonic, undefined, 'm')
const { signingKey: ownKey } = root.derivePath(path)
const { signingKey: otherKey } = Wallet.createRandom()
/**
 * In lower case, since ethers writes addresses with a checksum in mixed case and the comparisons
 * here are by plain text.
 */
const addresses = [0, 1].map((index) => root.derivePath(`44'/60'/0'/0/${index}`).address.toLowerCase())
const [from = ''] = addresses

/**
 * The account of the vault is always the first address, whichever key the device holds. That is
 * how a device with a foreign key comes to sign for an account that isn't its own. An entry in
 * services replaces the whole service of that name.
 */
function createVault(kind: 'hw' | 'qr', services: Partial<VaultBackground>) {
  const known = createVaultBackground()
  const account = createAccount({ id: `${kind}-1--${path}`, path, address: from })
  const serviceAccount = { ...known.serviceAccount, getDBAccount: async () => account }
  const backgroundApi = { ...known, serviceAccount, ...services }
  const vault = new Vault({ networkId, accountId: account.id, backgroundApi })
  // The tests reach for vault.keyring directly, so it has to be there before the vault is handed
  // out.
  vault.addKeyring()
  return vault
}

const transaction: EvmEncodedTx = {
  from,
  to: '0x2222222222222222222222222222222222222222',
  value: '0x5',
  data: '0x1234',
  nonce: 0,
  gasLimit: '0x5208',
}
const accessList = [{ address: transaction.to ?? '', storageKeys: [] }]
/**
 * A tip of zero is a given value, not a missing one, and has to pass the check for missing fees.
 */
const newerFees = { maxFeePerGas: '0x9', maxPriorityFeePerGas: '0x0' }
/** With the type that gets signed. */
const transactions: [number, EvmEncodedTx][] = [
  [0, { ...transaction, gasPrice: '0x9' }],
  [0, { ...transaction, gasPrice: '0x9', accessList }],
  [2, { ...transaction, ...newerFees, accessList }],
]

const typedData = {
  types: {
    EIP712Domain: [{ name: 'name', type: 'string' }],
    Mail: [{ name: 'text', type: 'string' }],
  },
  primaryType: 'Mail',
  domain: { name: 'Post' },
  message: { text: 'hello' },
}
const { types, domain, message } = typedData
/**
 * The first two are the same five bytes, once as hex and once as text, so their signatures have to
 * be equal.
 */
const messages: UnsignedMessage[] = [
  { type: EMessageTypesEth.PERSONAL_SIGN, message: '0x68656c6c6f' },
  { type: EMessageTypesEth.PERSONAL_SIGN, message: 'hello' },
  { type: EMessageTypesEth.TYPED_DATA_V4, message: JSON.stringify(typedData) },
]

/** What both kinds of devices have to do, and may not. */
function testSigning(createDevice: (key: SigningKey) => Vault) {
  // Type 0 is expected with an access list too, as long as the fee is a gasPrice. Type 2 comes
  // from the newer pair of fees.
  it.each(transactions)('signs a transaction (type %i)', async (type, encodedTx) => {
    const sign = (key: SigningKey) =>
      createDevice(key).signTransaction({ unsignedTx: { encodedTx }, password: '', deviceParams })
    // The raw transaction is parsed anew, so the checks below look at what would be broadcast and
    // not at what was put in.
    const { rawTx, txid } = await sign(ownKey)
    const signed = Transaction.from(rawTx)
    expect(signed).toMatchObject({ type, hash: txid, value: 5n, data: '0x1234', nonce: 0, chainId: 137n })
    expect(signed.from?.toLowerCase()).toBe(from)
    // The text names the expected address first. The address of the other signer differs with the
    // device and the run, so only its "0x" is compared.
    await expect(sign(otherKey)).rejects.toThrow(`EVM Signer address not match: ${from}, 0x`)
  })

  it('signs messages, but no bare hashes', async () => {
    const sign = (key: SigningKey, wanted = messages) =>
      createDevice(key).keyring.signMessage({ messages: wanted, password: '', deviceParams })
    const [ofHex = '', ofText = '', ofData = ''] = await sign(ownKey)
    expect(verifyMessage('hello', ofHex).toLowerCase()).toBe(from)
    expect(ofText).toBe(ofHex)
    // EIP712Domain is left out because ethers derives the type of the domain itself, and would
    // find two candidates for the primary type if it were listed.
    expect(verifyTypedData(domain, { Mail: types.Mail }, message, ofData).toLowerCase()).toBe(from)
    await expect(sign(otherKey)).rejects.toThrow('EVM Signer address not match')
    // A bare hash tells the user nothing of what is signed. It has to be refused even with the
    // right key.
    const hash = { type: EMessageTypesEth.ETH_SIGN, message: keccak256('0x') }
    await expect(sign(ownKey, [hash])).rejects.toThrow('Unsupported message type')
  })
}

const deviceParams = {
  dbDevice: { connectId: 'connect', deviceId: 'device' } as DBDevice,
  dbWallet: {} as RefilledWallet,
  deviceCommonParams: { useEmptyPassphrase: true },
}

describe('a hardware device', () => {
  // The simulated device is set up by a phrase, not by a key. Of the key only one thing counts
  // here: whether it is ownKey. Any other one selects the second phrase.
  const createSdk = (key: SigningKey) =>
    createHardwareSdk(createDeviceSdk({ phrase: key === ownKey ? 'test … junk' : 'abandon … about' }))
  // A test can hand in an SDK of its own in place of the one that fits the key, for instance to
  // watch its calls.
  const createDevice = (key: SigningKey, sdk = createSdk(key)) => {
    const getSDKInstance = async () => sdk
    return createVault('hw', { serviceHardware: { getSDKInstance } })
  }
  testSigning(createDevice)

  it('isn’t asked to sign what has no fee', async () => {
    const sdk = { ...createSdk(ownKey), evmSignTransaction: vi.fn() }
    // A tip without maxFeePerGas, and no gasPrice either, leaves the price open.
    const encodedTx = { ...transaction, maxPriorityFeePerGas: '0x1' }
    const sign = createDevice(ownKey, sdk).signTransaction({
      unsignedTx: { encodedTx },
      password: '',
      deviceParams,
    })
    await expect(sign).rejects.toThrow('maxFeePerGas is missing')
    // The error alone could also come after the device was asked, so the absence of a call is
    // checked separately.
    expect(sdk.evmSignTransaction).not.toHaveBeenCalled()
  })

  it('tells its addresses, once', async () => {
    const { keyring } = createDevice(ownKey)
    const params = { deviceParams, deriveInfo, indexes: [0, 1] }
    const accounts = await keyring.prepareAccounts(params)
    expect(accounts.map(({ address }) => address)).toEqual(addresses)

    // The request is built for index 0 but answered below with the address of index 1. Only if the
    // prepared answer is used, and the device not asked again, can that address turn up with
    // pathIndex 0.
    const request = await keyring.buildHwAllNetworkPrepareAccountsParams({ ...deriveInfo, index: 0 })
    // The empty network and path stand before the request, so its own values win over them
    // wherever it has some.
    const known = { network: '', path: '', ...request, payload: { address: addresses[1] } }
    const hwAllNetworkPrepareAccountsResponse = [known]
    expect(
      await keyring.prepareAccounts({ ...params, indexes: [0], hwAllNetworkPrepareAccountsResponse }),
    ).toMatchObject([{ address: addresses[1], pathIndex: 0 }])
  })
})

describe('an air-gap device', () => {
  type Request = { requestId: string; signData: string; dataType: number; chainId: number; path: string }
  // Hardened steps need the private key, so the node is derived here from the root. Only its
  // public half is exported below.
  const accountNode = root.derivePath("m/44'/60'/0'")
  // One extended key from which addresses can be derived, and one plain public key for a full
  // path, written without "0x".
  const accounts = [
    { path: "m/44'/60'/0'", extendedPublicKey: accountNode.neuter().extendedKey },
    { path, publicKey: ownKey.compressedPublicKey.slice(2) },
  ]

  // Plays the part of the device and returns the signature as hex without "0x". Messages are
  // hashed by their kind first, while for transactions the hash is taken over the bytes as they
  // came.
  const sign = ({ key, dataType, signData, chainId }: Request & { key: SigningKey }): string => {
    const { typedData: ofTypedData, personalMessage, transaction: legacy } = EAirGapDataTypeEvm
    const { PERSONAL_SIGN, TYPED_DATA_V4 } = EMessageTypesEth
    const data = `0x${signData}`
    if (dataType === personalMessage || dataType === ofTypedData) {
      const isPersonal = dataType === personalMessage
      const digest = hashMessage({
        messageType: isPersonal ? PERSONAL_SIGN : TYPED_DATA_V4,
        message: isPersonal ? data : bytesHelpers.bytesToText(getBytes(data)),
      })
      return key.sign(digest).serialized.slice(2)
    }
    const { r, s, yParity } = key.sign(keccak256(data))
    // Legacy transactions carry the chain in v: for chain 137 and yParity 0 that is 137 * 2 + 35 =
    // 309, written "0135". It doesn't fit into one byte, hence the four digits. Other types have
    // just the parity, "00" or "01".
    const v = dataType === legacy ? (chainId * 2 + 35 + yParity).toString(16).padStart(4, '0') : `0${yParity}`
    return r.slice(2) + s.slice(2) + v
  }
  const createDevice = (key: SigningKey, change: object = {}) =>
    createVault(
      'qr',
      createAirGapServices<Request>({
        accounts,
        answer: (request) => {
          // The check runs inside the answer, so a request with a wrong path or chain makes the
          // signing itself fail.
          expect(request).toMatchObject({ path, chainId: 137, xfp: 'f00d' })
          // The change comes last and can overwrite the id or the signature of an otherwise
          // correct answer.
          return { requestId: request.requestId, signature: sign({ ...request, key }), ...change }
        },
      }),
    )
  testSigning(createDevice)

  it('can’t answer with the signature of an earlier request, or with some other QR code', async () => {
    const { keyring } = createDevice(ownKey, { requestId: 'earlier' })
    const encodedTx = { ...transaction, ...newerFees }
    const signing = keyring.signTransaction({ unsignedTx: { encodedTx }, password: '' })
    await expect(signing).rejects.toThrow(KelvraErrorAirGapInvalidQrCode)
    await expect(keyring.signMessage({ messages, password: '' })).rejects.toThrow(
      KelvraErrorAirGapInvalidQrCode,
    )
  })

  it('has accounts under the keys that it exported', async () => {
    const { keyring } = createDevice(ownKey)
    const params = { password: '', deriveInfo, indexes: [0, 1] }
    const accounts = await keyring.prepareAccounts(params)
    expect(accounts.map(({ address }) => address)).toEqual(addresses)
    expect(accounts).toMatchObject([{ path }, { path: "m/44'/60'/0'/0/1" }])
    // With index 7 this gives m/44'/60'/7'/0/0. The exported keys lie under 0', and a hardened
    // step can't be derived from a public key, so there is no account to be found.
    const elsewhere = { ...deriveInfo, template: "m/44'/60'/{index}'/0/0" }
    await expect(keyring.prepareAccounts({ ...params, indexes: [7], deriveInfo: elsewhere })).rejects.toThrow(
      KelvraErrorAirGapAccountNotFound,
    )
  })
})
