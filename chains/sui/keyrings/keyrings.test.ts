/*
 * Drives the vault with a simulated device and checks the outcome with the chain's own library, so
 * that keys, addresses and signatures are compared with an independent implementation.
 * `createDevice` makes a fresh device for each call and keeps the questions that it shows. A
 * device with another phrase stands for one that doesn't hold the account's key.
 */
import { Ed25519Keypair, Ed25519PublicKey } from '@mysten/sui/keypairs/ed25519'
import { expect, it } from 'vitest'
import type { Question } from '@simulated-device/firmware/DeviceSide'
import type { PhraseName } from '@simulated-device/firmware/publishedPhrases'
import { createDeviceSdk } from '@simulated-device/testing/createDeviceSdk'
import { examplePhrase } from '@simulated-device/testing/createMethodRunner'
import { EConfirmOnDeviceType } from '@shared/enums/confirmOnDevice'
import { EMessageTypesCommon } from '@shared/enums/messageTypes'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { createDeviceVault, testDeviceParams as deviceParams } from '../../testing/createDeviceVault'
import { settings } from '../settings'
import { buildTransfer } from '../transactions/buildTransfer'
import { Vault } from '../Vault'

const { bytesToHex, utf8ToBytes } = bytesHelpers
const path = "m/44'/784'/0'/0'/0'"
/**
 * The library derives at its default path, the same as `path` above. The two must stay equal, or
 * `pub` and `address` won't be those of the device.
 */
const own = Ed25519Keypair.deriveKeypair(examplePhrase)
/**
 * A random key, so this address differs from run to run. It serves as the recipient and as a
 * sender that isn't the account.
 */
const friend = new Ed25519Keypair().toSuiAddress()
const pub = bytesToHex(own.getPublicKey().toRawBytes())
const address = own.toSuiAddress()

function createDevice(phrase: PhraseName = 'abandon … about') {
  // `push` returns the new length, which is at least 1, so every question is recorded and
  // confirmed.
  const shown: Question[] = []
  const vault = createDeviceVault({
    Vault,
    network: presetNetworksMap.sui,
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
  // Has to come before the next call, as `shown` keeps growing. Listing accounts shows nothing,
  // even with confirmation asked for every item.
  expect(shown).toEqual([])
  expect(await vault.keyring.batchGetAddresses(params)).toEqual([{ path, address }])
  expect(shown).toMatchObject([{ rows: [{ value: address }] }])
})

it('pays and signs messages with the signature of the device’s own key only', async () => {
  const pay = (phrase?: PhraseName, from = address) => {
    const gas = [{ objectId: `0x${'3'.repeat(64)}`, version: '5', digest: '1'.repeat(32) }]
    const tx = buildTransfer({ sender: from, to: friend, units: 1n, gas })
    // With sender, coins, price and budget all set, nothing is left to look up, as `signTx` builds
    // without a client.
    tx.setGasPrice(1)
    tx.setGasBudget(1)
    const unsignedTx = { encodedTx: { rawTx: JSON.stringify(tx.getData()), sender: from } }
    return createDevice(phrase).vault.signTransaction({ unsignedTx, password: '', deviceParams })
  }
  const { rawTx, signature = '' } = await pay()
  const publicKey = new Ed25519PublicKey(own.getPublicKey().toRawBytes())
  expect(await publicKey.verifyTransaction(bytesHelpers.toBuffer(rawTx, 'base64'), signature)).toBe(true)
  // The other phrase gives another key at the same path, while the account keeps its `pub`, so
  // verification fails.
  await expect(pay('test … junk')).rejects.toThrow('isn’t that of')
  // Here the phrase is the right one; the sender's address is what gets refused.
  await expect(pay(undefined, friend)).rejects.toThrow('The transaction is from')

  // Six letters but seven bytes in UTF-8, so a length counted in characters would make the
  // signature fail.
  const message = utf8ToBytes('Grüezi')
  const messages = [{ type: EMessageTypesCommon.HEX_MESSAGE, message: bytesToHex(message) }]
  const signMessage = (phrase?: PhraseName) =>
    createDevice(phrase).vault.keyring.signMessage({ messages, password: '', deviceParams })
  const [signed = ''] = await signMessage()
  expect(await publicKey.verifyPersonalMessage(message, signed)).toBe(true)
  await expect(signMessage('test … junk')).rejects.toThrow('isn’t that of')
})
