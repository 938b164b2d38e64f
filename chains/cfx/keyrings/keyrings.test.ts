/*
 * Tests signing for Conflux with a simulated device and with an imported key. The chain's own
 * library, js-conflux-sdk, serves as the measure: it decodes the transactions, signs the same
 * messages and recovers the public key. The device holds a published example phrase, and the
 * expected account is derived from that phrase separately with ethers. A device with a second
 * phrase shows that signatures of other keys are refused.
 */
import { concat, HDNodeWallet, keccak256, TypedDataEncoder } from 'ethers'
import { Message, PersonalMessage, PrivateKeyAccount, Transaction } from 'js-conflux-sdk'
import { expect, it } from 'vitest'
import { encryptImportedCredential } from '@secret/index'
import type { Question } from '@simulated-device/firmware/DeviceSide'
import type { PhraseName } from '@simulated-device/firmware/publishedPhrases'
import { createDeviceSdk } from '@simulated-device/testing/createDeviceSdk'
import { examplePhrase } from '@simulated-device/testing/createMethodRunner'
import { EMessageTypesEth } from '@shared/enums/messageTypes'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { createDeviceVault, testDeviceParams as deviceParams } from '../../testing/createDeviceVault'
import { createNetworkInfo } from '../../testing/createPhraseSigner'
import type { CfxEncodedTx } from '../transactions/encodedTx'
import { scope } from '../core/scope'
import { writeTokenCall } from '../transactions/tokenCalls'
import { toHexAddress } from '../addresses/cfxAddress'
import { settings } from '../settings'
import { Vault } from '../Vault'

/**
 * 503 is the registered coin type of Conflux.
 */
const path = "m/44'/503'/0'/0/0"
const network = presetNetworksMap.cfx
const { privateKey } = HDNodeWallet.fromPhrase(examplePhrase, undefined, path)
/**
 * The first account is the one that the device must come to by itself. The second only serves as a
 * recipient. Both addresses are those of chain 1029.
 */
const [own, other] = [privateKey, `0x${'2'.repeat(64)}`].map((key) => new PrivateKeyAccount(key, 1029))
const { address } = own
const { PERSONAL_SIGN, TYPED_DATA_V4 } = EMessageTypesEth

/**
 * The phrase decides which keys the device has, but the vault's account stays the same. With
 * another phrase, device and account no longer fit together.
 */
function createDevice(phrase: PhraseName = 'abandon … about') {
  // Collects what the device asks. `push` returns the new length, which is above 0, so every
  // question is also approved.
  const shown: Question[] = []
  const vault = createDeviceVault({
    Vault,
    network,
    account: { path, address: '', addresses: { [network.id]: address } },
    answers: createDeviceSdk({ phrase, press: (question) => shown.push(question) > 0 }),
  })
  return { vault, shown }
}

// The public key must stay empty: the device tells only an address, and that is filed under the
// network's id.
it('has the accounts of the device, each with its address on the network', async () => {
  const deriveInfo = settings.accountDeriveInfo.default
  const accounts = await createDevice().vault.keyring.prepareAccounts({
    deviceParams,
    deriveInfo,
    indexes: [0],
  })
  expect(accounts).toMatchObject([{ path, address: '', pub: '', addresses: { [network.id]: address } }])
})

it('pays with the device’s signature, and refuses that of another key', async () => {
  // The numbers come in different forms on purpose of the types: hex for most, a decimal text for
  // the storage limit and a plain number for the nonce.
  const encodedTx: CfxEncodedTx = {
    from: address,
    to: other.address,
    value: '0x5',
    chainId: 1029,
    epochHeight: '0x10',
    storageLimit: '0',
    nonce: 0,
    gas: '0x5208',
    gasLimit: '0x5208',
    gasPrice: '0x3b9aca00',
  }
  const { vault, shown } = createDevice()
  // `change` replaces single fields of the payment, and `from` allows a vault with another device.
  const pay = (change: CfxEncodedTx, from = vault) =>
    from.signTransaction({
      unsignedTx: { encodedTx: { ...encodedTx, ...change } },
      password: '',
      deviceParams,
    })
  const tokens = writeTokenCall({
    name: 'transfer',
    to: toHexAddress({ address: other.address, chainId: '1029' }),
    units: 7n,
  })
  // 3000 bytes that are no token call, to see that long data arrives whole, both on the device's
  // screen and in the signed bytes.
  const long = `0x${'ab'.repeat(3000)}`
  // Without data, with unreadable data and with a token call: each is signed, decoded by the
  // library and compared. The library works out sender and hash itself, so a wrong signature or id
  // would show.
  for (const data of ['0x', long, tokens]) {
    const { txid, rawTx } = await pay({ data })
    expect(Transaction.decodeRaw(rawTx)).toMatchObject({
      from: address,
      to: other.address,
      value: 5n,
      data,
      hash: txid,
    })
  }
  const to = { value: other.address }
  // 5 of the smallest units, with 18 decimals.
  const amount = { label: 'Amount', value: '0.000000000000000005 CFX' }
  // 0x5208 is 21000 of gas and 0x3b9aca00 a price of 10^9, which makes 21 × 10^12 units, or
  // 0.000021 CFX.
  const fee = { label: 'Highest fee', value: '0.000021 CFX' }
  const storage = { label: 'Most bytes to store', value: '0' }
  const call = [{ value: 'transfer' }, to, { label: 'Units of the token', value: '7' }]
  // One entry for each payment above, in the same order. Data that the device can't read is shown
  // raw and with a warning, while the token call is taken apart into name, recipient and units.
  expect(shown).toMatchObject([
    { title: 'Conflux', rows: [to, amount, fee, storage] },
    { rows: [to, amount, { value: long }, fee, storage], warning: expect.any(String) },
    { rows: [to, amount, ...call, fee, storage] },
  ])
  // Everything is approved here too, but the recovered address belongs to the other phrase.
  await expect(pay({}, createDevice('test … junk').vault)).rejects.toThrow('isn’t that of')
})

it('signs messages with its own keys as the chain’s library does', async () => {
  // The key is stored without "0x", and the signing code has to add the prefix again.
  const privateKey = own.privateKey.slice(2)
  const imported = await encryptImportedCredential({ credential: { privateKey }, password: 'secret' })
  const signature = await scope.imported.signMessage({
    networkInfo: createNetworkInfo(network),
    account: { path: '', address },
    password: 'secret',
    credentials: { imported },
    unsignedMsg: { type: PERSONAL_SIGN, message: 'Hello' },
  })
  expect(signature).toBe(PersonalMessage.sign(own.privateKey, 'Hello'))
})

// Personal messages are compared with the library's own signature of the same bytes, and typed
// data by the public key recovered from it.
it('signs texts, bytes and typed data, and refuses the signature of another key', async () => {
  const sign = async (type: string, message: string, { vault } = createDevice()) => {
    const messages = [{ type, message }]
    const [signature = ''] = await vault.keyring.signMessage({
      messages,
      password: '',
      deviceParams,
    })
    return signature
  }
  // "Grüezi" in UTF-8: seven bytes, since "ü" takes two, c3 and bc.
  const bytes = '0x4772c3bc657a69'
  // Each message stands next to the bytes that must be signed. Text and hex of the same bytes give
  // the same signature, but "0x" alone is signed as its two characters, 30 and 78.
  for (const [message, hex] of [
    ['Grüezi', bytes],
    [bytes, bytes],
    ['0x', '0x3078'],
  ]) {
    expect(await sign(PERSONAL_SIGN, message)).toBe(PersonalMessage.sign(own.privateKey, hex))
  }

  const types = { Mail: [{ name: 'text', type: 'string' }] }
  const domainFields = [
    { name: 'name', type: 'string' },
    { name: 'chainId', type: 'uint256' },
  ]
  const [domain, message] = [{ name: 'Post', chainId: 1029 }, { text: 'Hi' }]
  // Hashes one struct by itself, so that the domain can be hashed under either name. The name is
  // part of the hash, so the two cases have different digests.
  const hash = (name: string, fields: typeof domainFields, value: object) =>
    TypedDataEncoder.from({ [name]: fields }).hashStruct(name, value)
  const messageHash = hash('Mail', types.Mail, message)
  // The second case also has a CIP23Domain, but an empty one: it must be passed over for the
  // EIP712Domain.
  const cases: [string, object][] = [
    ['CIP23Domain', { CIP23Domain: domainFields }],
    ['EIP712Domain', { CIP23Domain: [], EIP712Domain: domainFields }],
  ]
  for (const [name, domainType] of cases) {
    const data = { types: { ...types, ...domainType }, primaryType: 'Mail', domain, message }
    // Built here from its parts, independently of the code under test: the prefix 0x1901, the
    // domain's hash and the message's hash.
    const digest = keccak256(concat(['0x1901', hash(name, domainFields, domain), messageHash]))
    expect(Message.recover(await sign(TYPED_DATA_V4, JSON.stringify(data)), digest)).toBe(own.publicKey)
  }
  // Messages are checked against the account just as transactions are.
  await expect(sign(PERSONAL_SIGN, 'Hello', createDevice('test … junk'))).rejects.toThrow('isn’t that of')
})
