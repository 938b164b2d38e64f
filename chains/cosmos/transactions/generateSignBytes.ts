import { SignDoc } from 'cosmjs-types/cosmos/tx/v1beta1/tx'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { stableStringify } from '@shared/helpers/stableStringify'
import type { TransactionWrapper } from './TransactionWrapper'

// Both ways of signing stand in ADR-20 of the Cosmos SDK.

const { hexToBytes, utf8ToBytes } = bytesHelpers

/** Nodes write these so: a memo with "&" would have another signature. */
const escapeCharacters = (json: string): string =>
  json.replace(
    /[&<>\u2028\u2029]/g,
    (character) => `\\u${character.charCodeAt(0).toString(16).padStart(4, '0')}`,
  )

export function generateSignBytes({ signDoc }: TransactionWrapper): Uint8Array {
  if ('msgs' in signDoc) return utf8ToBytes(escapeCharacters(stableStringify(signDoc)))
  const { bodyBytes, authInfoBytes, chainId, accountNumber } = signDoc
  return SignDoc.encode({
    bodyBytes: hexToBytes(bodyBytes),
    authInfoBytes: hexToBytes(authInfoBytes),
    chainId,
    accountNumber: BigInt(accountNumber),
  }).finish()
}
