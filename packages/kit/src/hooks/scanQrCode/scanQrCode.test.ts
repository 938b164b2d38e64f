/*
 * Checks how scanned codes become payments: the amount that is filled in, the codes that must not
 * be paid, and the recipient found in plain text. Parsing and reading run on handmade results. The
 * recipient and account tests go through the background proxy, with spies on single services where
 * the answer must be fixed.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { markBackgroundMethod } from '@background/api/backgroundMethod'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { EQRCodeHandlerType as Type } from '@shared/enums/qrCode'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import type { QRCodeResult } from '@shared/types/qrCode'
import { createInvoice } from '../../../../../tests/support/lightning/createInvoice'
import { findScannedRecipient } from './findScannedRecipient'
import { getAccountIdOnNetwork } from './getAccountIdOnNetwork'
import { parseOnChainAmount } from './parseOnChainAmount'
import { readPayment } from './readPayment'

// Spies replace methods on shared services, so one left behind would change the answers in later
// tests.
afterEach(() => vi.restoreAllMocks())

const { btc, eth, sol, sui } = presetNetworksMap
const friend = '0x8e23ee67d1332ad560396262c48ffbb01f93d052'
/**
 * Written in mixed case here while the request below has it in lower case, so the token cases also
 * check that case is ignored.
 */
const usdc = { address: '0xA0b86991c6218b36c1d19D4a2e9Eb0cE3606eB48', decimals: 6, isNative: false }
const coin = { address: '', decimals: 18, isNative: true }

/**
 * By default the token address equals the recipient, which readPayment takes as a payment of the
 * network's own coin. A case asks for a token by overriding it.
 */
const ask = (request: object): QRCodeResult => ({
  type: Type.ETHEREUM,
  data: { address: friend, tokenAddress: friend, id: '1', network: eth, ...request },
  raw: '',
})
/**
 * With 6 decimals, 5000000 units are 5 tokens.
 */
const askForUsdc = ask({ tokenAddress: usdc.address.toLowerCase(), uint256: '5000000' })
/**
 * The amount is a number here, unlike the strings of the other kinds. JavaScript would write
 * 0.0000005 as 5e-7, which the plain decimal pattern refuses, so it has to be written out first.
 */
const askForBitcoin = (amount: number): QRCodeResult => ({
  type: Type.BITCOIN,
  data: { address: 'a', amount, paramList: {}, network: btc },
  raw: '',
})
const askForMint: QRCodeResult = {
  type: Type.SOLANA,
  data: { address: 'a', tokenAddress: 'mint', amount: '5', network: sol },
  raw: '',
}

// Each row has a name, the scanned result, the token being sent and the amount expected, where an
// empty string means that nothing is filled in. Without a token the value of 5 can't be scaled, so
// the amount of 2 is used. The last row has 19 decimals, one more than the coin's 18, and is
// refused rather than rounded.
it.each([
  ['a whole coin', ask({ value: '1000000000000000000' }), { decimals: 18 }, '1'],
  ['wei, while a token is sent', ask({ value: '5000000' }), usdc, ''],
  ['a token', askForUsdc, usdc, '5'],
  ['a token, while the coin is sent', askForUsdc, coin, ''],
  ['a value of nobody knows what', ask({ value: '5', amount: '2' }), undefined, '2'],
  ['an amount in other words', ask({ amount: '1e3' }), coin, ''],
  ['a small part of a bitcoin', askForBitcoin(0.0000005), { decimals: 8 }, '0.0000005'],
  ['a token of Solana', askForMint, { address: 'mint', decimals: 6 }, '5'],
  ['a token of Solana, while the coin is sent', askForMint, { address: '', decimals: 9 }, ''],
  ['an amount with zeros before it', ask({ amount: '0002.50' }), coin, '2.5'],
  ['more decimals than there are', ask({ amount: `1.${'0'.repeat(18)}1` }), coin, ''],
])('fills in %s', async (_name, result, token, amount) => {
  expect(await parseOnChainAmount(result, token)).toBe(amount)
})

it.each([
  ['a payment that needs a memo', { ...askForMint, data: { ...askForMint.data, memo: '1234' } }],
  ['a payment that needs a reference', { ...askForMint, data: { ...askForMint.data, reference: 'b' } }],
  ['a payment to nobody', { ...askForMint, data: { ...askForMint.data, address: '' } }],
])('offers no way to pay %s', (_name, result) => {
  // The unchanged code must be readable, or the next check could pass for a reason other than the
  // field that was altered.
  expect(readPayment(askForMint)).toBeDefined()
  expect(readPayment(result)).toBeUndefined()
})

it('takes an invoice as codes have it', async () => {
  // In capitals, as is the scheme put before it below. The address that comes back has lost the
  // scheme but kept its capitals.
  const invoice = createInvoice({ millisatoshis: 1_500_000 }).paymentRequest.toUpperCase()
  const found = await findScannedRecipient({ text: `LIGHTNING:${invoice}` })
  expect(found).toMatchObject({ address: invoice, network: { impl: 'lightning' } })
})

it('tells an address that may be a private key, unless the user knows it', async () => {
  // 64 hex digits, a length that a private key and an address on this network have in common.
  const text = '5e'.repeat(32)
  const { serviceAddressBook, serviceNetwork } = backgroundApiProxy.backgroundApi
  const { impl, shortname, name } = sui
  const onSui = { uuid: '1', impl, networks: [{ networkId: sui.id, impl, shortname, name }] }
  const detect = vi.spyOn(serviceNetwork, 'detectNetworksByAddress')
  // Detection is fixed to a single network, so the outcome rests on the text and the address book
  // alone.
  markBackgroundMethod(detect.mockResolvedValue({ detectedNetworks: [onSui] }))
  expect(await findScannedRecipient({ text })).toMatchObject({ address: text, mayBeKey: true })
  const saved = { id: 'a', name: 'Ann', address: text, networkId: sui.id }
  // The same text is now a saved address, and this alone turns the answer to false.
  vi.spyOn(serviceAddressBook, 'findItem').mockResolvedValue(saved)
  expect(await findScannedRecipient({ text })).toMatchObject({ address: text, mayBeKey: false })
})

it('finds no other address of an account that stands by itself', async () => {
  const list = vi.spyOn(backgroundApiProxy.backgroundApi.localDb, 'getAccountsInSameIndexedAccountId')
  expect(await getAccountIdOnNetwork({ account: { id: 'imported--1' }, network: btc })).toBeUndefined()
  // The undefined above could also come from an empty list. This shows that the lookup is never
  // reached without an indexed account.
  expect(list).not.toHaveBeenCalled()
})
