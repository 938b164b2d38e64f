import type { ServerUtxo } from '@shared/types/serverAccount'

/** Coins of an address that come to an amount. None where all of them don't. */
export function pickUtxos({
  utxos,
  address,
  amount,
}: {
  utxos: readonly ServerUtxo[]
  address: unknown
  amount: number
}): ServerUtxo[] {
  const picked: ServerUtxo[] = []
  let sum = 0
  for (const utxo of utxos) {
    if (utxo.address !== address || !utxo.confirmations) continue
    picked.push(utxo)
    sum += Number(utxo.value)
    if (sum > amount) break
  }
  return sum < amount ? [] : picked
}
