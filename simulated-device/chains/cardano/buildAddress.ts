/*
 * Builds the raw bytes of a Cardano address: one header byte, then the parts that its type asks
 * for. buildAddress takes script hashes from the request and makes key hashes from public keys
 * that it derives through the keys passed in. buildRewardAddress renames the fields of a
 * withdrawal and takes the same route. Writing the bytes as text is left to callers.
 */
import { concatBytes } from '@noble/hashes/utils.js'
import type { MessageOf } from '@hardware-sdk/protocol/messageTable'
import { CardanoAddressType } from '@hardware-sdk/protocol/numbers'
import { hashKey, MAINNET } from '@chains/ada/addresses/writeAddress'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { DeviceFailure } from '../../firmware/DeviceSide'
import type { CardanoKeys } from './openKeys'

// Cardano's addresses: CIP-19.

type Parameters = MessageOf<'CardanoAddressParameters'>

const {
  BASE,
  BASE_SCRIPT_KEY,
  BASE_KEY_SCRIPT,
  BASE_SCRIPT_SCRIPT,
  POINTER,
  POINTER_SCRIPT,
  ENTERPRISE,
  ENTERPRISE_SCRIPT,
  REWARD,
  REWARD_SCRIPT,
} = CardanoAddressType
/**
 * For types outside this list, getPaid hashes the key at address_n instead. Reward types have no
 * payment part, so they don't matter here.
 */
const paidScripts: readonly number[] = [
  BASE_SCRIPT_KEY,
  BASE_SCRIPT_SCRIPT,
  POINTER_SCRIPT,
  ENTERPRISE_SCRIPT,
]
const earningScripts: readonly number[] = [BASE_KEY_SCRIPT, BASE_SCRIPT_SCRIPT, REWARD_SCRIPT]

/**
 * An empty string counts as no hash, so a script address can't be built without its credential.
 */
const readHash = (hash: string | undefined): Uint8Array => {
  if (hash) return bytesHelpers.hexToBytes(hash)
  throw new DeviceFailure('Failure_DataError', 'A script has no hash')
}

/** Seven bits a byte, and the last one is below 128. */
const writePointerNumber = (number = 0): number[] => {
  // The lowest seven bits make the last byte, and higher groups go in front with 128 added. For
  // 300 that is 300 % 128 = 44, then a rest of 2 written as 130, so [130, 44]. Zero gives [0].
  const digits = [number % 128]
  for (let rest = Math.floor(number / 128); rest > 0; rest = Math.floor(rest / 128)) {
    digits.unshift((rest % 128) + 128)
  }
  return digits
}

/** Whom rewards belong to. */
export const buildRewardAddress = (
  {
    path,
    key_hash,
    script_hash,
  }: Pick<MessageOf<'CardanoTxWithdrawal'>, 'path' | 'key_hash' | 'script_hash'>,
  keys: Pick<CardanoKeys, 'getPublicKey'>,
): Uint8Array =>
  buildAddress(
    {
      address_type: script_hash ? REWARD_SCRIPT : REWARD,
      address_n_staking: path,
      staking_key_hash: key_hash,
      script_staking_hash: script_hash,
    },
    keys,
  )

/** By what the app says of an address, never by its text. */
export function buildAddress(parameters: Parameters, keys: Pick<CardanoKeys, 'getPublicKey'>): Uint8Array {
  const { address_type: type = BASE, certificate_pointer: pointer = {}, staking_key_hash } = parameters
  // A function, so that it runs only for types with a payment part. A reward address brings no
  // address_n, and deriving from an empty path would fail.
  const getPaid = () =>
    paidScripts.includes(type)
      ? readHash(parameters.script_payment_hash)
      : hashKey(keys.getPublicKey(parameters.address_n))
  const getEarning = () => {
    if (earningScripts.includes(type)) return readHash(parameters.script_staking_hash)
    // A given hash wins over the path, so an address may earn for a key that this device doesn't
    // hold.
    return staking_key_hash
      ? bytesHelpers.hexToBytes(staking_key_hash)
      : hashKey(keys.getPublicKey(parameters.address_n_staking))
  }
  const getParts = (): Uint8Array[] => {
    switch (type) {
      case BASE:
      case BASE_SCRIPT_KEY:
      case BASE_KEY_SCRIPT:
      case BASE_SCRIPT_SCRIPT:
        return [getPaid(), getEarning()]
      case POINTER:
      case POINTER_SCRIPT: {
        // The order is part of the format, and an absent number is written as 0.
        const { block_index, tx_index, certificate_index } = pointer
        return [
          getPaid(),
          Uint8Array.from(
            [block_index, tx_index, certificate_index].flatMap((number) => writePointerNumber(number)),
          ),
        ]
      }
      case ENTERPRISE:
      case ENTERPRISE_SCRIPT:
        return [getPaid()]
      case REWARD:
      case REWARD_SCRIPT:
        return [getEarning()]
      default:
        throw new DeviceFailure('Failure_DataError', 'Unknown kind of address')
    }
  }
  // The type takes the upper four bits and the network the lower four: type 6 gives 96, plus
  // MAINNET.
  return concatBytes(Uint8Array.of(type * 16 + MAINNET), ...getParts())
}
