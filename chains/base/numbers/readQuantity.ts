import { UnreadableAnswerError } from '@shared/errors'

/** No chain counts further. Millions of digits would hold the page for seconds, each time they are shown. */
const largest = 2n ** 256n - 1n
const mostDigits = largest.toString().length

/**
 * A whole number as dapps, nodes and the vault write it: a number, decimal digits, or hex with "0x". "0x" alone is an
 * empty byte string, which is how transactions write zero.
 */
export function readQuantity({ name, value }: { name: string; value: unknown }): bigint {
  if (value === '0x') return 0n
  const isText = typeof value === 'string' && value.length <= mostDigits && /^(\d+|0x[0-9a-f]+)$/i.test(value)
  const quantity =
    isText || (Number.isSafeInteger(value) && Number(value) >= 0)
      ? BigInt(value as string | number)
      : undefined
  if (quantity !== undefined && quantity <= largest) return quantity
  const shown = String(value).slice(0, mostDigits)
  throw new UnreadableAnswerError(`A transaction’s ${name} is not a whole number: "${shown}"`)
}
