import type { AdaAsset } from './encodedTx'

/** Of each token one amount, and none that is 0. */
function sumAssets(assets: readonly AdaAsset[]): AdaAsset[] {
  const sums = new Map<string, bigint>()
  for (const { unit, quantity } of assets) sums.set(unit, (sums.get(unit) ?? 0n) + BigInt(quantity))
  return Array.from(sums, ([unit, sum]) => ({ unit, quantity: sum.toString() })).filter(
    ({ quantity }) => quantity !== '0',
  )
}

/** What remains of each token; less than nothing where there isn't enough of it. */
export const subtractAssets = (assets: readonly AdaAsset[], taken: readonly AdaAsset[]): AdaAsset[] =>
  sumAssets([
    ...assets,
    ...taken.map(({ unit, quantity }) => ({ unit, quantity: (-BigInt(quantity)).toString() })),
  ])

export const sumAmounts = (items: readonly { amount: string }[]): bigint =>
  items.reduce((sum, { amount }) => sum + BigInt(amount), 0n)
