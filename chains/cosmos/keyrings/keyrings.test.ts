/*
 * Drives the hardware keyring through a vault whose device is simulated. Each scenario builds a
 * fresh device, so neither the phrase nor the recorded questions carry over. The results are
 * checked with independent means where possible, such as the amino encoder of another library.
 */
import { serializeSignDoc } from '@cosmjs/amino'
import { secp256k1 } from '@noble/curves/secp256k1.js'
import { expect, it } from 'vitest'
import type { Question } from '@simulated-device/firmware/DeviceSide'
import type { PhraseName } from '@simulated-device/firmware/publishedPhrases'
import { createDeviceSdk } from '@simulated-device/testing/createDeviceSdk'
import { EConfirmOnDeviceType } from '@shared/enums/confirmOnDevice'
import { EMessageTypesCommon } from '@shared/enums/messageTypes'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { createDeviceVault, testDeviceParams } from '../../testing/createDeviceVault'
import { writeCosmosAddress } from '../addresses/cosmosAddress'
import { settings } from '../settings'
import { deserializeTx } from '../transactions/signedTx'
import { Vault } from '../Vault'

const { bytesToHex, bytesToText, hexToBytes, toBuffer } = bytesHelpers
const path = "m/44'/118'/0'/0/0"
/**
 * The account keeps this key whichever phrase the device holds, which is what lets a test pair it
 * with the wrong device.
 */
const publicKey = '024f4e2ad99c34d60b9ba6283c9431a8418af8673212961f97a77b6377fcd05b62'
const address = writeCosmosAddress({ publicKey, prefix: 'osmo' })
const deviceParams = { ...testDeviceParams, confirmOnDevice: EConfirmOnDeviceType.EveryItem }

/** On Osmosis. */
function createDevice(phrase: PhraseName = 'abandon … about') {
  const shown: Question[] = []
  // The press callback records and approves in one step: push returns the new length, which is at
  // least 1, so the comparison is true for each question.
  const vault = createDeviceVault({
    Vault,
    network: presetNetworksMap.osmosis,
    account: { path, address: '', pub: publicKey },
    answers: createDeviceSdk({ phrase, press: (question) => shown.push(question) > 0 }),
  })
  return { vault, shown }
}

it('has the accounts of the device’s keys, and lets it show their addresses on this network', async () => {
  const params = { deviceParams, deriveInfo: settings.accountDeriveInfo.default, indexes: [0] }
  const { vault, shown } = createDevice()
  expect(await vault.keyring.prepareAccounts(params)).toMatchObject([{ path, address, pub: publicKey }])
  // This address comes from the device and the one above from the key on this side; they must
  // agree, or users would see an address that isn't their account's.
  expect(await vault.keyring.batchGetAddresses(params)).toEqual([{ path, address }])
  // The list must match in length too, so the two calls together ask just one question.
  expect(shown).toMatchObject([{ rows: [{ value: address }] }])
})

it('signs for its own network only, and refuses the signature of another key', async () => {
  // The document has "msgs", so it is signed in the amino way. The chain id can be changed to pose
  // as a transaction of another network.
  const pay = (vault: Vault, chain_id = 'osmosis-1') => {
    const fee = { amount: [], gas: '1' }
    const signDoc = { chain_id, account_number: '1', sequence: '0', fee, msgs: [], memo: 'a & b' }
    return vault.signTransaction({ unsignedTx: { encodedTx: { signDoc } }, password: '', deviceParams })
  }
  const { rawTx, txid } = await pay(createDevice().vault)
  expect(txid).toMatch(/^[0-9A-F]{64}$/)
  // The "&" is escaped only in the bytes that are signed; the serialized body keeps the memo as
  // written.
  expect(deserializeTx(toBuffer(rawTx, 'base64')).txBody.memo).toBe('a & b')
  // Another phrase gives another key at the same path, so the check in signTx throws.
  await expect(pay(createDevice('test … junk').vault)).rejects.toThrow('isn’t that of')
  await expect(pay(createDevice().vault, 'cosmoshub-4')).rejects.toThrow('is for cosmoshub-4')
})

it('signs a site’s text as a transaction that moves nothing', async () => {
  const sign = (signer: string) => {
    const message = JSON.stringify({ data: 'Log in <1>', signer })
    const messages = [{ type: EMessageTypesCommon.SIMPLE_SIGN, message }]
    return createDevice().vault.keyring.signMessage({ messages, password: '', deviceParams })
  }
  const [signed = ''] = await sign(address)
  const { txBody, authInfo, signatures } = deserializeTx(toBuffer(signed, 'base64'))
  expect(txBody.messages).toEqual([])
  // The value is a protobuf message around the key, with its tag and length in front, hence a
  // search and not an equality.
  expect(bytesToHex(authInfo.signerInfos[0]?.publicKey?.value ?? '')).toContain(publicKey)
  const data = bytesToText(toBuffer('Log in <1>', 'utf8'), 'base64')
  // Written out again by hand, so that a change in buildDataToSign shows up here. The order of
  // fields may differ, since the encoder sorts them.
  const signDoc = {
    chain_id: '',
    account_number: '0',
    sequence: '0',
    fee: { gas: '0', amount: [] },
    msgs: [{ type: 'sign/MsgSignData', value: { signer: address, data } }],
    memo: '',
  }
  const [signature = new Uint8Array()] = signatures
  expect(secp256k1.verify(signature, serializeSignDoc(signDoc), hexToBytes(publicKey))).toBe(true)
  // The signer named in the message isn't the account, so nothing is signed.
  await expect(sign('osmo1other')).rejects.toThrow('not for')
})
