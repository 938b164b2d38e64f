/*
 * Translates an encoded transaction into the fields a hardware device signs from. It first proves
 * that inputs, outputs and fee alone reproduce the body, then maps them, grouping each output's
 * assets by policy.
 */
import type { CardanoTransaction } from '@hardware-sdk/core/methods/cardano/CardanoSignTransaction'
import { NotImplemented } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { AdaAsset, EncodedTxAda } from '../transactions/encodedTx'
import { writeBody } from '../transactions/writeTx'
import { cardanoConstants, ORDINARY_TRANSACTION } from './deviceConstants'

/**
 * A unit is the policy's 28 bytes in hex, followed directly by the asset name.
 */
const POLICY_DIGITS = 56

/** In the order in which they are signed: the shorter first. */
const compare = (a: string, b: string) => a.length - b.length || (a < b ? -1 : 1)

/**
 * Names sort by length before content, so "ff" comes ahead of "0102". Policies are equally long
 * and sort by content alone.
 */
function buildTokenBundle(assets: readonly AdaAsset[]) {
  const policies = [...new Set(assets.map(({ unit }) => unit.slice(0, POLICY_DIGITS)))].toSorted(compare)
  return policies.map((policyId) => ({
    policyId,
    tokenAmounts: assets
      .filter(({ unit }) => unit.startsWith(policyId))
      .map(({ unit, quantity: amount }) => ({ assetNameBytes: unit.slice(POLICY_DIGITS), amount }))
      .toSorted((a, b) => compare(a.assetNameBytes, b.assetNameBytes)),
  }))
}

/** A device writes the transaction itself, and can do so with payments. */
export function buildDeviceTransaction({
  inputs,
  outputs,
  fee,
  tx: { body },
  changeAddress: { addressParameters },
}: EncodedTxAda): CardanoTransaction {
  // A body with any further field gives other bytes here and is refused, since the device would
  // sign without that field.
  const asWritten = writeBody({ inputs, outputs, fee: BigInt(fee) })
  if (bytesHelpers.bytesToHex(asWritten) !== body) throw new NotImplemented()
  const { addressType: _type, ...chain } = cardanoConstants
  // Change is described by address parameters in place of an address.
  return {
    ...chain,
    signingMode: ORDINARY_TRANSACTION,
    fee,
    inputs: inputs.map(({ txid, vout, path }) => ({ prev_hash: txid, prev_index: vout, path })),
    outputs: outputs.map(({ address, amount, assets, isChange }) => ({
      ...(isChange ? { addressParameters } : { address }),
      amount,
      ...(assets.length > 0 && { tokenBundle: buildTokenBundle(assets) }),
    })),
  }
}
