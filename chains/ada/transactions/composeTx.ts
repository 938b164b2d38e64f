import { splitIntoChunks } from '@shared/helpers/splitIntoChunks'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { subtractAssets, sumAmounts } from './assets'
import type { AdaAsset, AdaCoin, AdaOutput } from './encodedTx'
import { getLeastAmount, getLeastFee, MAX_TX_BYTES } from './limits'
import { writeBody, writeSignedTx } from './writeTx'

type TxPlan = { inputs: AdaCoin[]; outputs: AdaOutput[]; fee: bigint; body: string }

/** `least` is what has to be left, in the smallest unit. */
export type TxShortage =
  | { shortage: 'balance' }
  | { shortage: 'change'; least: bigint }
  | { shortage: 'room' }

type Payment = {
  address: string
  assets: AdaAsset[]
  amount: bigint
  /** All there is. Where tokens stay behind, no more than the amount with its fee. */
  isMax?: boolean
}

type Terms = { payment: Payment; changeAddress: string }

/** Outputs can't be longer than 5000 bytes, and a token takes up to 73. */
const TOKENS_PER_OUTPUT = 60

const noWitness = { publicKey: new Uint8Array(32), signature: new Uint8Array(64) }

/** Each address signs once. */
function measure(tx: Pick<TxPlan, 'inputs' | 'outputs'>) {
  const signers = new Set(tx.inputs.map(({ address }) => address))
  const body = bytesHelpers.bytesToHex(writeBody({ ...tx, fee: getLeastFee(0) }))
  const bytes = writeSignedTx({ tx: { body }, witnesses: Array.from(signers, () => noWitness) }).length / 2
  return { fee: getLeastFee(bytes), isTooLong: bytes > MAX_TX_BYTES }
}

const finish = (tx: Omit<TxPlan, 'body'>): TxPlan => ({
  ...tx,
  body: bytesHelpers.bytesToHex(writeBody(tx)),
})

/** As little as can be in each but the first, which has the rest. */
function buildChange({ address, assets }: { address: string; assets: AdaAsset[] }) {
  const chunks = splitIntoChunks({ items: assets, size: TOKENS_PER_OUTPUT })
  const outputs = (chunks.length > 0 ? chunks : [[]]).map((part) => ({
    address,
    assets: part,
    isChange: true,
  }))
  const leasts = outputs.map(getLeastAmount)
  const least = leasts.reduce((sum, amount) => sum + amount, 0n)
  const fill = (amount: bigint): AdaOutput[] =>
    outputs.map((output, at) => ({
      ...output,
      amount: ((leasts[at] ?? 0n) + (at === 0 ? amount - least : 0n)).toString(),
    }))
  return { least, fill }
}

/** With all of these coins. */
function tryCoins({
  inputs,
  payment: { address, assets, amount, isMax },
  changeAddress,
}: Terms & { inputs: AdaCoin[] }): TxPlan | TxShortage {
  const total = sumAmounts(inputs)
  const left = subtractAssets(
    inputs.flatMap((input) => input.assets),
    assets,
  )
  if (left.some(({ quantity }) => quantity.startsWith('-'))) return { shortage: 'balance' }
  const pay = (value: bigint): AdaOutput => ({ address, assets, amount: value.toString() })
  const change = buildChange({ address: changeAddress, assets: left })
  const withChange = measure({ inputs, outputs: [pay(isMax ? total : amount), ...change.fill(total)] })
  if (withChange.isTooLong) return { shortage: 'room' }

  if (isMax) {
    const keepsTokens = left.length > 0
    const { fee } = keepsTokens ? withChange : measure({ inputs, outputs: [pay(total)] })
    const most = total - fee - (keepsTokens ? change.least : 0n)
    const value = keepsTokens && amount - fee < most ? amount - fee : most
    if (value < getLeastAmount({ address, assets })) return { shortage: 'balance' }
    const outputs = [pay(value), ...(keepsTokens ? change.fill(total - fee - value) : [])]
    return finish({ inputs, outputs, fee })
  }

  const rest = total - amount - withChange.fee
  if (rest >= change.least) {
    return finish({ inputs, outputs: [pay(amount), ...change.fill(rest)], fee: withChange.fee })
  }
  const { fee } = measure({ inputs, outputs: [pay(amount)] })
  if (total < amount + fee) return { shortage: 'balance' }
  // What wouldn't even pay for an output of its own goes along with the fee.
  if (left.length === 0 && rest <= 0n) return finish({ inputs, outputs: [pay(amount)], fee: total - amount })
  return { shortage: 'change', least: change.least }
}

/** The best come first: those with the wanted token, then those without any. Of these, the surest and the largest. */
function sortCoins({ coins, payment }: { coins: readonly AdaCoin[]; payment: Payment }): AdaCoin[] {
  const wanted = new Set(payment.assets.map(({ unit }) => unit))
  const rank = ({ assets }: AdaCoin) =>
    assets.some(({ unit }) => wanted.has(unit)) ? 0 : assets.length === 0 ? 1 : 2
  const compare = (a: AdaCoin, b: AdaCoin) =>
    rank(a) - rank(b) ||
    Number(a.isWaiting ?? false) - Number(b.isWaiting ?? false) ||
    (BigInt(a.amount) < BigInt(b.amount) ? 1 : -1)
  return coins.toSorted(compare)
}

/** Takes as few coins as will do. */
export function composeTx({ coins, ...terms }: Terms & { coins: readonly AdaCoin[] }): TxPlan | TxShortage {
  const sorted = sortCoins({ coins, payment: terms.payment })
  const { amount, isMax } = terms.payment
  if (isMax) return tryCoins({ ...terms, inputs: sorted })
  let result: TxPlan | TxShortage = { shortage: 'balance' }
  let sum = 0n
  for (const [at, coin] of sorted.entries()) {
    sum += BigInt(coin.amount)
    if (sum < amount) continue
    result = tryCoins({ ...terms, inputs: sorted.slice(0, at + 1) })
    if ('body' in result || result.shortage === 'room') return result
  }
  return result
}
