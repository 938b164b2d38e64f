/*
 * Checks signing through the vault from end to end: payments on a simulated device, and a message
 * with an imported key. The payments have a fixed fee and fixed rounds, so they need nothing from
 * a node, and equal arguments give equal transaction ids. The first test changes one thing at a
 * time: the phrase, the sender or the network.
 */
import { ed25519 } from '@noble/curves/ed25519.js'
import {
  encodeAddress,
  generateAccount,
  makePaymentTxnWithSuggestedParamsFromObject,
  verifyBytes,
} from 'algosdk'
import { expect, it } from 'vitest'
import type { PhraseName } from '@simulated-device/firmware/publishedPhrases'
import { createDeviceSdk } from '@simulated-device/testing/createDeviceSdk'
import { encryptImportedCredential } from '@secret/index'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { createDeviceVault, testDeviceParams as deviceParams } from '../../testing/createDeviceVault'
import { createNetworkInfo } from '../../testing/createPhraseSigner'
import { writeEncodedTx } from '../transactions/encodedTx'
import { MAINNET_GENESIS_HASH } from '../core/genesisHash'
import { scope } from '../core/scope'
import { Vault } from '../Vault'

const { bytesToHex, toBuffer, utf8ToBytes } = bytesHelpers
const path = "m/44'/283'/0'/0'/0'"
const address = 'EP2D7TV7IAFANZHK3B6QLKB53N5UTD7RARVXZTWCPCRQQBKYVGM2XIMT2Q'
const friend = generateAccount().addr.toString()
const buildTx = (sender: string, genesis = MAINNET_GENESIS_HASH) =>
  makePaymentTxnWithSuggestedParamsFromObject({
    sender,
    receiver: friend,
    amount: 5,
    suggestedParams: {
      fee: 1000,
      flatFee: true,
      minFee: 1000,
      firstValid: 1,
      lastValid: 9,
      genesisHash: toBuffer(genesis, 'base64'),
    },
  })

const createDevice = (phrase: PhraseName) =>
  createDeviceVault({
    Vault,
    network: presetNetworksMap.algo,
    account: { path, address },
    answers: createDeviceSdk({ phrase }),
  })

it('signs on a device for its own address and with its own key only', async () => {
  const sign = (phrase: PhraseName, sender: string, genesis?: string) =>
    createDevice(phrase).signTransaction({
      unsignedTx: { encodedTx: writeEncodedTx(buildTx(sender, genesis)) },
      password: '',
      deviceParams,
    })
  // The expected id comes from a second, unsigned copy. That works because the signature isn't
  // part of what an id is made of.
  expect(await sign('abandon … about', address)).toMatchObject({ txid: buildTx(address).txID() })
  // The account keeps its address while the device derives another key, so the device does sign,
  // and it is the check of the signature that throws.
  await expect(sign('test … junk', address)).rejects.toThrow('isn’t that of')
  // The right device, but the payment is from somebody else than the account.
  await expect(sign('abandon … about', friend)).rejects.toThrow(`not from ${address}`)
  const testnet = 'SGO1GKSzyE7IEPItTxCByw9x8FmnrCDexi9/cOUJOiI='
  await expect(sign('abandon … about', address, testnet)).rejects.toThrow('for another network')
})

it('signs messages as other wallets do', async () => {
  const password = 'correct horse'
  const key = new Uint8Array(32).fill(1)
  const own = encodeAddress(ed25519.getPublicKey(key))
  const credential = { privateKey: bytesToHex(key) }
  const signature = await scope.imported.signMessage({
    networkInfo: createNetworkInfo(presetNetworksMap.algo),
    password,
    credentials: { imported: await encryptImportedCredential({ credential, password }) },
    account: { path: '', address: own },
    unsignedMsg: { type: '', message: 'Grüezi' },
  })
  // verifyBytes expects "MX" before the message, so a signature of the bare text would fail. The
  // "ü" takes two bytes in UTF-8, which makes another encoding show.
  expect(verifyBytes(utf8ToBytes('Grüezi'), toBuffer(signature, 'base64'), own)).toBe(true)
})
