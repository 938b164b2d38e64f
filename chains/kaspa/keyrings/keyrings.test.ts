import { schnorr } from '@noble/curves/secp256k1.js'
import { bytesToHex, hexToBytes } from '@noble/hashes/utils.js'
import { expect, it } from 'vitest'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { readPeerTx } from '../../../tests/support/kaspa/kaspaPeer'
import { createDeviceVault, testDeviceParams as deviceParams } from '../../testing/createDeviceVault'
import { writeAddress } from '../addresses/kaspaAddress'
import { settings } from '../settings'
import { buildTransfer } from '../transactions/buildTransfer'
import { toOutput } from '../transactions/kaspaTx'
import { Vault } from '../Vault'

const path = "m/44'/111111'/0'/0/0"
const [tweakedKey, plainKey, otherKey] = [1, 2, 3].map((byte) => new Uint8Array(32).fill(byte))
const getAddress = (key: Uint8Array) => writeAddress('key', bytesToHex(schnorr.getPublicKey(key)))
const address = getAddress(tweakedKey)
const friend = getAddress(otherKey)

/** It has both keys of the account, or signs with another one. */
const createDevice = ({ signingKey = tweakedKey }: { signingKey?: Uint8Array } = {}) =>
  createDeviceVault({
    Vault,
    network: presetNetworksMap.kaspa,
    account: { path, address },
    answers: {
      kaspaGetAddress: async (_connectId, _deviceId, { bundle }) => ({
        success: true,
        payload: bundle.map((item) => ({
          ...item,
          address: getAddress(item.useTweak ? tweakedKey : plainKey),
        })),
      }),
      kaspaSignTransaction: async (_connectId, _deviceId, { inputs, outputs }) => {
        const read = ({ script, satoshis }: { script: string; satoshis: string }) => ({
          script,
          amount: BigInt(satoshis),
        })
        const { digests } = readPeerTx({
          inputs: inputs.map(({ prevTxId: txid, outputIndex: vout, output }) => ({
            txid,
            vout,
            ...read(output),
          })),
          outputs: outputs.map(read),
        })
        const payload = digests.map((digest, index) => ({
          index,
          signature: bytesToHex(schnorr.sign(hexToBytes(digest), signingKey)),
        }))
        return { success: true, payload }
      },
    },
  })

it('has both kinds of accounts of the device', async () => {
  // It has been asked for the address of the tweaked key, which says nothing of the other one.
  const told = [
    { network: 'kaspa', path, prefix: 'kaspa', scheme: 'schnorr', useTweak: true, payload: { address } },
  ]
  const listAddresses = async (deriveInfo = settings.accountDeriveInfo.default) => {
    const { keyring } = createDevice()
    const question = { deviceParams, deriveInfo, indexes: [0], hwAllNetworkPrepareAccountsResponse: told }
    return (await keyring.prepareAccounts(question)).map((account) => account.address)
  }
  expect(await listAddresses()).toEqual([address])
  expect(await listAddresses(settings.accountDeriveInfo.kaspaOfficial)).toEqual([getAddress(plainKey)])
})

it('pays coins and tokens with the device’s signatures, and refuses those of others', async () => {
  const coin = { txid: 'ab'.repeat(32), vout: 1, address, satoshis: '900000000', blockDaaScore: 1 }
  const coins = [{ ...coin, scriptPubKey: toOutput({ address, amount: 0n }).script }]
  const terms = {
    transfer: { to: friend, amount: '2' },
    changeAddress: address,
    coins: { all: coins, free: coins },
    price: '1',
    network: presetNetworksMap.kaspa,
  }
  const tokenInfo = { address: 'NACHO', symbol: 'NACHO', name: 'NACHO', decimals: 8, isNative: false }
  const payments = [
    buildTransfer(terms),
    buildTransfer({ ...terms, transfer: { ...terms.transfer, tokenInfo } }),
  ]
  for (const encodedTx of payments) {
    const params = { unsignedTx: { encodedTx }, password: '', deviceParams }
    const { commitTx, rawTx } = await createDevice().signTransaction(params)
    expect([commitTx !== undefined, JSON.parse(rawTx)]).toMatchObject([
      encodedTx.commitScriptHex !== undefined,
      { transaction: { inputs: [{ signatureScript: expect.stringMatching(/^41/) }] } },
    ])
    const other = createDevice({ signingKey: otherKey })
    await expect(other.signTransaction(params)).rejects.toThrow('isn’t that of')
  }
})
