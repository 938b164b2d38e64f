/*
 * Checks key derivation, message signing and transaction signing against a separate Cardano
 * library. `beforeAll` derives the accounts and fills the shared `signer` that every test uses.
 * The site transactions are put together by hand as hex, so that the tests control each byte, then
 * go through `readSiteTx` and on to `listMovements` or the signer.
 */
import * as Address from '@evolution-sdk/evolution/Address'
import * as KeyHash from '@evolution-sdk/evolution/KeyHash'
import { SignData } from '@evolution-sdk/evolution/cose'
import * as Transaction from '@evolution-sdk/evolution/Transaction'
import * as VKey from '@evolution-sdk/evolution/VKey'
import { beforeAll, expect, it } from 'vitest'
import { revealableSeedFromMnemonic } from '@secret/phrasesAndKeys'
import { EMessageTypesCommon } from '@shared/enums/messageTypes'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { readPeerKey } from '../../../tests/support/ada/readPeerKey'
import { listMovements } from '../actions/listMovements'
import { getChangeAddress } from '../addresses/getChangeAddress'
import { createNetworkInfo } from '../../testing/createPhraseSigner'
import { settings } from '../settings'
import { readSiteTx } from '../transactions/readSiteTx'
import { scope } from './scope'

const { bytesToHex, hexToBytes, utf8ToBytes } = bytesHelpers
const password = 'correct horse'
const { ada: network } = presetNetworksMap
const networkInfo = createNetworkInfo(network)
const { template } = settings.accountDeriveInfo.default ?? {}
const friend = 'addr1vx2fxv2umyhttkxyxp8x0dlpdt3k6cwng5pxj3jhsydzers66hrl8'

/**
 * Builds the expected address from the peer library's keys: `0/0` pays and `2/0` stakes, so a
 * mistake in the wallet's own derivation can't hide in both sides of the comparison.
 */
const writePeerAddress = (account: number) =>
  Address.toBech32(
    new Address.Address({
      networkId: 1,
      paymentCredential: readPeerKey('0/0', account).hash,
      stakingCredential: readPeerKey('2/0', account).hash,
    }),
  )

let signer: Omit<Parameters<typeof scope.hd.signTransaction>[0], 'unsignedTx'>
beforeAll(async () => {
  const hd = await revealableSeedFromMnemonic(`${'abandon '.repeat(11)}about`, password)
  // Index 7 beside 0 shows that each address follows its own index, not its place in the list.
  const params = { networkInfo, password, hdCredential: hd, template: template ?? '', indexes: [0, 7] }
  const { addresses } = await scope.hd.getAddressesFromHd(params)
  expect(addresses.map(({ address, path }) => [path, address])).toEqual([
    ["m/1852'/1815'/0'", writePeerAddress(0)],
    ["m/1852'/1815'/7'", writePeerAddress(7)],
  ])
  const account = { path: '', ...addresses[0], address: addresses[0]?.address ?? '' }
  signer = { networkInfo, password, credentials: { hd }, account }
})

it('signs a text as sites expect it', async () => {
  const unsignedMsg = { type: EMessageTypesCommon.HEX_MESSAGE, message: bytesToHex(utf8ToBytes('Grüezi')) }
  const signed = JSON.parse(await scope.hd.signMessage({ ...signer, unsignedMsg }))
  const address = Address.toHex(Address.fromBech32(signer.account.address))
  const answer = { signature: hexToBytes(signed.signature), key: hexToBytes(signed.key) }
  const keyHash = KeyHash.toHex(readPeerKey('0/0').hash)
  // The signature has to verify for the payment key `0/0` and for the address in its byte form.
  expect(SignData.verifyData(address, keyHash, utf8ToBytes('Grüezi'), answer)).toBe(true)
})

it('signs a site’s transaction over the site’s own bytes, with every key that it names', async () => {
  const { address, path } = signer.account
  // Stand for two transaction ids: coins of `own` are given to `readSiteTx` below, while the coin
  // of `other` is not, so it counts as somebody else's.
  const [own, other] = ['11'.repeat(32), '22'.repeat(32)]
  const toHex = (text: string) => Address.toHex(Address.fromBech32(text))
  const token = `a1581c${'ab'.repeat(28)}a144474f4c44`
  // The id is a hash of these bytes. Encoding the body anew would shorten it and change the hash,
  // and signatures would no longer fit what the site built.
  const body = [
    // Written as this wallet never would: lists without a length, numbers longer than need be.
    'bf',
    `00d901029f825820${other}1800825820${own}01ff`,
    `0182a200581d${toHex(friend)}011a001e8480825839${toHex(address)}821a004c4b40${token}05`,
    '021a00030d40',
    '031903e8',
    `0d81825820${own}02`,
    `0e81581c${KeyHash.toHex(readPeerKey('2/0').hash)}`,
    'ff',
  ].join('')
  const scripts = '049f1801ff'
  const txHex = `84${body}a1${scripts}f5f6`
  const coin = { txid: own, vout: 1, amount: '8000000', assets: [], address, path: `${path}/0/0` }
  // The second coin isn't among the inputs; the body names it only as collateral, and its key at
  // `0/5` has to sign for that.
  const encodedTx = readSiteTx({
    txHex,
    coins: [coin, { ...coin, vout: 2, path: `${path}/0/5` }],
    addresses: [address],
    changeAddress: getChangeAddress({ path, address }),
    network,
  })
  // Of the 8000000 put in, 5000000 return as change, which leaves 3000000 spent, fee included.
  expect(encodedTx).toMatchObject({ inputs: [coin], fee: '200000', totalSpent: '3000000' })
  const gold = { unit: `${'ab'.repeat(28)}474f4c44`, quantity: '5' }
  // The other party's input makes the sums differ, so the net is told: 3000000 less the fee of
  // 200000, though the friend's output holds only 2000000. The token comes in without coins and
  // still counts as a movement.
  expect(listMovements({ encodedTx, owner: address })).toEqual([
    { from: address, to: friend, amount: '2800000', assets: [] },
    { from: friend, to: address, amount: '0', assets: [gold] },
  ])

  const { txid, rawTx } = await scope.hd.signTransaction({ ...signer, unsignedTx: { encodedTx } })
  // The witness map grows from one entry to two, as signatures join the site's scripts; the body
  // before it stays as it was.
  expect(rawTx).toContain(`84${body}a2`)
  expect(rawTx).toContain(`${scripts}f5f6`)
  const { vkeyWitnesses = [] } = Transaction.fromCBORHex(rawTx).witnessSet
  // Three keys sign: `0/0` for the input, `0/5` for the collateral, and `2/0` because the body
  // lists its hash as a required signer.
  expect(
    vkeyWitnesses.map(({ vkey, signature }) => [
      KeyHash.toHex(KeyHash.fromVKey(vkey)),
      VKey.verify(vkey, hexToBytes(txid), signature.bytes),
    ]),
  ).toEqual(['0/0', '0/5', '2/0'].map((relPath) => [KeyHash.toHex(readPeerKey(relPath).hash), true]))
})

it('tells what a site takes out of the earnings, and refuses a transaction that is made to fail', () => {
  const { address, path } = signer.account
  const toHex = (text: string) => Address.toHex(Address.fromBech32(text))
  const own = '11'.repeat(32)
  const coin = { txid: own, vout: 0, amount: '2000000', assets: [], address, path: `${path}/0/0` }
  // The map's header byte is 0xa0 plus the number of fields, so three fields give `a3`. `isValid`
  // is the flag after the witnesses: `f5` is true and `f4` false.
  const read = (fields: string[], isValid = 'f5') =>
    readSiteTx({
      txHex: `84${(0xa0 + fields.length).toString(16)}${fields.join('')}a0${isValid}f6`,
      coins: [coin, { ...coin, vout: 1, amount: '900000000' }],
      addresses: [address],
      changeAddress: getChangeAddress({ path, address }),
      network,
    })
  // Change of 1800000, which with the fee of 200000 uses up the coin of 2000000.
  const change = `825839${toHex(address)}1a001b7740`
  const spent = [`0081825820${own}00`, `0181${change}`, '021a00030d40']
  const earnings = `05a1581de1${KeyHash.toHex(readPeerKey('2/0').hash)}1a1dcd6500`
  // The 500000000 withdrawn from the earnings go to the friend. Inputs and withdrawal match
  // outputs and fee exactly, so `listMovements` tells it as a plain payment by the owner.
  const theft = [spent[0] ?? '', `0182${change}82581d${toHex(friend)}1a1dcd6500`, spent[2] ?? '', earnings]
  expect(listMovements({ encodedTx: read(theft), owner: address })).toEqual([
    { from: address, to: friend, amount: '500000000', assets: [] },
  ])

  // Puts up the coin of 900000000 as collateral; `returnTo` sends that same sum back to whoever is
  // named. It is accepted when it returns to the account, and refused when it would go to the
  // friend.
  const surety = `0d81825820${own}01`
  const returnTo = (owner: string) => `1082${owner}1a35a4e900`
  expect(read([...spent, surety, returnTo(`5839${toHex(address)}`)]).tx.collateral).toHaveLength(1)
  expect(() => read([...spent, surety, returnTo(`581d${toHex(friend)}`)])).toThrow('made to fail')
  expect(() => read(spent, 'f4')).toThrow('made to fail')
})
