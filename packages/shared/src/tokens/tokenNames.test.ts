/*
 * Checks how a token is told from one that only looks like it, what cleaning leaves of its name
 * and symbol, and how both meet in the name that is shown. The table's rows name only what differs
 * from a token on evm--1 at `somewhere`; the last test uses the same token.
 */
import { expect, it } from 'vitest'
import { EthereumUSDC } from '@shared/constants/tokenAddresses'
import { cleanTokenName, cleanTokenSymbol } from './cleanTokenText'
import { isNamesake, type TokenIdentity } from './knownTokens'
import { nameToken } from './nameToken'

/**
 * In small letters, while the name expected below reads 0x5FbD…0aa3: shortening alone would not
 * pass, the checksum's capitals must come back too.
 */
const somewhere = '0x5fbdb2315678afecb367f032d93f642f64180aa3'

// The last column is true for a namesake. A symbol alone doesn't decide: the same USDC contract
// gives false on evm--1 and true on evm--56.
it.each<[string, TokenIdentity & { coinSymbol?: string }, boolean]>([
  ['the coin itself', { address: '', symbol: 'ETH' }, false],
  ['a token with the coin’s symbol', { symbol: 'ETH' }, true],
  ['in other letters', { symbol: '\u200bЕтн.' }, true],
  ['with letters that nobody sees', { symbol: 'ETH\u3164\u115f' }, true],
  ['in letters of a rare alphabet', { symbol: 'ՍЅꓓꓔ' }, true],
  ['in small capitals', { symbol: 'ᴜꜱᴅᴄ' }, true],
  ['in letters that are drawn like small ones', { symbol: 'uѕԁс' }, true],
  ['with an accent', { symbol: 'ÉTH' }, true],
  ['with strokes', { symbol: 'USĐȻ' }, true],
  ['a dollar sign before it', { symbol: '$ETH' }, true],
  ['a well-known token', { address: EthereumUSDC.toLowerCase(), symbol: 'USDC' }, false],
  [
    'one of another chain',
    { networkId: 'sol--101', address: 'Es9vMFrzaCERmJfrF4H2FYD4KCoNkY11McCe8BenwNYB', symbol: 'USDT' },
    false,
  ],
  [
    'one that was brought over',
    { networkId: 'evm--56', address: '0xba2ae424d960c26247dd6c32edc70b295c744c43', symbol: 'DOGE' },
    false,
  ],
  ['the name of a worthless test coin', { symbol: 'tBTC' }, false],
  ['its namesake', { symbol: 'U5DC' }, true],
  ['its contract on another network', { networkId: 'evm--56', address: EthereumUSDC, symbol: 'USDC' }, true],
  ['a token with a name of its own', { symbol: 'USDX' }, false],
  ['the symbol of a user’s network', { networkId: 'evm--999', symbol: 'MINE', coinSymbol: 'MINE' }, true],
  ['a token of the test exchange', { networkId: 'evm--31337', symbol: 'tUSD' }, true],
  ['a payment, as it reads', { symbol: 'ETH from Ann' }, true],
  ['more digits, as it reads', { symbol: '000 ETH received' }, true],
  ['a larger amount, as it reads', { symbol: 'k ETH sent' }, true],
  ['a coin’s whole name', { symbol: 'Bitcoin' }, true],
  ['a network that has another one’s coin', { symbol: 'LINEA' }, false],
  ['a second payment, as it reads', { symbol: 'X, +1,000 ETH' }, true],
  ['a word that is a symbol, too', { symbol: 'One sun' }, false],
  ['a number within a name', { symbol: 'ETH2X' }, false],
  ['a token without letters', { symbol: '***' }, false],
])('tells %s from what it may be taken for', (_, token, expected) => {
  // The row is spread last, so even the empty address of the coin itself replaces `somewhere`.
  expect(isNamesake({ networkId: 'evm--1', address: somewhere, ...token })).toBe(expected)
})

it('draws nothing of a name but its letters, and not too many of them', () => {
  expect(cleanTokenSymbol(' E\u200bT\u202eH\u2066\u00ad\n')).toBe('ETH')
  // Both line breaks become one space, and without the direction mark the letters stay in their
  // stored order.
  expect(cleanTokenName('Evil\n\n\u202enioc')).toBe('Evil nioc')
  // Each emoji takes two UTF-16 units, so the cut must fall between whole characters: 23 of them
  // and the ellipsis make 24.
  expect(cleanTokenSymbol('😀'.repeat(4000))).toBe(`${'😀'.repeat(23)}…`)
  // Two marks on a letter stay, as some languages need them; the 20 that follow are dropped.
  expect(cleanTokenName(`Ti\u0302\u0301${'\u030b'.repeat(20)}n`)).toBe('Ti\u0302\u0301n')
  expect(cleanTokenName('Wrapped Ether')).toBe('Wrapped Ether')
})

it('names a namesake together with its contract', () => {
  const token = { networkId: 'evm--1', address: somewhere }
  expect(nameToken({ ...token, symbol: 'ETH' })).toBe('ETH (0x5FbD…0aa3)')
  expect(nameToken({ ...token, symbol: 'USDX' })).toBe('USDX')
})
