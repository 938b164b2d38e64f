import { transactionSignRaw } from '@zondax/filecoin-signing-tools'
import { expect, it } from 'vitest'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { createDeviceVault, testDeviceParams as deviceParams } from '../../testing/createDeviceVault'
import { settings } from '../settings'
import { Vault } from '../Vault'

const path = "m/44'/461'/0'/0/0"
const address = 'f1qode47ievxlxzk6z2viuovedabmn3tq6t57uqhq'
const ownKey = '4YCAecZzTv+aGHyRdFXcGyxwOF4T8c1s7MlJeOV/f3Y='

it('has the accounts of the device, and pays with its signature only', async () => {
  const message = { To: address, From: address, Value: '5', Nonce: 1, Method: 0, Params: '' }
  const encodedTx = { ...message, GasLimit: 1, GasFeeCap: '1', GasPremium: '1' }
  const createVault = (key: string) =>
    createDeviceVault({
      Vault,
      network: presetNetworksMap.fil,
      account: { path, address },
      answers: {
        filecoinGetAddress: async (_connectId, _deviceId, { bundle }) => ({
          success: true,
          payload: bundle.map((item) => ({ ...item, address: item.isTestnet ? '' : address })),
        }),
        filecoinSignTransaction: async () => {
          const signature = Buffer.from(transactionSignRaw(encodedTx, key)).toString('hex')
          return { success: true, payload: { path, signature } }
        },
      },
    })
  const deriveInfo = settings.accountDeriveInfo.default
  const accounts = await createVault(ownKey).keyring.prepareAccounts({
    deviceParams,
    deriveInfo,
    indexes: [0],
  })
  expect(accounts).toMatchObject([{ path, address }])

  const pay = (key: string) =>
    createVault(key).signTransaction({ unsignedTx: { encodedTx }, password: '', deviceParams })
  expect(JSON.parse((await pay(ownKey)).rawTx).Signature.Type).toBe(1)
  await expect(pay(Buffer.alloc(32, 1).toString('base64'))).rejects.toThrow('isn’t that of')
})
