import { addressFromPublicKey, publicKeyFromPrivateKey } from '@alephium/web3'
import { expect, it } from 'vitest'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { createDeviceVault, testDeviceParams as deviceParams } from '../../testing/createDeviceVault'
import { settings } from '../settings'
import { Vault } from '../Vault'

const path = "m/44'/1234'/0'"
const publicKey = publicKeyFromPrivateKey('01'.repeat(32))
const address = addressFromPublicKey(publicKey)

it('has the accounts of the device, and notes where their keys stand', async () => {
  const prepare = (derivedPath: string, told = address) =>
    createDeviceVault({
      Vault,
      network: presetNetworksMap.alph,
      account: { path, address },
      answers: {
        alephiumGetAddress: async (_connectId, _deviceId, { bundle }) => ({
          success: true,
          payload: bundle.map((item) => ({ ...item, address: told, publicKey, derivedPath })),
        }),
      },
    }).keyring.prepareAccounts({ deviceParams, deriveInfo: settings.accountDeriveInfo.default, indexes: [0] })
  expect(await prepare(`${path}/0/3`)).toMatchObject([{ path, relPath: '0/3', address, pub: publicKey }])
  await expect(prepare("m/44'/1234'/1'")).rejects.toThrow('another account')
  await expect(prepare(path, addressFromPublicKey(`03${'02'.repeat(32)}`))).rejects.toThrow('another key')
})
