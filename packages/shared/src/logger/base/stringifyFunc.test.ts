/*
 * These tests pin down what stringifyFunc lets into the log: plain errors, a bounded length, and
 * no address, payment id or hint of a hidden wallet. The wallet ids come from accountHelpers, so
 * the patterns are tried on ids as the app builds them.
 */
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { KelvraLocalError } from '@shared/errors'
import { expect, test } from 'vitest'
import { stringifyFunc } from './stringifyFunc'

test('errors become plain and lose their stack, long texts are cut', () => {
  const error = new KelvraLocalError('no wallet')
  // The text is the JSON of the argument list, so parsing it gives one element per argument.
  const [plain, [nested], record]: unknown[][] = JSON.parse(stringifyFunc(error, [error], { b: 1, a: 2 }))
  expect(plain).toMatchObject({ className: 'KelvraLocalError', message: 'no wallet' })
  expect(plain).not.toHaveProperty('stack')
  expect(nested).toEqual(plain)
  expect(record).toEqual({ a: 2, b: 1 })

  // Four characters are the brackets and quotes around it.
  const longest = 'x'.repeat(2996)
  // 2996 and 4 make 3000, which is not over the limit, so nothing is cut.
  expect(stringifyFunc(longest)).toBe(`["${longest}"]`)
  // Now there are 3001. The first 3000 lose only the closing bracket and end at a quote, where the
  // cut may stop.
  expect(stringifyFunc(`${longest}x`)).toBe(`["${longest}x"...(auto-truncated)`)
})

test('what a site makes as long as it likes is cut in no time, and no half of an id stays', () => {
  const start = performance.now()
  // These are 600,000 characters. Were the patterns run before the cut, the one for web addresses
  // would scan to the end from each of the 75,000 beginnings.
  stringifyFunc({ method: 'https://'.repeat(75_000) })
  expect(performance.now() - start).toBeLessThan(1000)
  const txid = 'ab'.repeat(32)
  // With the bracket and quote, 2967 characters stand before the id, so 33 of its 64 digits fall
  // within the limit. That is too few for the pattern, which is why the cut goes back to the last
  // space.
  const text = stringifyFunc(`sent ${'as told '.repeat(370)}${txid}`)
  expect(text).toMatch(/^\["sent as told .* told \.\.\.\(auto-truncated\)$/)
})

test('ids of wallets and accounts tell neither an address nor that a wallet is hidden', () => {
  const dbDeviceId = accountHelpers.buildDeviceDbId()
  const walletId = accountHelpers.buildHwWalletId({ dbDeviceId })
  const hiddenId = accountHelpers.buildHwWalletId({ dbDeviceId, passphraseState: 'mmhD4UqaoCoWV9hx6' })
  const [path, watched] = ["--m/44'/60'/0'/0/0", 'watching--60--0x9858EfFD232B4033E47d90003D41EC34EcaEda94']
  // The passphrase part ends at the hyphens that open the path, so the path stays. 0xab is far
  // shorter than the 64 digits of a payment id.
  expect(stringifyFunc({ walletId: hiddenId }, `evm--1:${hiddenId}${path}:0xab`, watched, 'hd-1--0')).toBe(
    JSON.stringify([{ walletId }, `evm--1:${walletId}${path}:0xab`, 'watching--60', 'hd-1--0']),
  )
})

test('an account and its payments are told without what would find them on the chain', () => {
  const [address, hidden] = ['0x98', '(hidden)']
  const account = { name: 'Account 1', address, addressDetail: { displayAddress: address }, xpub: 'x' }
  const swap = { fromAddress: address, encodedTx: { from: address }, txId: '0xfe', tokenAddress: '0x70' }
  // Fields are hidden by their name, as 0x98 is too short for any pattern. The whole name has to
  // match, so tokenAddress stays.
  expect(JSON.parse(stringifyFunc({ account }, swap))).toEqual([
    { account: { name: 'Account 1', address: hidden, addressDetail: hidden, xpub: hidden } },
    { fromAddress: hidden, encodedTx: hidden, txId: hidden, tokenAddress: '0x70' },
  ])
})
