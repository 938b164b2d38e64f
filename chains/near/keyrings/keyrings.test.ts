/*
 * Runs a NEAR payment through the vault and a simulated device, and checks which signatures are
 * taken. The account stays the same throughout, while the device's phrase or the transaction's
 * signer changes.
 */
import { actionCreators, createTransaction } from '@near-js/transactions'
import { expect, it } from 'vitest'
import type { PhraseName } from '@simulated-device/firmware/publishedPhrases'
import { createDeviceSdk } from '@simulated-device/testing/createDeviceSdk'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { createDeviceVault, testDeviceParams as deviceParams } from '../../testing/createDeviceVault'
import { serializeTransaction } from '../transactions/encodedTx'
import { readPublicKey } from '../core/publicKey'
import { Vault } from '../Vault'

/**
 * The key in hex, which serves as address and public key alike. It belongs to the phrase “abandon
 * … about” at the path below.
 */
const address = '5510e2b44cae6eb807e3e0e45d579dda058c274abcba15e5cb84636f5d1ee412'

it('pays with the signature of the device’s own key only', async () => {
  // Another sender changes only the signer's name; the transaction still names the key of the
  // account.
  const pay = (phrase: PhraseName, from = address) => {
    const vault = createDeviceVault({
      Vault,
      network: presetNetworksMap.near,
      account: { path: "m/44'/397'/0'", address, pub: address },
      answers: createDeviceSdk({ phrase }),
    })
    const actions = [actionCreators.transfer(5n)]
    const transaction = createTransaction(
      from,
      readPublicKey(address),
      'b.near',
      1n,
      actions,
      new Uint8Array(32),
    )
    const unsignedTx = { encodedTx: serializeTransaction(transaction) }
    return vault.signTransaction({ unsignedTx, password: '', deviceParams })
  }
  expect((await pay('abandon … about')).rawTx).toBeTruthy()
  // This phrase gives another key at the same path, so the device signs but the signature doesn't
  // verify. The case below fails earlier, before the device is asked to sign.
  await expect(pay('test … junk')).rejects.toThrow('isn’t that of')
  await expect(pay('abandon … about', 'somebody.near')).rejects.toThrow(
    'The transaction is from somebody.near',
  )
})
