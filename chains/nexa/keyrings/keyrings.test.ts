import { sha256 } from '@noble/hashes/sha2.js'
import { hexToBytes } from '@noble/hashes/utils.js'
import { PrivateKey, Schnorr } from 'libnexa-ts'
import { expect, it } from 'vitest'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { createDeviceVault, testDeviceParams as deviceParams } from '../../testing/createDeviceVault'
import { writeKeyAddress } from '../addresses/nexaAddress'
import { settings } from '../settings'
import { buildTransfer } from '../transactions/buildTransfer'
import { Vault } from '../Vault'

const path = "m/44'/29223'/0'/0/0"
const [own, other] = [new PrivateKey(), new PrivateKey()]
const pub = own.publicKey.toString()
const address = writeKeyAddress(pub)
const network = presetNetworksMap.nexa

/** A device with this key. */
const createVault = (key = own) =>
  createDeviceVault({
    Vault,
    network,
    account: { path, address, pub },
    answers: {
      nexaGetAddress: async (_connectId, _deviceId, { bundle }) => ({
        success: true,
        payload: bundle.map((item) => ({ ...item, pub, address })),
      }),
      nexaSignTransaction: async (_connectId, _deviceId, { inputs }) => ({
        success: true,
        payload: inputs.map(({ message }, index) => {
          const digest = sha256(sha256(hexToBytes(message)))
          const signature = Schnorr.sign(digest, key, 'big').toBuffer(true)
          return { index, signature: Buffer.from(signature).toString('hex') }
        }),
      }),
    },
  })

it('has the accounts of the device, and pays with its signature only', async () => {
  const deriveInfo = settings.accountDeriveInfo.default
  const accounts = await createVault().keyring.prepareAccounts({ deviceParams, deriveInfo, indexes: [0] })
  expect(accounts).toMatchObject([{ id: expect.stringMatching(/'\/0'$/), path, address, pub }])

  const coins = [0, 1].map((outputIndex) => ({
    txId: 'ab'.repeat(32),
    outputIndex,
    satoshis: '60000',
    address,
  }))
  const encodedTx = buildTransfer({
    transfer: { from: address, to: writeKeyAddress(other.publicKey.toString()), amount: '1000' },
    coins: { all: coins, free: coins },
    changeAddress: address,
    getFee: () => 1000n,
    network,
  })
  const pay = (key?: PrivateKey) =>
    createVault(key).signTransaction({ unsignedTx: { encodedTx }, password: '', deviceParams })
  expect((await pay()).rawTx).toContain(pub)
  await expect(pay(other)).rejects.toThrow('isn’t that of')
})
