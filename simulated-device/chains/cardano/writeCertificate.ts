/*
 * Turns one certificate of a Cardano transaction into the CBOR value for the transaction's body.
 * The type picks the layout: a pool registration takes its parts from writePool, while the other
 * known types begin with the type and a credential and add what they need after it. Keys come in
 * through the context, so a credential given by path and one given by hash end up in the same
 * form. An unknown type ends in a failure instead of a guess.
 */
import { bech32 } from '@scure/base'
import type { MessageOf } from '@hardware-sdk/protocol/messageTable'
import { CardanoCertificateType, CardanoPoolRelayType } from '@hardware-sdk/protocol/numbers'
import { hashKey } from '@chains/ada/addresses/writeAddress'
import { CborTag, type CborValue } from '@shared/cbor/cbor'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { DeviceFailure } from '../../firmware/DeviceSide'
import type { CardanoKeys } from './openKeys'

// Certificates by the CDDL of Cardano's ledger, Conway era.

const { hexToBytes } = bytesHelpers
const FRACTION = 30n

type Credential = { path?: number[]; key_hash?: string; script_hash?: string }
type Context = {
  keys: Pick<CardanoKeys, 'getPublicKey'>
  writeSet: (items: CborValue[]) => CborValue
}

const hexOrNull = (hex: string | undefined) => (hex ? hexToBytes(hex) : null)

/**
 * A hash that the app sends wins over the path. Without one, or with an empty one, the public key
 * at the path is fetched and hashed. Script hashes aren't handled here: writeCredential takes them
 * out before it calls this.
 */
export const hashCredential = (
  { path, key_hash }: Pick<Credential, 'path' | 'key_hash'>,
  { getPublicKey }: Context['keys'],
): Uint8Array => (key_hash ? hexToBytes(key_hash) : hashKey(getPublicKey(path)))

const writeCredential = ({ script_hash, ...key }: Credential, { keys }: Context): CborValue =>
  script_hash ? [1n, hexToBytes(script_hash)] : [0n, hashCredential(key, keys)]

function writeRelay({
  type = 0,
  port,
  host_name = '',
  ...addresses
}: MessageOf<'CardanoPoolRelay'>): CborValue {
  const at = port === undefined ? null : BigInt(port)
  // A multiple host name carries no port, and a single one has the port, or null, before its name.
  // Other types fall through to the form with addresses, where a missing address is written as
  // null so that the next one keeps its place.
  if (type === CardanoPoolRelayType.MULTIPLE_HOST_NAME) return [BigInt(type), host_name]
  if (type === CardanoPoolRelayType.SINGLE_HOST_NAME) return [BigInt(type), at, host_name]
  return [BigInt(type), at, hexOrNull(addresses.ipv4_address), hexOrNull(addresses.ipv6_address)]
}

function writePool(
  { certificate = {}, pool_owners = [], pool_relays = [] }: MessageOf<'CardanoTxCertificateItem'>,
  { keys, writeSet }: Context,
): CborValue[] {
  const pool = certificate.pool_parameters ?? {}
  // Both parts stay whole numbers, so nothing is rounded: 1 and 20 become tag 30 around [1, 20],
  // which is 5%.
  const margin = [pool.margin_numerator, pool.margin_denominator].map((part) => BigInt(part ?? 0))
  const owners = pool_owners.map(({ staking_key_path: path, staking_key_hash: key_hash }) =>
    hashCredential({ path, key_hash }, keys),
  )
  // writeCertificate spreads these parts right after the type, so only their position tells what
  // they are. Missing metadata is therefore null, not left out.
  return [
    hexToBytes(pool.pool_id ?? ''),
    hexToBytes(pool.vrf_key_hash ?? ''),
    BigInt(pool.pledge ?? 0),
    BigInt(pool.cost ?? 0),
    new CborTag(FRACTION, margin),
    bech32.decodeToBytes(pool.reward_account ?? '').bytes,
    writeSet(owners),
    pool_relays.map(writeRelay),
    pool.metadata ? [pool.metadata.url ?? '', hexToBytes(pool.metadata.hash ?? '')] : null,
  ]
}

function writeDRep({ type = 0, key_hash, script_hash }: MessageOf<'CardanoDRep'> = {}): CborValue {
  // Without a hash the list holds the type alone, so type 2 gives [2].
  const hash = key_hash ?? script_hash
  return hash ? [BigInt(type), hexToBytes(hash)] : [BigInt(type)]
}

export function writeCertificate(item: MessageOf<'CardanoTxCertificateItem'>, context: Context): CborValue {
  const { certificate = {} } = item
  const { type = 0, pool = '', deposit = '0', drep } = certificate
  // A function, so that the credential, which may need a key, is only built in the cases that use
  // it.
  const write = (...parts: CborValue[]) => [BigInt(type), writeCredential(certificate, context), ...parts]
  switch (type) {
    case CardanoCertificateType.STAKE_REGISTRATION:
    case CardanoCertificateType.STAKE_DEREGISTRATION:
      return write()
    case CardanoCertificateType.STAKE_DELEGATION:
      return write(hexToBytes(pool))
    case CardanoCertificateType.STAKE_POOL_REGISTRATION:
      return [BigInt(type), ...writePool(item, context)]
    case CardanoCertificateType.STAKE_REGISTRATION_CONWAY:
    case CardanoCertificateType.STAKE_DEREGISTRATION_CONWAY:
      return write(BigInt(deposit))
    case CardanoCertificateType.VOTE_DELEGATION:
      return write(writeDRep(drep))
    default:
      throw new DeviceFailure('Failure_DataError', 'Unknown certificate')
  }
}
