import {
  AccountAddress,
  EntryFunction,
  SimpleTransaction,
  TransactionPayloadEntryFunction,
} from '@aptos-labs/ts-sdk'
import { ed25519 } from '@noble/curves/ed25519.js'
import { sha3_256 } from '@noble/hashes/sha3.js'
import { expect, it } from 'vitest'
import { EMessageTypesAptos } from '@shared/enums/messageTypes'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { createDeviceVault, testDeviceParams as deviceParams } from '../../testing/createDeviceVault'
import { writeAptosAddress } from '../addresses/aptosAddress'
import { formatFullMessage } from '@shared/helpers/aptosMessage'
import { formatSignMessageRequest } from '../messages/formatSignMessageRequest'
import { settings } from '../settings'
import { composeTransaction } from '../transactions/composeTransaction'
import { Vault } from '../Vault'

const { bytesToHex, hexToBytes, utf8ToBytes } = bytesHelpers
const path = "m/44'/637'/0'/0'/0'"
const [ownKey, otherKey] = [new Uint8Array(32).fill(1), new Uint8Array(32).fill(2)]
const pub = bytesToHex(ed25519.getPublicKey(ownKey))
const address = writeAptosAddress(pub)

/** It signs what its screen could show. */
const createVault = (key: Uint8Array) => {
  const sign = (prefix: string, bytes: Uint8Array) => {
    const start = prefix ? sha3_256(utf8ToBytes(prefix)) : []
    return {
      success: true,
      payload: { signature: bytesToHex(ed25519.sign(Uint8Array.from([...start, ...bytes]), key)) },
    } as const
  }
  return createDeviceVault({
    Vault,
    network: presetNetworksMap.apt,
    account: { path, address, pub },
    answers: {
      aptosGetPublicKey: async (_connectId, _deviceId, { bundle }) => ({
        success: true,
        payload: bundle.map((item) => ({ ...item, pub })),
      }),
      aptosSignTransaction: async (_connectId, _deviceId, { rawTx, transactionType }) =>
        sign(`APTOS::RawTransaction${transactionType === 1 ? 'WithData' : ''}`, hexToBytes(rawTx)),
      aptosSignMessage: async (_connectId, _deviceId, { payload }) =>
        sign('', utf8ToBytes(formatFullMessage(payload))),
      aptosSignInMessage: async (_connectId, _deviceId, { payload }) =>
        sign('SIGN_IN_WITH_APTOS::', utf8ToBytes(payload)),
    },
  })
}

it('has the accounts of the device, and pays with its signature only', async () => {
  const deriveInfo = settings.accountDeriveInfo.default
  const accounts = await createVault(ownKey).keyring.prepareAccounts({
    deviceParams,
    deriveInfo,
    indexes: [0],
  })
  expect(accounts).toMatchObject([{ path, address, pub }])

  const call = new TransactionPayloadEntryFunction(EntryFunction.build('0x5::game', 'run', [], []))
  const pay = ({
    key = ownKey,
    sender = address,
    payer,
  }: {
    key?: Uint8Array
    sender?: string
    payer?: string
  }) => {
    const { rawTransaction } = composeTransaction({
      sender,
      sequenceNumber: 1n,
      payload: call,
      gasUnitPrice: 1n,
      expiration: 1n,
      chainId: 1,
    })
    const transaction = new SimpleTransaction(rawTransaction, payer ? AccountAddress.from(payer) : undefined)
    const unsignedTx = { encodedTx: { sender, bcsTxn: transaction.bcsToHex().toStringWithoutPrefix() } }
    return createVault(key).signTransaction({ unsignedTx, password: '', deviceParams })
  }
  const stranger = `0x${'c'.repeat(64)}`
  expect((await pay({})).txid).toMatch(/^0x[\da-f]{64}$/)
  expect((await pay({ payer: stranger })).rawTx).toBeTruthy()
  expect((await pay({ sender: stranger, payer: address })).rawTx).toBeTruthy()
  await expect(pay({ key: otherKey })).rejects.toThrow('isn’t that of')
  await expect(pay({ sender: stranger })).rejects.toThrow(`The transaction is from ${stranger}`)
})

it('signs messages of sites with the facts that they ask for, and log-ins', async () => {
  const request = { message: 'Hi', nonce: '7' }
  const facts = { address, origin: 'https://game.example:8080/play', chainId: 1 }
  expect(formatSignMessageRequest({ request, ...facts }).fullMessage).toBe('APTOS\nmessage: Hi\nnonce: 7')
  const payload = formatSignMessageRequest({
    request: { ...request, address: true, application: true, chainId: true },
    ...facts,
  })
  expect(payload.fullMessage).toBe(
    `APTOS\naddress: ${address}\napplication: game.example:8080\nchainId: 1\nmessage: Hi\nnonce: 7`,
  )
  const messages = [
    { type: EMessageTypesAptos.SIGN_MESSAGE, message: payload.fullMessage, payload },
    { type: EMessageTypesAptos.SIGN_IN, message: 'game.example wants you to sign in' },
  ]
  const sign = (key: Uint8Array) =>
    createVault(key).keyring.signMessage({ messages, password: '', deviceParams })
  expect(await sign(ownKey)).toHaveLength(2)
  await expect(sign(otherKey)).rejects.toThrow('isn’t that of')
})
