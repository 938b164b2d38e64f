/*
 * Checks the outputs of a transaction and splits each into the output message and the parts that
 * are sent beside it. The message holds just the number of asset groups and the sizes of datum and
 * script. The contents are returned separately, and the caller puts them next to the message.
 */
import { hexHelpers } from '@shared/helpers/hexHelpers'
import type { MessageOf } from '../../../protocol/messageTable'
import { validateParams } from '../frame/validateParams'
import { readAddressParameters, type AddressParameters } from './addressParameters'

type TokenBundle = {
  policyId: string
  tokenAmounts: { assetNameBytes: string; amount: string }[]
}[]

export type Output = {
  amount: string
  address?: string
  addressParameters?: AddressParameters
  tokenBundle?: TokenBundle
  datumHash?: string
  format?: number
  inlineDatum?: string
  referenceScript?: string
}

const tokenBundleToProto = (bundle: TokenBundle): MessageOf<'CardanoAssetGroup'>[] =>
  bundle.map((group) => {
    validateParams(group, [
      { name: 'policyId', type: 'hexString', required: true },
      { name: 'tokenAmounts', type: 'array', required: true },
    ])
    // Each token is checked right before it is read, so the first bad one stops the whole output.
    const tokens = group.tokenAmounts.map((token) => {
      validateParams(token, [
        { name: 'assetNameBytes', type: 'hexString', required: true },
        { name: 'amount', type: 'uint', required: true },
      ])
      return { asset_name_bytes: token.assetNameBytes, amount: token.amount }
    })
    return { policy_id: group.policyId, tokens }
  })

/**
 * The prefix doesn't count: 0x1234 has 4 digits and so 2 bytes. An odd digit is rounded up to a
 * whole byte.
 */
const hexStringByteLength = (hex: string): number => Math.ceil(hexHelpers.stripHexPrefix(hex).length / 2)

export function transformOutput(given: Output) {
  validateParams(given, [
    { name: 'address', type: 'string' },
    { name: 'addressParameters', type: 'object' },
    { name: 'amount', type: 'uint', required: true },
    { name: 'tokenBundle', type: 'array', allowEmpty: true },
    { name: 'datumHash', type: 'string' },
    { name: 'format', type: 'number' },
    { name: 'inlineDatum', type: 'hexString' },
    { name: 'referenceScript', type: 'hexString' },
  ])
  const { address, addressParameters, amount, inlineDatum, referenceScript } = given
  // Stays undefined when not given, which makes the count below 0.
  const tokenBundle = given.tokenBundle && tokenBundleToProto(given.tokenBundle)
  // When both are given, addressParameters win and address isn't sent. Size fields are absent, not
  // 0, without a datum or script.
  const output: MessageOf<'CardanoTxOutput'> = {
    amount,
    asset_groups_count: tokenBundle?.length ?? 0,
    datum_hash: given.datumHash,
    format: given.format,
    ...(inlineDatum && { inline_datum_size: hexStringByteLength(inlineDatum) }),
    ...(referenceScript && { reference_script_size: hexStringByteLength(referenceScript) }),
    ...(addressParameters ? { address_parameters: readAddressParameters(addressParameters) } : { address }),
  }
  return { output, tokenBundle, inlineDatum, referenceScript }
}
