/*
 * Tests a whole vault with a simulated device behind it: its accounts, its transactions and its
 * messages. `createDevice` ties the vault to one fixed account, while the phrase in the device can
 * vary, so a test can pair the account with a device that holds other keys. Whatever the device
 * asks its user is collected in `shown`, which tells whether anything had to be confirmed.
 */
import {
  AccountAddress,
  EntryFunction,
  SimpleTransaction,
  TransactionPayloadEntryFunction,
} from '@aptos-labs/ts-sdk'
import { expect, it } from 'vitest'
import type { Question } from '@simulated-device/firmware/DeviceSide'
import type { PhraseName } from '@simulated-device/firmware/publishedPhrases'
import { createDeviceSdk } from '@simulated-device/testing/createDeviceSdk'
import { EConfirmOnDeviceType } from '@shared/enums/confirmOnDevice'
import { EMessageTypesAptos } from '@shared/enums/messageTypes'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { createDeviceVault, testDeviceParams as deviceParams } from '../../testing/createDeviceVault'
import { formatSignMessageRequest } from '../messages/formatSignMessageRequest'
import { settings } from '../settings'
import { composeTransaction } from '../transactions/composeTransaction'
import { Vault } from '../Vault'

/**
 * The path, address and public key belong together: they are what the default phrase gives for
 * index 0. Changing one alone breaks the tests below.
 */
const path = "m/44'/637'/0'/0'/0'"
const address = '0xeb663b681209e7087d681c5d3eed12aaa8e1915e7c87794542c3f96e94b3d3bf'
const pub = 'a686f0309ab80312979606cfccc10ea2740147ae6888351488d11c46f08fbf60'

function createDevice(phrase: PhraseName = 'abandon … about') {
  const shown: Question[] = []
  // `push` returns the new length, which is at least 1, so the one callback both records a
  // question and approves it.
  const vault = createDeviceVault({
    Vault,
    network: presetNetworksMap.apt,
    account: { path, address, pub },
    answers: createDeviceSdk({ phrase, press: (question) => shown.push(question) > 0 }),
  })
  return { vault, shown }
}

it('has the accounts of the device, and lets it show their addresses', async () => {
  const { vault, shown } = createDevice()
  const deriveInfo = settings.accountDeriveInfo.default
  const confirmOnDevice = EConfirmOnDeviceType.EveryItem
  const params = { deviceParams: { ...deviceParams, confirmOnDevice }, deriveInfo, indexes: [0] }
  expect(await vault.keyring.prepareAccounts(params)).toMatchObject([{ path, address, pub }])
  // Reading public keys asks the user nothing, even with `EveryItem` set. This has to be checked
  // before `batchGetAddresses`, which adds its question to the same array.
  expect(shown).toEqual([])
  expect(await vault.keyring.batchGetAddresses(params)).toEqual([{ path, address }])
  expect(shown).toMatchObject([{ rows: [{ value: address }] }])
})

it('pays with the signature of the device’s own key only', async () => {
  const call = new TransactionPayloadEntryFunction(EntryFunction.build('0x5::game', 'run', [], []))
  const pay = ({
    phrase,
    sender = address,
    payer,
  }: {
    phrase?: PhraseName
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
    // A payer makes it a transaction whose fee somebody other than the sender pays; without one,
    // the sender pays.
    const transaction = new SimpleTransaction(rawTransaction, payer ? AccountAddress.from(payer) : undefined)
    const unsignedTx = { encodedTx: { sender, bcsTxn: transaction.bcsToHex().toStringWithoutPrefix() } }
    return createDevice(phrase).vault.signTransaction({ unsignedTx, password: '', deviceParams })
  }
  // 64 hex digits make the 32 bytes of a full address, which isn't the device's.
  const stranger = `0x${'c'.repeat(64)}`
  expect((await pay({})).txid).toMatch(/^0x[\da-f]{64}$/)
  // The account may sign as the sender while a stranger pays, and in the next line as the payer
  // for a stranger's transaction.
  expect((await pay({ payer: stranger })).rawTx).toBeTruthy()
  expect((await pay({ sender: stranger, payer: address })).rawTx).toBeTruthy()
  // The other phrase gives another key, so the signature doesn't fit the public key that the vault
  // has for the account.
  await expect(pay({ phrase: 'test … junk' })).rejects.toThrow('isn’t that of')
  // Here the account is neither sender nor payer, and the refusal names the real sender.
  await expect(pay({ sender: stranger })).rejects.toThrow(`The transaction is from ${stranger}`)
})

it('signs messages of sites with the facts that they ask for, and log-ins', async () => {
  const request = { message: 'Hi', nonce: '7' }
  const facts = { address, origin: 'https://game.example:8080/play', chainId: 1 }
  // Facts that the site hasn't asked for stay out of the text, though all of them are at hand.
  expect(formatSignMessageRequest({ request, ...facts }).fullMessage).toBe('APTOS\nmessage: Hi\nnonce: 7')
  const payload = formatSignMessageRequest({
    request: { ...request, address: true, application: true, chainId: true },
    ...facts,
  })
  // The application is the host with its port, 8080, but without the scheme and the path "/play".
  expect(payload.fullMessage).toBe(
    `APTOS\naddress: ${address}\napplication: game.example:8080\nchainId: 1\nmessage: Hi\nnonce: 7`,
  )
  const messages = [
    { type: EMessageTypesAptos.SIGN_MESSAGE, message: payload.fullMessage, payload },
    { type: EMessageTypesAptos.SIGN_IN, message: 'game.example wants you to sign in' },
  ]
  const sign = (phrase?: PhraseName) =>
    createDevice(phrase).vault.keyring.signMessage({ messages, password: '', deviceParams })
  expect(await sign()).toHaveLength(2)
  await expect(sign('test … junk')).rejects.toThrow('isn’t that of')
})
