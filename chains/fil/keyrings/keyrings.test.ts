/*
 * Runs the hardware signing path of the vault against a simulated device, once with the phrase
 * that owns the sender's address and once with another.
 */
import { expect, it } from 'vitest'
import type { PhraseName } from '@simulated-device/firmware/publishedPhrases'
import { createDeviceSdk } from '@simulated-device/testing/createDeviceSdk'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { createDeviceVault, testDeviceParams as deviceParams } from '../../testing/createDeviceVault'
import { Vault } from '../Vault'

const path = "m/44'/461'/0'/0/0"
const address = 'f1qode47ievxlxzk6z2viuovedabmn3tq6t57uqhq'

it('pays with the signature of the device’s own key only', async () => {
  const message = { To: address, From: address, Value: '5', Nonce: 1, Method: 0, Params: '' }
  const encodedTx = { ...message, GasLimit: 1, GasFeeCap: '1', GasPremium: '1' }
  // Path and address stay the same for both phrases, so only the device's key differs. The second
  // signature recovers to an address other than From, which is why signTx throws.
  const pay = (phrase: PhraseName) =>
    createDeviceVault({
      Vault,
      network: presetNetworksMap.fil,
      account: { path, address },
      answers: createDeviceSdk({ phrase }),
    }).signTransaction({ unsignedTx: { encodedTx }, password: '', deviceParams })
  expect(JSON.parse((await pay('abandon … about')).rawTx).Signature.Type).toBe(1)
  await expect(pay('test … junk')).rejects.toThrow('isn’t that of')
})
