/*
 * Builds the metadata that registers an account for voting and signs it with the account's staking
 * key. The content is a map with numbered fields; its CBOR form is hashed, the hash is signed, and
 * content and signature go out side by side under their two labels.
 */
import { blake2b } from '@noble/hashes/blake2.js'
import { bech32 } from '@scure/base'
import type { MessageOf } from '@hardware-sdk/protocol/messageTable'
import { CardanoVoteRegistrationFormat } from '@hardware-sdk/protocol/numbers'
import { writeCbor, type CborValue } from '@shared/cbor/cbor'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { buildAddress } from './buildAddress'
import type { CardanoKeys } from './openKeys'

const { hexToBytes } = bytesHelpers
/** The chain's labels for a registration and its signature, by CIP-36. */
const [REGISTRATION, SIGNATURE] = [61_284n, 61_285n]

type Registration = MessageOf<'CardanoVoteRegistration'>

/** Where rewards for voting go. */
export const readPaymentAddress = (
  { payment_address_parameters: parameters, payment_address = '' }: Registration,
  keys: CardanoKeys,
): Uint8Array => (parameters ? buildAddress(parameters, keys) : bech32.decodeToBytes(payment_address).bytes)

/** What the transaction carries beside its body: who votes with an account's coins, signed by the account. */
export function writeVoteRegistration(registration: Registration, keys: CardanoKeys): Uint8Array {
  const { delegations = [], vote_public_key = '', staking_path, nonce = '0', format } = registration
  const votes = delegations.map((vote): CborValue => [
    hexToBytes(vote.vote_public_key ?? ''),
    BigInt(vote.weight ?? 0),
  ])
  // Field 1 has two shapes: a list of [key, weight] pairs if there are delegations, or else the
  // bytes of one key. With delegations, vote_public_key is ignored.
  const content = new Map<CborValue, CborValue>([
    [1n, votes.length > 0 ? votes : hexToBytes(vote_public_key)],
    [2n, keys.getPublicKey(staking_path)],
    [3n, readPaymentAddress(registration, keys)],
    [4n, BigInt(nonce)],
  ])
  // Field 5 belongs to the CIP-36 format only, and has to be set before the digest is made.
  if (format === CardanoVoteRegistrationFormat.CIP36) {
    content.set(5n, BigInt(registration.voting_purpose ?? 0))
  }
  // The digest covers the map with the registration label alone. The same content is written again
  // below, so a change to it after this line would make the signature invalid.
  const digest = blake2b(writeCbor(new Map([[REGISTRATION, content]])), { dkLen: 32 })
  const { signature } = keys.sign(staking_path, digest)
  return writeCbor(
    new Map<CborValue, CborValue>([
      [REGISTRATION, content],
      [SIGNATURE, new Map([[1n, signature]])],
    ]),
  )
}
