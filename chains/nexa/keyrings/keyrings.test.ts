/*
 * Pays with a simulated device and checks that this works only if the device's key is the
 * account's. The payment is built once and signed twice, so the phrase is the only difference
 * between the runs.
 */
import { expect, it } from 'vitest'
import type { PhraseName } from '@simulated-device/firmware/publishedPhrases'
import { createDeviceSdk } from '@simulated-device/testing/createDeviceSdk'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { createDeviceVault, testDeviceParams as deviceParams } from '../../testing/createDeviceVault'
import { buildTransfer } from '../transactions/buildTransfer'
import { Vault } from '../Vault'

const path = "m/44'/29223'/0'/0/0"
const pub = '02640f77f1e9079975da6cbc356f787aaa0ed38b8fff2be5ad28b3626d90e4a9b8'
const address = 'nexa:nqtsq5g5708sj8l4c30ask04kn8vtv5a5y9rrm5xj734u82q'
const network = presetNetworksMap.nexa

it('pays with the signature of the device’s own key only', async () => {
  const coins = [0, 1].map((outputIndex) => ({
    txId: 'ab'.repeat(32),
    outputIndex,
    satoshis: '60000',
    address,
  }))
  // At two decimals, 1000 is 100000 units: both coins of 60000 are needed, and 19000 returns as
  // change after the fee of 1000.
  const encodedTx = buildTransfer({
    transfer: { from: address, to: 'nexa:qq4vfepf6tsnsp9dzcmvxsqr9uhhpssquy0dvshvcd', amount: '1000' },
    coins: { all: coins, free: coins },
    changeAddress: address,
    getFee: () => 1000n,
    network,
  })
  const pay = (phrase: PhraseName) =>
    createDeviceVault({
      Vault,
      network,
      account: { path, address, pub },
      answers: createDeviceSdk({ phrase }),
    }).signTransaction({ unsignedTx: { encodedTx }, password: '', deviceParams })
  // The key shows in the raw transaction because the script of each input carries it before the
  // signature.
  expect((await pay('abandon … about')).rawTx).toContain(pub)
  await expect(pay('test … junk')).rejects.toThrow('isn’t that of')
})
