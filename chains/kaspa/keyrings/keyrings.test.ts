/*
 * Runs the hardware keyring of Kaspa against a simulated device, from listing addresses to
 * signing. Payments are made by buildTransfer, so what it composes is tested along with what the
 * keyring signs. Each step asks createDevice for a new device and vault, and the last test relies
 * on amounts being remembered from one to the next.
 */
import { expect, it } from 'vitest'
import type { PhraseName } from '@simulated-device/firmware/publishedPhrases'
import { createDeviceSdk } from '@simulated-device/testing/createDeviceSdk'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { createDeviceVault, testDeviceParams as deviceParams } from '../../testing/createDeviceVault'
import { settings } from '../settings'
import { buildTransfer } from '../transactions/buildTransfer'
import { toOutput } from '../transactions/kaspaTx'
import { Vault } from '../Vault'

/**
 * Both accounts have this path: their addresses differ by the tweak of the key alone.
 */
const path = "m/44'/111111'/0'/0/0"
const address = 'kaspa:qqhn4wqjhza6anql6k2v9cwez23jatxvygv9dc0qs799evcjkgmsqjd7yc593'
/** Of the same key, as other wallets have it. */
const plainAddress = 'kaspa:qqd6e65yefepe9wk0m9vuxdufxd80sphy67gwwd0vdaumzdt4tc9s3qt0lqeh'
const friend = plainAddress

const createDevice = (phrase: PhraseName = 'abandon … about') =>
  createDeviceVault({
    Vault,
    network: presetNetworksMap.kaspa,
    account: { path, address },
    answers: createDeviceSdk({ phrase }),
  })

it('has both kinds of accounts of the device', async () => {
  // It has been asked for the address of the tweaked key, which says nothing of the other one.
  const told = [
    { network: 'kaspa', path, prefix: 'kaspa', scheme: 'schnorr', useTweak: true, payload: { address } },
  ]
  const listAddresses = async (deriveInfo = settings.accountDeriveInfo.default) => {
    const { keyring } = createDevice()
    const question = { deviceParams, deriveInfo, indexes: [0], hwAllNetworkPrepareAccountsResponse: told }
    return (await keyring.prepareAccounts(question)).map((account) => account.address)
  }
  expect(await listAddresses()).toEqual([address])
  // The answer at hand has `useTweak: true` and this account needs false, so taking it would give
  // the wrong address. The right one has to come from the device.
  expect(await listAddresses(settings.accountDeriveInfo.kaspaOfficial)).toEqual([plainAddress])
})

it('pays coins and tokens with the device’s signatures, and refuses those of others', async () => {
  // It holds 9 KAS in sompi, enough for either payment below with change left over.
  const coin = { txid: 'ab'.repeat(32), vout: 1, address, satoshis: '900000000', blockDaaScore: 1 }
  const coins = [{ ...coin, scriptPubKey: toOutput({ address, amount: 0n }).script }]
  const terms = {
    transfer: { to: friend, amount: '2' },
    changeAddress: address,
    coins: { all: coins, free: coins },
    price: '1',
    network: presetNetworksMap.kaspa,
  }
  const tokenInfo = { address: 'NACHO', symbol: 'NACHO', name: 'NACHO', decimals: 8, isNative: false }
  // The first pays 2 KAS. The second moves 2 NACHO, written as 200000000 in its script, while 0.3
  // KAS goes along to the script's address.
  const payments = [
    buildTransfer(terms),
    buildTransfer({ ...terms, transfer: { ...terms.transfer, tokenInfo } }),
  ]
  for (const encodedTx of payments) {
    const params = { unsignedTx: { encodedTx }, password: '', deviceParams }
    const { commitTx, rawTx } = await createDevice().signTransaction(params)
    // Only a token's payment has a first half beside it, and `rawTx` is then the second. In both
    // cases the input's script starts with 41, the push of 65 bytes: a signature of 64 and one for
    // its type.
    expect([commitTx !== undefined, JSON.parse(rawTx)]).toMatchObject([
      encodedTx.commitScriptHex !== undefined,
      { transaction: { inputs: [{ signatureScript: expect.stringMatching(/^41/) }] } },
    ])
    // Another phrase gives other keys, so its signatures are well formed but don't fit the
    // account's address.
    const other = createDevice('test … junk')
    await expect(other.signTransaction(params)).rejects.toThrow('isn’t that of')
  }
})

it('signs for no coin whose value a server has changed since the last try', async () => {
  const { script: scriptPubKey } = toOutput({ address, amount: 0n })
  // A coin's index is its place among the values, so swapping two values keeps the same coins and
  // changes what each is said to be worth.
  const pay = (...values: string[]) => {
    const coins = values.map((satoshis, vout) => ({
      txid: 'cd'.repeat(32),
      vout,
      address,
      satoshis,
      blockDaaScore: 1,
      scriptPubKey,
    }))
    const encodedTx = buildTransfer({
      transfer: { to: friend, amount: '10' },
      changeAddress: address,
      coins: { all: coins, free: coins },
      price: '1',
      network: presetNetworksMap.kaspa,
    })
    return createDevice().signTransaction({ unsignedTx: { encodedTx }, password: '', deviceParams })
  }
  // 10 KAS need both coins, as the larger has only 9. The total is 16 KAS in either order, so
  // payment and change stay alike and only the value of each coin can give the second try away.
  await pay('900000000', '700000000')
  await expect(pay('700000000', '900000000')).rejects.toThrow('was worth')
})
