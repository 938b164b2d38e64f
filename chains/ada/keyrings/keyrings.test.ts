import { blake2b } from '@noble/hashes/blake2.js'
import * as Address from '@evolution-sdk/evolution/Address'
import * as PrivateKey from '@evolution-sdk/evolution/PrivateKey'
import * as VKey from '@evolution-sdk/evolution/VKey'
import { expect, it } from 'vitest'
import { writeCbor } from '@shared/cbor/cbor'
import type { CborValue } from '@shared/cbor/cbor'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { readPeerKey, readPeerXpub } from '../../../tests/support/ada/readPeerKey'
import type { CardanoDeviceTransaction } from '../../base/types'
import { createDeviceVault, testDeviceParams as deviceParams } from '../../testing/createDeviceVault'
import { getChangeAddress } from '../addresses/getChangeAddress'
import { describeAccount, readXpub } from '../core/describeAccount'
import { settings } from '../settings'
import { buildTransfer } from '../transactions/buildTransfer'
import { Vault } from '../Vault'

const { bytesToHex, hexToBytes } = bytesHelpers
const { ada: network } = presetNetworksMap
const path = "m/1852'/1815'/0'"
const { publicKey: pub, ...known } = describeAccount(readXpub(readPeerXpub()))
const account = { ...known, pub, path }
const friend = 'addr1vx2fxv2umyhttkxyxp8x0dlpdt3k6cwng5pxj3jhsydzers66hrl8'

const readKey = (fullPath: string) => readPeerKey(fullPath.slice(path.length + 1))
const readAddress = (output: CardanoDeviceTransaction['outputs'][number]) =>
  'address' in output
    ? Address.fromBech32(output.address)
    : new Address.Address({
        networkId: 1,
        paymentCredential: readKey(output.addressParameters.path).hash,
        stakingCredential: readKey(output.addressParameters.stakingPath).hash,
      })

/** As devices write it: in the order in which things come. */
const writeValue = ({ amount, tokenBundle }: CardanoDeviceTransaction['outputs'][number]): CborValue => {
  if (!tokenBundle) return BigInt(amount)
  const writeNames = (tokens: (typeof tokenBundle)[number]['tokenAmounts']) =>
    new Map(tokens.map((token) => [hexToBytes(token.assetNameBytes), BigInt(token.amount)]))
  const bundle = tokenBundle.map(
    ({ policyId, tokenAmounts }) => [hexToBytes(policyId), writeNames(tokenAmounts)] as const,
  )
  return [BigInt(amount), new Map<CborValue, CborValue>(bundle)]
}

/** A device with the well-known phrase, which signs with another key or for another fee if told to. */
const createVault = ({ relPath = '0/0', fee }: { relPath?: string; fee?: string } = {}) =>
  createDeviceVault({
    Vault,
    network,
    account,
    answers: {
      cardanoGetPublicKey: async (_connectId, _deviceId, { bundle }) => ({
        success: true,
        payload: bundle.map((item) => ({ serializedPath: item.path, xpub: readPeerXpub() })),
      }),
      cardanoSignTransaction: async (_connectId, _deviceId, transaction) => {
        const inputs = transaction.inputs.map((input) => [
          hexToBytes(input.prev_hash),
          BigInt(input.prev_index),
        ])
        const outputs = transaction.outputs.map((output) => [
          Address.toBytes(readAddress(output)),
          writeValue(output),
        ])
        const body = new Map<CborValue, CborValue>([
          [0n, inputs],
          [1n, outputs],
          [2n, BigInt(fee ?? transaction.fee)],
        ])
        const hash = blake2b(writeCbor(body), { dkLen: 32 })
        const pubKey = VKey.toHex(VKey.fromPrivateKey(readPeerKey('0/0').key))
        const signature = PrivateKey.sign(readPeerKey(relPath).key, hash)
        const witnesses = [{ pubKey, signature: bytesToHex(signature.bytes) }]
        return { success: true, payload: { hash: bytesToHex(hash), witnesses } }
      },
    },
  })

it('has the accounts of the device, and pays with its signature only', async () => {
  const deriveInfo = settings.accountDeriveInfo.default
  const { keyring } = createVault()
  const accounts = await keyring.prepareAccounts({ deviceParams, deriveInfo, indexes: [0] })
  expect(accounts).toMatchObject([account])

  const gold = { unit: `${'ab'.repeat(28)}474f4c44`, quantity: '5' }
  const coin = {
    txid: '11'.repeat(32),
    vout: 1,
    amount: '8000000',
    address: account.address,
    path: `${path}/0/0`,
  }
  const encodedTx = buildTransfer({
    transfersInfo: [{ from: account.address, to: friend, amount: '2' }],
    coins: [
      { ...coin, assets: [gold, { ...gold, unit: 'aa'.repeat(30) }, { ...gold, unit: 'ab'.repeat(28) }] },
    ],
    changeAddress: getChangeAddress(account),
    network,
  })
  const pay = (device?: Parameters<typeof createVault>[0]) =>
    createVault(device).signTransaction({ unsignedTx: { encodedTx }, password: '', deviceParams })
  expect((await pay()).rawTx).toContain(encodedTx.tx.body)
  await expect(pay({ relPath: '0/1' })).rejects.toThrow('isn’t that of')
  await expect(pay({ fee: '900000' })).rejects.toThrow('another payment')
})
