/*
 * Sorts an account's tokens and splits each into its description, which goes to a list, and its
 * amounts, which go to a map. Both sides carry the same key, so a reader joins them by it. A hash
 * tells whether the list changed, and the total is summed over the tokens given.
 */
import { md5 } from '@noble/hashes/legacy.js'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { buildTokenListMapKey } from '@shared/tokens/tokenKeys'
import { toDecimalOr } from '@shared/tokens/toDecimalOr'
import type { AccountTokenListPart, TokenDetail } from '@shared/types/serverToken'

/** The native coin first, then by value. */
const compareTokens = (a: TokenDetail, b: TokenDetail): number =>
  Number(b.info.isNative) - Number(a.info.isNative) ||
  (toDecimalOr(0, b.fiatValue).comparedTo(toDecimalOr(0, a.fiatValue)) ?? 0)

/** Tokens with their balances, in the form of an account's list. */
export function parseAccountTokenArray({
  networkId,
  owner: accountAddress,
  tokens,
}: {
  networkId: string
  /** The account's extended public key or else its address. */
  owner: string
  tokens: TokenDetail[]
}): AccountTokenListPart {
  // Sorting makes a copy, so the caller's array keeps its order.
  const entries = tokens.toSorted(compareTokens).map(({ info: { uniqueKey, ...info }, ...value }) => {
    const tokenAddress = uniqueKey ?? info.address
    return { $key: buildTokenListMapKey({ networkId, accountAddress, tokenAddress }), info, value }
  })
  const data = entries.map(({ $key, info }) => ({ ...info, $key }))
  const map = Object.fromEntries(
    entries.map(({ $key, value: { price, price24h, balance, balanceParsed, fiatValue } }) => [
      $key,
      {
        price: toDecimalOr(0, price).toNumber(),
        price24h,
        balance: balance || '0',
        balanceParsed: balanceParsed || '0',
        fiatValue: fiatValue || '0',
      },
    ]),
  )
  // Prices and balances aren't part of the hash, so it stays the same when they move, unless a new
  // value changes the order of the tokens.
  const fingerprint = [networkId, Object.keys(map).join(','), JSON.stringify(data)].join('__')
  return {
    data,
    map,
    keys: bytesHelpers.bytesToHex(md5(bytesHelpers.utf8ToBytes(fingerprint))),
    fiatValue: tokens
      .reduce((sum, { fiatValue }) => sum.plus(toDecimalOr(0, fiatValue)), toDecimalOr(0, 0))
      .toFixed(),
  }
}
