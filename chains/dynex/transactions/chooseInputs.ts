import { InsufficientBalance } from '@shared/errors'
import type { DnxInput } from './encodedTx'

/** The same for every transaction, in the smallest unit. */
export const FEE = 1_000_000n

const sum = (inputs: DnxInput[]) => inputs.reduce((total, { amount }) => total + BigInt(amount), 0n)

/** The fewest outputs that pay. An amount that leaves too little for the fee is cut down to what does. */
export function chooseInputs({
  unspentOutputs,
  amount,
  symbol,
}: {
  unspentOutputs: DnxInput[]
  amount: bigint
  symbol: string
}): { finalAmount: bigint; inputs: DnxInput[] } {
  const total = sum(unspentOutputs)
  if (total <= FEE) throw new InsufficientBalance({ info: { symbol } })
  const finalAmount = total < amount + FEE ? total - FEE : amount
  const inputs: DnxInput[] = []
  const largestFirst = unspentOutputs.toSorted((a, b) => (BigInt(a.amount) < BigInt(b.amount) ? 1 : -1))
  for (const output of largestFirst) if (sum(inputs) < finalAmount + FEE) inputs.push(output)
  return { finalAmount, inputs }
}
