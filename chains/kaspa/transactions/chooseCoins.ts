import { DUST_AMOUNT } from '../core/constants'
import type { KaspaUtxo } from './encodedTx'
import { sumAmounts, toInput } from './kaspaTx'
import type { KaspaOutput, KaspaTx } from './kaspaTx'
import { MAX_UTXO_SIZE } from './mass'

/**
 * What keeps an account's coins from making a payment: too little is there, or would be left; the fee is below what the
 * payment weighs, or so high that nothing would come back from a token's; the coins are too many.
 */
export type TxShortage = { shortage: 'balance' | 'change' | 'fee' | 'highFee' | 'room' }

type Terms = {
  payment: KaspaOutput
  changeScript: string
  getFee: (tx: KaspaTx) => bigint
}

const least = BigInt(DUST_AMOUNT)

/** The smaller the change, the more a transaction weighs and costs. Nothing where too little would be left. */
function addChange({
  inputs,
  payment,
  changeScript,
  getFee,
}: Terms & Pick<KaspaTx, 'inputs'>): KaspaTx | undefined {
  let fee = 0n
  for (;;) {
    const change = { script: changeScript, amount: sumAmounts(inputs) - payment.amount - fee }
    if (change.amount < least) return undefined
    const tx = { inputs, outputs: [payment, change] }
    const asked = getFee(tx)
    if (asked <= fee) return tx
    fee = asked
  }
}

/** As few as can be, the largest first. */
export function chooseCoins({
  coins,
  ...terms
}: Terms & { coins: readonly KaspaUtxo[] }): { inputs: KaspaUtxo[]; tx: KaspaTx } | TxShortage {
  const sorted = coins.toSorted((a, b) => Number(BigInt(b.satoshis) - BigInt(a.satoshis)))
  const usable = sorted.slice(0, MAX_UTXO_SIZE)
  for (const count of usable.keys()) {
    const inputs = usable.slice(0, count + 1)
    const tx = addChange({ ...terms, inputs: inputs.map(toInput) })
    if (tx) return { inputs, tx }
  }
  const { payment, getFee } = terms
  const inputs = sorted.map(toInput)
  const left = sumAmounts(inputs) - payment.amount
  if (left < getFee({ inputs, outputs: [payment] })) return { shortage: 'balance' }
  return { shortage: left < least || sorted.length === usable.length ? 'change' : 'room' }
}

/** All there are: nothing is left for change. */
export function takeAllCoins({
  coins,
  payment,
}: Pick<Terms, 'payment'> & { coins: readonly KaspaUtxo[] }):
  | { inputs: KaspaUtxo[]; tx: KaspaTx }
  | TxShortage {
  if (coins.length > MAX_UTXO_SIZE) return { shortage: 'room' }
  const inputs = coins.map(toInput)
  return { inputs: [...coins], tx: { inputs, outputs: [{ ...payment, amount: sumAmounts(inputs) }] } }
}
