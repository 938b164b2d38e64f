import { serializeSignDoc } from '@cosmjs/amino'
import { secp256k1 } from '@noble/curves/secp256k1.js'
import { expect, it } from 'vitest'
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
const [ownKey, otherKey] = [new Uint8Array(32).fill(1), new Uint8Array(32).fill(2)]
const publicKey = bytesToHex(secp256k1.getPublicKey(ownKey))
const address = writeCosmosAddress({ publicKey, prefix: 'osmo' })
const deviceParams = { ...testDeviceParams, confirmOnDevice: EConfirmOnDeviceType.EveryItem }

/** On Osmosis, with this key. */
function createDevice(key = ownKey) {
  const devicePublicKey = bytesToHex(secp256k1.getPublicKey(key))
  return createDeviceVault({
    Vault,
    network: presetNetworksMap.osmosis,
    account: { path, address: '', pub: publicKey },
    answers: {
      cosmosGetPublicKey: async (_connectId, _deviceId, { bundle }) => ({
        success: true,
        payload: bundle.map((item) => ({ path: item.path, pub: devicePublicKey })),
      }),
      cosmosGetAddress: async (_connectId, _deviceId, { bundle }) => ({
        success: true,
        payload: bundle.map((item) => ({ path: item.path, address: `${item.hrp} ${item.showOnKelvra}` })),
      }),
      cosmosSignTransaction: async (_connectId, _deviceId, { rawTx }) => ({
        success: true,
        payload: { signature: bytesToHex(secp256k1.sign(hexToBytes(rawTx), key)) },
      }),
    },
  })
}

it('has the accounts of the device’s keys, and lets it show their addresses on this network', async () => {
  const params = { deviceParams, deriveInfo: settings.accountDeriveInfo.default, indexes: [0] }
  const { keyring } = createDevice()
  expect(await keyring.prepareAccounts(params)).toMatchObject([{ path, address, pub: publicKey }])
  expect(await keyring.batchGetAddresses(params)).toMatchObject([{ path, address: 'osmo true' }])
})

it('signs for its own network only, and refuses the signature of another key', async () => {
  const pay = (vault: Vault, chain_id = 'osmosis-1') => {
    const fee = { amount: [], gas: '1' }
    const signDoc = { chain_id, account_number: '1', sequence: '0', fee, msgs: [], memo: 'a & b' }
    return vault.signTransaction({ unsignedTx: { encodedTx: { signDoc } }, password: '', deviceParams })
  }
  const { rawTx, txid } = await pay(createDevice())
  expect(txid).toMatch(/^[0-9A-F]{64}$/)
  expect(deserializeTx(toBuffer(rawTx, 'base64')).txBody.memo).toBe('a & b')
  await expect(pay(createDevice(otherKey))).rejects.toThrow('isn’t that of')
  await expect(pay(createDevice(), 'cosmoshub-4')).rejects.toThrow('is for cosmoshub-4')
})

it('signs a site’s text as a transaction that moves nothing', async () => {
  const sign = (signer: string) => {
    const message = JSON.stringify({ data: 'Log in <1>', signer })
    const messages = [{ type: EMessageTypesCommon.SIMPLE_SIGN, message }]
    return createDevice().keyring.signMessage({ messages, password: '', deviceParams })
  }
  const [signed = ''] = await sign(address)
  const { txBody, authInfo, signatures } = deserializeTx(toBuffer(signed, 'base64'))
  expect(txBody.messages).toEqual([])
  expect(bytesToHex(authInfo.signerInfos[0]?.publicKey?.value ?? '')).toContain(publicKey)
  const data = bytesToText(toBuffer('Log in <1>', 'utf8'), 'base64')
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
  await expect(sign('osmo1other')).rejects.toThrow('not for')
})
