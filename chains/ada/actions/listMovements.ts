/*
 * Tells a transaction from the owner's side, as movements of coins and tokens. If inputs and
 * withdrawals exactly cover outputs and fee, each output that isn't change becomes a payment;
 * otherwise only the net difference is told, as at most one movement out and one in.
 */
import { subtractAssets, sumAmounts } from '../transactions/assets'
import type { AdaAsset, EncodedTxAda } from '../transactions/encodedTx'

export type AdaMovement = { from: string; to: string; amount: string; assets: AdaAsset[] }

const listAssets = (items: readonly { assets: AdaAsset[] }[]) => items.flatMap(({ assets }) => assets)
const isNegative = ({ quantity }: AdaAsset) => quantity.startsWith('-')

/** What an account gives, and what it gets. */
export function listMovements({
  encodedTx: { inputs, outputs, fee, withdrawn = '0' },
  owner,
}: {
  encodedTx: EncodedTxAda
  owner: string
}): AdaMovement[] {
  const total = sumAmounts(inputs) + BigInt(withdrawn)
  const payments = outputs.filter(({ isChange }) => !isChange)
  const isOnlyPayer =
    total === sumAmounts(outputs) + BigInt(fee) &&
    subtractAssets(listAssets(inputs), listAssets(outputs)).length === 0
  if (isOnlyPayer)
    return payments.map(({ address: to, amount, assets }) => ({ from: owner, to, amount, assets }))

  // Others add coins or tokens, as in a swap: which of them go where nobody can tell.
  const change = outputs.filter(({ isChange }) => isChange)
  const spent = total - sumAmounts(change)
  // With 8000000 in, 5000000 back as change and a fee of 200000, `spent` is 3000000 and `given`
  // 2800000. If change exceeds the total by 1000000, `spent` is negative and `gotten` is 1000000.
  const [given, gotten] = [spent > BigInt(fee) ? spent - BigInt(fee) : 0n, spent < 0n ? -spent : 0n]
  // Tokens that come in have a negative quantity here; the sign is cut off below.
  const assets = subtractAssets(listAssets(inputs), listAssets(change))
  const other = payments[0]?.address ?? ''
  const movements = [
    { from: owner, to: other, amount: given, assets: assets.filter((asset) => !isNegative(asset)) },
    {
      from: other,
      to: owner,
      amount: gotten,
      assets: assets.filter(isNegative).map((asset) => ({ ...asset, quantity: asset.quantity.slice(1) })),
    },
  ]
  return movements
    .filter((movement) => movement.amount > 0n || movement.assets.length > 0)
    .map((movement) => ({ ...movement, amount: movement.amount.toString() }))
}
