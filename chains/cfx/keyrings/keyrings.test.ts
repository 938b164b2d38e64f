import { TypedDataEncoder } from 'ethers'
import { Message, PersonalMessage, PrivateKeyAccount, Transaction } from 'js-conflux-sdk'
import { expect, it } from 'vitest'
import { encryptImportedCredential } from '@secret/index'
import { EMessageTypesEth } from '@shared/enums/messageTypes'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { createDeviceVault, testDeviceParams as deviceParams } from '../../testing/createDeviceVault'
import { createNetworkInfo } from '../../testing/createPhraseSigner'
import type { CfxEncodedTx } from '../transactions/encodedTx'
import { scope } from '../core/scope'
import { hashMessage } from '../messages/readMessage'
import { settings } from '../settings'
import { Vault } from '../Vault'

const path = "m/44'/503'/0'/0/0"
const network = presetNetworksMap.cfx
const [own, other] = ['1', '2'].map((digit) => new PrivateKeyAccount(`0x${digit.repeat(64)}`, 1029))
const { address } = own
const { PERSONAL_SIGN, TYPED_DATA_V4 } = EMessageTypesEth

/** A device that has this key, and reads transactions with the chain's own library. */
const createDevice = (account = own) =>
  createDeviceVault({
    Vault,
    network,
    account: { path, address: '', addresses: { [network.id]: address } },
    answers: {
      allNetworkGetAddress: async (_connectId, _deviceId, { bundle }) => ({
        success: true,
        payload: bundle.map((item) => ({ ...item, payload: { address: account.address.toUpperCase() } })),
      }),
      confluxSignTransaction: async (_connectId, _deviceId, { transaction }) => {
        const { r, s, v } = new Transaction(transaction).sign(account.privateKey, 1029)
        return { success: true, payload: { r: String(r), s: String(s), v } }
      },
      confluxSignMessage: async (_connectId, _deviceId, { messageHex }) => ({
        success: true,
        payload: { signature: PersonalMessage.sign(account.privateKey, messageHex).slice(2) },
      }),
      confluxSignMessageCIP23: async (_connectId, _deviceId, { domainHash, messageHash }) => ({
        success: true,
        payload: { signature: domainHash + messageHash },
      }),
    },
  })

it('has the accounts of the device, each with its address on the network', async () => {
  const deriveInfo = settings.accountDeriveInfo.default
  const accounts = await createDevice().keyring.prepareAccounts({ deviceParams, deriveInfo, indexes: [0] })
  expect(accounts).toMatchObject([{ path, address: '', pub: '', addresses: { [network.id]: address } }])
})

it('pays with the device’s signature, and refuses that of another key', async () => {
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
  const pay = (account = own) =>
    createDevice(account).signTransaction({ unsignedTx: { encodedTx }, password: '', deviceParams })
  const { txid, rawTx } = await pay()
  expect(Transaction.decodeRaw(rawTx)).toMatchObject({
    from: address,
    to: other.address,
    value: 5n,
    hash: txid,
  })
  await expect(pay(other)).rejects.toThrow('isn’t that of')
})

it('signs messages with its own keys as the chain’s library does', async () => {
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

it('signs texts, bytes and typed data', async () => {
  const sign = async (type: string, message: string) => {
    const messages = [{ type, message }]
    const [signature = ''] = await createDevice().keyring.signMessage({
      messages,
      password: '',
      deviceParams,
    })
    return signature
  }
  for (const message of ['Grüezi', '0x4772c3bc657a69', '0x']) {
    const digest = hashMessage({ type: PERSONAL_SIGN, message })
    expect(Message.recover(await sign(PERSONAL_SIGN, message), digest)).toBe(own.publicKey)
  }

  const types = { Mail: [{ name: 'text', type: 'string' }] }
  const domainFields = [
    { name: 'name', type: 'string' },
    { name: 'chainId', type: 'uint256' },
  ]
  const [domain, message] = [{ name: 'Post', chainId: 1029 }, { text: 'Hi' }]
  const hash = (name: string, fields: typeof domainFields, value: object) =>
    TypedDataEncoder.from({ [name]: fields })
      .hashStruct(name, value)
      .slice(2)
  const signAs = (domainType: object) =>
    sign(
      TYPED_DATA_V4,
      JSON.stringify({ types: { ...types, ...domainType }, primaryType: 'Mail', domain, message }),
    )
  const messageHash = hash('Mail', types.Mail, message)
  expect(await signAs({ CIP23Domain: domainFields })).toBe(
    `0x${hash('CIP23Domain', domainFields, domain)}${messageHash}`,
  )
  expect(await signAs({ CIP23Domain: [], EIP712Domain: domainFields })).toBe(
    `0x${hash('EIP712Domain', domainFields, domain)}${messageHash}`,
  )
})
