/*
 * Runs the ADA vault against a simulated device and checks what the device showed as well as what
 * came back. createVault puts a layer between vault and device that can change a request on its
 * way, so the device then signs something other than the vault asked for. The good path comes
 * first in each signing test, and then the changed requests must be refused. The expected account
 * is derived from an extended public key read by the test support, not from the vault under test.
 */
import * as Address from '@evolution-sdk/evolution/Address'
import { SignData } from '@evolution-sdk/evolution/cose'
import * as KeyHash from '@evolution-sdk/evolution/KeyHash'
import { expect, it } from 'vitest'
import type { CardanoTransaction } from '@hardware-sdk/core/methods/cardano/CardanoSignTransaction'
import type { Question } from '@simulated-device/firmware/DeviceSide'
import { createDeviceSdk } from '@simulated-device/testing/createDeviceSdk'
import { EConfirmOnDeviceType } from '@shared/enums/confirmOnDevice'
import { EMessageTypesCommon } from '@shared/enums/messageTypes'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { readPeerKey, readPeerXpub } from '../../../tests/support/ada/readPeerKey'
import { createDeviceVault, testDeviceParams as deviceParams } from '../../testing/createDeviceVault'
import { getChangeAddress } from '../addresses/getChangeAddress'
import { describeAccount, readXpub } from '../core/describeAccount'
import { settings } from '../settings'
import { buildTransfer } from '../transactions/buildTransfer'
import { Vault } from '../Vault'

const { hexToBytes, utf8ToBytes } = bytesHelpers
const { ada: network } = presetNetworksMap
const path = "m/1852'/1815'/0'"
/**
 * The public key is taken out and put back as pub, the name under which the vault's account record
 * holds it.
 */
const { publicKey: pub, ...known } = describeAccount(readXpub(readPeerXpub()))
const account = { ...known, pub, path }
const friend = 'addr1vx2fxv2umyhttkxyxp8x0dlpdt3k6cwng5pxj3jhsydzers66hrl8'

/** It signs something else than it was asked for, if told to. */
function createVault(changes: Partial<CardanoTransaction> & { message?: string; path?: string } = {}) {
  const shown: Question[] = []
  // The new length that push gives back is at least 1, so one expression both records the question
  // and answers it with true.
  const device = createDeviceSdk({ press: (question) => shown.push(question) > 0 })
  const vault = createDeviceVault({
    Vault,
    network,
    account,
    answers: {
      ...device,
      // The changes are spread last and so win over what the keyring asked for; with none given,
      // the request passes as it was.
      cardanoSignTransaction: (connectId, deviceId, transaction) =>
        device.cardanoSignTransaction(connectId, deviceId, { ...transaction, ...changes }),
      cardanoSignMessage: (connectId, deviceId, question) =>
        device.cardanoSignMessage(connectId, deviceId, { ...question, ...changes }),
    },
  })
  // A function, since the list grows with each question: a call gives the values of all rows shown
  // up to then.
  return { vault, values: () => shown.flatMap(({ rows }) => rows.map(({ value }) => value)) }
}

it('has the accounts of the device, which shows their addresses', async () => {
  const { vault, values } = createVault()
  const deriveInfo = settings.accountDeriveInfo.default
  const question = { deviceParams, deriveInfo, indexes: [0] }
  expect(await vault.keyring.prepareAccounts(question)).toMatchObject([account])
  // Reading accounts must not ask the user anything; only the comparison below puts an address on
  // the device.
  expect(values()).toEqual([])
  const compared = { ...deviceParams, confirmOnDevice: EConfirmOnDeviceType.EveryItem }
  const { address } = account
  expect(await vault.keyring.batchGetAddresses({ ...question, deviceParams: compared })).toEqual([
    { path: `${path}/0/0`, address },
  ])
  expect(values()).toEqual([address])
})

it('pays with the signature of the device’s own key only, and only what was asked of it', async () => {
  // The unit is a policy of 28 bytes, which is 56 digits, followed by the hex of a name.
  const gold = { unit: `${'ab'.repeat(28)}474f4c44`, quantity: '5' }
  const coin = {
    txid: '11'.repeat(32),
    vout: 1,
    amount: '8000000',
    address: account.address,
    path: `${path}/0/0`,
  }
  // The coin's three tokens lie under two policies, one of them with an empty name, and aren't
  // listed in sorted order. None of them is paid, so all return as change, and the device has to
  // arrive at the same body with them.
  const encodedTx = buildTransfer({
    transfersInfo: [{ from: account.address, to: friend, amount: '2' }],
    coins: [
      { ...coin, assets: [gold, { ...gold, unit: 'aa'.repeat(30) }, { ...gold, unit: 'ab'.repeat(28) }] },
    ],
    changeAddress: getChangeAddress(account),
    network,
  })
  const pay = (device: ReturnType<typeof createVault>) =>
    device.vault.signTransaction({ unsignedTx: { encodedTx }, password: '', deviceParams })
  const device = createVault()
  expect((await pay(device)).rawTx).toContain(encodedTx.tx.body)
  // The change and its tokens aren't among the values shown: the user confirms only the receiver,
  // the amount and the fee.
  expect(device.values()).toEqual([friend, '2 ADA', `${encodedTx.totalFeeInNative} ADA`])
  // The same coin with another path: the body stays as it was, and only the key that signs is
  // another.
  const input = { prev_hash: coin.txid, prev_index: coin.vout, path: `${path}/0/1` }
  await expect(pay(createVault({ inputs: [input] }))).rejects.toThrow('isn’t that of')
  // Another fee gives another body, so this signature would be for a transaction that wasn't built
  // here.
  await expect(pay(createVault({ fee: '900000' }))).rejects.toThrow('another payment')
})

it('signs a text as sites expect it, and refuses what is for another text or key', async () => {
  const { vault, values } = createVault()
  // The ü takes two bytes in UTF-8, so the 6 letters become 7 bytes, and a mix-up of text and
  // bytes would show.
  const message = 'Grüezi'
  const sign = (device = vault) =>
    device.keyring.signMessage({
      messages: [{ type: EMessageTypesCommon.SIMPLE_SIGN, message }],
      password: '',
      deviceParams,
    })
  const [signed = ''] = await sign()
  const { signature, key } = JSON.parse(signed)
  const answer = { signature: hexToBytes(signature), key: hexToBytes(key) }
  const address = Address.toHex(Address.fromBech32(account.address))
  const keyHash = KeyHash.toHex(readPeerKey('0/0').hash)
  // A separate library checks the answer against the address, the hash of the key at 0/0 and the
  // bytes of the text.
  expect(SignData.verifyData(address, keyHash, utf8ToBytes(message), answer)).toBe(true)
  expect(values()).toEqual([message])
  // The first makes the device sign another text, the second makes it sign the right text with the
  // key of another address.
  const changes = [{ message: '00' }, { path: `${path}/0/1` }]
  for (const change of changes) {
    await expect(sign(createVault(change).vault)).rejects.toThrow('isn’t that of')
  }
})
