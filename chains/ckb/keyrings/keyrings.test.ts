import { utils } from '@ckb-lumos/base'
import { key } from '@ckb-lumos/hd'
import { expect, it } from 'vitest'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { createDeviceVault, testDeviceParams as deviceParams } from '../../testing/createDeviceVault'
import { createKeyLock, writeAddress } from '../addresses/ckbAddress'
import { settings } from '../settings'
import { buildTransfer } from '../transactions/buildTransfer'
import { Vault } from '../Vault'

const path = "m/44'/309'/0'/0/0"
const [own, other] = [`0x${'11'.repeat(32)}`, `0x${'22'.repeat(32)}`]
const lock = createKeyLock(key.privateKeyToBlake160(own))
const address = writeAddress(lock)
const network = presetNetworksMap.ckb
/** The same lock in the form that newer wallets write. */
const newAddress =
  'ckb1qzda0cr08m85hc8jlnfp3zer7xulejywt49kt2rr0vthywaa50xwsqdnnw7qkdnnclfkg59uzn8umtfd2kwxceqxwquc4'

/** A device with this key. */
const createVault = (privateKey = own) =>
  createDeviceVault({
    Vault,
    network,
    account: { path, address },
    answers: {
      nervosGetAddress: async (_connectId, _deviceId, { bundle }) => ({
        success: true,
        payload: bundle.map((item) => ({ ...item, address: newAddress })),
      }),
      nervosSignTransaction: async (_connectId, _deviceId, { rawTx, witnessHex }) => {
        const message = utils.ckbHash(`${utils.ckbHash(`0x${rawTx}`)}${witnessHex}`)
        return { success: true, payload: { signature: key.signRecoverable(message, privateKey).slice(2) } }
      },
    },
  })

it('has the accounts of the device, and pays with its signature only', async () => {
  const deriveInfo = settings.accountDeriveInfo.default
  const accounts = await createVault().keyring.prepareAccounts({ deviceParams, deriveInfo, indexes: [0] })
  expect(accounts).toMatchObject([{ path, address: 'ckb1qyqt8xaupvm8837nv3gtc9x0ekkj64vud3jqfwyw5v' }])

  const outPoint = { txHash: `0x${'ab'.repeat(32)}`, index: '0x0' }
  const encodedTx = buildTransfer({
    transfer: { from: address, to: newAddress, amount: '100' },
    cells: [1, 2].map((index) => ({
      outPoint: { ...outPoint, index: `0x${index}` },
      cellOutput: { capacity: '0x2540be400', lock },
      data: '0x',
    })),
    changeLock: lock,
    getFee: () => 2000n,
    network,
  })
  const pay = (privateKey?: string) =>
    createVault(privateKey).signTransaction({ unsignedTx: { encodedTx }, password: '', deviceParams })
  expect((await pay()).txid).toMatch(/^0x/)
  await expect(pay(other)).rejects.toThrow('isn’t that of')
})
