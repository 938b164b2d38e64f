/*
 * Runs the hardware keyring against a simulated device, from the vault down to the signed bytes.
 * One payment is signed as asked and its id compared with the one that the xrpl library computes.
 * The others go wrong on purpose, through a different wallet, a memo, a changed field or a foreign
 * public key, and each must be rejected.
 */
import { decode, encode } from 'ripple-binary-codec'
import { expect, it } from 'vitest'
import { hashes, Wallet } from 'xrpl'
import { createDeviceSdk } from '@simulated-device/testing/createDeviceSdk'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { createDeviceVault, testDeviceParams as deviceParams } from '../../testing/createDeviceVault'
import type { HardwareSdk } from '../../base/types'
import type { XrpEncodedTx } from '../transactions/encodedTx'
import { Vault } from '../Vault'

const address = 'rHsMGQEkVNJmpGWs8XUBoTBiAAbwxZN5v3'
/**
 * The tag is 0 on purpose: code that tests it for truth would take it for no tag.
 */
const payment: XrpEncodedTx = {
  TransactionType: 'Payment',
  Account: address,
  Destination: Wallet.generate().address,
  DestinationTag: 0,
  Amount: '5',
  Fee: '12',
  Sequence: 3,
  LastLedgerSequence: 90,
}

const createDevice = (answers: Partial<HardwareSdk>) =>
  createDeviceVault({
    Vault,
    network: presetNetworksMap.xrp,
    account: { path: "m/44'/144'/0'/0/0", address },
    answers,
  })
const { xrpSignTransaction } = createDeviceSdk()

it('pays with the device’s signature, and only what was asked of it', async () => {
  const pay = (answers: Partial<HardwareSdk>, encodedTx = payment) =>
    createDevice(answers).signTransaction({ unsignedTx: { encodedTx }, password: '', deviceParams })
  const { txid, rawTx } = await pay({ xrpSignTransaction })
  expect(hashes.hashSignedTx(rawTx)).toBe(txid)
  // Another phrase has other keys, so the device signs for an account that isn't the payment's.
  await expect(pay(createDeviceSdk({ phrase: 'test … junk' }))).rejects.toThrow('another payment')
  await expect(pay({}, { ...payment, Memos: [{ Memo: { MemoData: 'AB' } }] })).rejects.toThrow()

  const payOther = (change: { amount?: number; destinationTag?: undefined }) =>
    pay({
      // Stands between wallet and device: the device signs properly, but for a payment that was
      // altered on the way.
      xrpSignTransaction: (connectId, deviceId, { transaction, ...params }) => {
        const other = { ...transaction, payment: { ...transaction.payment, ...change } }
        return xrpSignTransaction(connectId, deviceId, { ...params, transaction: other })
      },
    })
  await expect(payOther({ amount: 6 })).rejects.toThrow('another payment')
  // Here the device is given no tag where 0 was asked; the two must not count as equal, since they
  // credit differently.
  await expect(payOther({ destinationTag: undefined })).rejects.toThrow('another payment')

  const { publicKey } = Wallet.generate()
  // Every field of the payment stays as asked and only the public key is replaced, so comparing
  // the payment alone would not notice it.
  const serializedTx = encode({ ...decode(rawTx), SigningPubKey: publicKey })
  const signed = { success: true, payload: { serializedTx, signature: '' } } as const
  await expect(pay({ xrpSignTransaction: async () => signed })).rejects.toThrow('isn’t that of')
})
