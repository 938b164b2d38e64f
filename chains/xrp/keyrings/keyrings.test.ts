import { expect, it } from 'vitest'
import { ECDSA, hashes, Wallet } from 'xrpl'
import type { Payment } from 'xrpl'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { createDeviceVault, testDeviceParams as deviceParams } from '../../testing/createDeviceVault'
import type { XrpEncodedTx } from '../transactions/encodedTx'
import { settings } from '../settings'
import { Vault } from '../Vault'

const path = "m/44'/144'/0'/0/0"
const [own, other] = [Wallet.generate(ECDSA.secp256k1), Wallet.generate(ECDSA.secp256k1)]
const address = own.address
const payment: XrpEncodedTx = {
  TransactionType: 'Payment',
  Account: address,
  Destination: other.address,
  DestinationTag: 0,
  Amount: '5',
  Fee: '12',
  Sequence: 3,
  LastLedgerSequence: 90,
}

/** A device that has this key, and does something else if told to. */
const createDevice = ({ wallet = own, trick = {} }: { wallet?: Wallet; trick?: Partial<Payment> }) =>
  createDeviceVault({
    Vault,
    network: presetNetworksMap.xrp,
    account: { path, address },
    answers: {
      xrpGetAddress: async (_connectId, _deviceId, { bundle }) => ({
        success: true,
        payload: bundle.map((item) => ({ ...item, address: wallet.address })),
      }),
      xrpSignTransaction: async (_connectId, _deviceId, { transaction }) => {
        const { fee, flags, sequence, maxLedgerVersion, payment: asked } = transaction
        const signed = wallet.sign({
          TransactionType: 'Payment',
          Account: address,
          Destination: asked.destination,
          DestinationTag: asked.destinationTag,
          Amount: String(asked.amount),
          LastLedgerSequence: maxLedgerVersion,
          Fee: fee,
          Flags: flags,
          Sequence: sequence,
          ...trick,
        })
        return { success: true, payload: { serializedTx: signed.tx_blob.toLowerCase(), signature: '' } }
      },
    },
  })

it('has the accounts of the device', async () => {
  const deriveInfo = settings.accountDeriveInfo.default
  const accounts = await createDevice({}).keyring.prepareAccounts({ deviceParams, deriveInfo, indexes: [0] })
  expect(accounts).toMatchObject([{ path, address }])
})

it('pays with the device’s signature, and only what was asked of it', async () => {
  const pay = (device: Parameters<typeof createDevice>[0], encodedTx = payment) =>
    createDevice(device).signTransaction({ unsignedTx: { encodedTx }, password: '', deviceParams })
  const { txid, rawTx } = await pay({})
  expect(hashes.hashSignedTx(rawTx)).toBe(txid)
  await expect(pay({ wallet: other })).rejects.toThrow('isn’t that of')
  await expect(pay({ trick: { Amount: '6' } })).rejects.toThrow('another payment')
  await expect(pay({ trick: { DestinationTag: undefined } })).rejects.toThrow('another payment')
  await expect(pay({}, { ...payment, Memos: [{ Memo: { MemoData: 'AB' } }] })).rejects.toThrow()
})
