import { address } from '@solana/kit'
import type { Address, EncodedAccount, MaybeEncodedAccount } from '@solana/kit'
import {
  getMintDecoder,
  getMintSize,
  getTokenDecoder,
  getTokenSize,
  TOKEN_PROGRAM_ADDRESS,
} from '@solana-program/token'
import type { Mint, Token } from '@solana-program/token'

type AnyAccount = EncodedAccount | MaybeEncodedAccount

/** By address, as nodes name them. Their accounts begin alike. */
export const tokenPrograms = new Map<Address, string>([
  [TOKEN_PROGRAM_ADDRESS, 'spl-token'],
  [address('TokenzQdBNbLqP5VEhdkAS6EPFLC1PHnBqCXEpPxuEb'), 'spl-token-2022'],
])

/** What follows the common part begins with a byte that tells the kind. */
const findData = ({ account, size, kind }: { account: AnyAccount; size: number; kind: number }) => {
  if (('exists' in account && !account.exists) || !tokenPrograms.has(account.programAddress)) return undefined
  const { data } = account
  return data.length === size || data[getTokenSize()] === kind ? data : undefined
}

export const readMint = (account: AnyAccount): Mint | undefined => {
  const data = findData({ account, size: getMintSize(), kind: 1 })
  return data && getMintDecoder().decode(data)
}

/** Where an owner keeps one token. */
export const readTokenAccount = (account: AnyAccount): Token | undefined => {
  const data = findData({ account, size: getTokenSize(), kind: 2 })
  return data && getTokenDecoder().decode(data)
}
