/*
 * Checks Cardano address parameters and translates them between the callers' form and the device's
 * message. On the way to the device, readAddressParameters validates, converts and then moves a
 * lone reward path to the staking side. The way back fills missing numbers with 0. readPath also
 * serves the other modules that take optional paths.
 */
import type { MessageOf } from '../../../protocol/messageTable'
import { CardanoAddressType } from '../../../protocol/numbers'
import { validateParams } from '../frame/validateParams'
import { validatePath } from '../helpers/paths'
import { refuse } from './refuse'

/**
 * Text such as m/1852'/1815'/0', or the numbers themselves. For readPath an empty text counts as
 * not given, while an empty array is passed on to validatePath.
 */
export type Path = string | number[]

/** Nothing for a path that isn't given. */
export const readPath = (path: Path | undefined, minLength: number): number[] | undefined =>
  path ? validatePath(path, minLength) : undefined

type ProtoAddressParameters = MessageOf<'CardanoAddressParameters'>

export type AddressParameters = {
  addressType: number
  path?: Path
  stakingPath?: Path
  stakingKeyHash?: string
  certificatePointer?: { blockIndex: number; txIndex: number; certificateIndex: number }
  paymentScriptHash?: string
  stakingScriptHash?: string
}

export function validateAddressParameters(parameters: AddressParameters): void {
  validateParams(parameters, [
    { name: 'addressType', type: 'number', required: true },
    { name: 'stakingKeyHash', type: 'string' },
    { name: 'paymentScriptHash', type: 'string' },
    { name: 'stakingScriptHash', type: 'string' },
  ])
  const { path, stakingPath, certificatePointer } = parameters
  // No minimum length is asked for here; the conversion asks for 3 numbers when it reads the same
  // paths again.
  if (path) validatePath(path)
  if (stakingPath) validatePath(stakingPath)
  if (!certificatePointer) return
  validateParams(certificatePointer, [
    { name: 'blockIndex', type: 'number', required: true },
    { name: 'txIndex', type: 'number', required: true },
    { name: 'certificateIndex', type: 'number', required: true },
  ])
}

export const addressParametersToProto = ({
  addressType: address_type,
  path,
  stakingPath,
  stakingKeyHash: staking_key_hash,
  certificatePointer: pointer,
  paymentScriptHash: script_payment_hash,
  stakingScriptHash: script_staking_hash,
}: AddressParameters): ProtoAddressParameters => ({
  address_type,
  address_n: readPath(path, 3) ?? [],
  address_n_staking: readPath(stakingPath, 3) ?? [],
  staking_key_hash,
  certificate_pointer: pointer && {
    block_index: pointer.blockIndex,
    tx_index: pointer.txIndex,
    certificate_index: pointer.certificateIndex,
  },
  script_payment_hash,
  script_staking_hash,
})

/** Without the hashes of scripts. */
export const addressParametersFromProto = ({
  address_type: addressType = 0,
  address_n: path,
  address_n_staking: stakingPath,
  staking_key_hash: stakingKeyHash,
  certificate_pointer: pointer,
}: ProtoAddressParameters): AddressParameters => ({
  addressType,
  path,
  stakingPath,
  stakingKeyHash,
  certificatePointer: pointer && {
    blockIndex: pointer.block_index ?? 0,
    txIndex: pointer.tx_index ?? 0,
    certificateIndex: pointer.certificate_index ?? 0,
  },
})

/** Callers used to name the one path of a reward address either way. */
export function modifyAddressParametersForBackwardsCompatibility(
  parameters: ProtoAddressParameters,
): ProtoAddressParameters {
  // A reward address with address_n [1, 2, 3] and no staking path leaves with address_n [] and
  // address_n_staking [1, 2, 3]. One that already uses the staking path has an empty address_n and
  // is returned unchanged.
  const { address_type, address_n = [], address_n_staking = [] } = parameters
  if (address_type !== CardanoAddressType.REWARD || address_n.length === 0) return parameters
  // Without this, address_n would silently replace the staking path in the next line.
  if (address_n_staking.length > 0) refuse('Only stakingPath is allowed for CardanoAddressType.REWARD')
  return { ...parameters, address_n: [], address_n_staking: address_n }
}

/** As the device gets them. */
export function readAddressParameters(parameters: AddressParameters): ProtoAddressParameters {
  // Comes before the conversion, which copies the pointer's fields without testing them.
  validateAddressParameters(parameters)
  return modifyAddressParametersForBackwardsCompatibility(addressParametersToProto(parameters))
}
