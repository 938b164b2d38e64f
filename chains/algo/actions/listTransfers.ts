import type { Transaction } from 'algosdk'

export type AlgoTransfer = {
  from: string
  to: string
  units: bigint
  /** Missing for the coin. */
  assetId?: string
}

/**
 * What one transaction moves. Whoever closes an account, or what it holds of an asset, gives all the rest away as well,
 * also to somebody else than who is paid.
 */
export async function listTransfers({
  tx: { sender, fee, payment, assetTransfer },
  getHolding,
}: {
  tx: Transaction
  getHolding: (params: { address: string; assetId?: string }) => Promise<bigint>
}): Promise<AlgoTransfer[]> {
  const fields = payment ?? assetTransfer
  if (!fields) return []
  const assetId = assetTransfer?.assetIndex.toString()
  const from = (assetTransfer?.assetSender ?? sender).toString()
  const to = fields.receiver.toString()
  const { amount, closeRemainderTo } = fields
  if (!closeRemainderTo) return [{ from, to, units: amount, assetId }]

  const spent = amount + (payment ? fee : 0n)
  const holding = await getHolding({ address: from, assetId })
  const rest = holding > spent ? holding - spent : 0n
  const heir = closeRemainderTo.toString()
  if (heir === to) return [{ from, to, units: amount + rest, assetId }]
  return [
    ...(amount > 0n ? [{ from, to, units: amount, assetId }] : []),
    { from, to: heir, units: rest, assetId },
  ]
}
