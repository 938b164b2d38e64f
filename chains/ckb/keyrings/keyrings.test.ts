/*
 * Runs the hardware keyring and the vault against a simulated device. One test looks at the form
 * of the address that gets stored, the other at whose signature is accepted.
 */
import { expect, it } from 'vitest'
import type { PhraseName } from '@simulated-device/firmware/publishedPhrases'
import { createDeviceSdk } from '@simulated-device/testing/createDeviceSdk'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { createDeviceVault, testDeviceParams as deviceParams } from '../../testing/createDeviceVault'
import { createKeyLock } from '../addresses/ckbAddress'
import { settings } from '../settings'
import { buildTransfer } from '../transactions/buildTransfer'
import { Vault } from '../Vault'

const path = "m/44'/309'/0'/0/0"
const address = 'ckb1qyqpjmmvrusl0klsm7q52wdcgqzelt96lsjqvr9fh0'
/**
 * The same key hash that the address above encodes, so the cells below belong to the account.
 */
const lock = createKeyLock('0x196f6c1f21f7dbf0df814539b840059facbafc24')
const network = presetNetworksMap.ckb
const friend =
  'ckb1qzda0cr08m85hc8jlnfp3zer7xulejywt49kt2rr0vthywaa50xwsqdnnw7qkdnnclfkg59uzn8umtfd2kwxceqxwquc4'

const createVault = (answers: Parameters<typeof createDeviceVault>[0]['answers']) =>
  createDeviceVault({ Vault, network, account: { path, address }, answers })

it('has the accounts of a device that writes addresses in their newer form', async () => {
  // Answers each request with the long address, whatever path is asked for. The short one expected
  // below holds the same key hash.
  const NervosGetAddress = async () => ({ type: 'NervosAddress', message: { address: friend } }) as const
  const { keyring } = createVault(createDeviceSdk({ handlers: { NervosGetAddress } }))
  const deriveInfo = settings.accountDeriveInfo.default
  const accounts = await keyring.prepareAccounts({ deviceParams, deriveInfo, indexes: [0] })
  expect(accounts).toMatchObject([{ path, address: 'ckb1qyqt8xaupvm8837nv3gtc9x0ekkj64vud3jqfwyw5v' }])
})

it('pays with the signature of the device’s own key only', async () => {
  const outPoint = { txHash: `0x${'ab'.repeat(32)}`, index: '0x0' }
  // Each cell holds 0x2540be400 shannons, which is 100 CKB. Paying 100 CKB and a fee of 2000
  // shannons therefore takes both, and one signature has to serve two inputs.
  const encodedTx = buildTransfer({
    transfer: { from: address, to: friend, amount: '100' },
    cells: [1, 2].map((index) => ({
      outPoint: { ...outPoint, index: `0x${index}` },
      cellOutput: { capacity: '0x2540be400', lock },
      data: '0x',
    })),
    changeLock: lock,
    getFee: () => 2000n,
    network,
  })
  // Transaction, path and account stay the same, so only the phrase decides which key signs.
  const pay = (phrase: PhraseName) =>
    createVault(createDeviceSdk({ phrase })).signTransaction({
      unsignedTx: { encodedTx },
      password: '',
      deviceParams,
    })
  expect((await pay('abandon … about')).txid).toMatch(/^0x/)
  // The device does sign here, but the key recovered from its signature hashes to something other
  // than the account's lock arguments.
  await expect(pay('test … junk')).rejects.toThrow('isn’t that of')
})
