import { UnreadableAnswerError } from '@shared/errors'

/**
 * A whole number as dapps, nodes and the vault write it: a number, decimal digits, or hex with "0x". "0x" alone is an
 * empty byte string, which is how transactions write zero.
 */
export function readQuantity({ name, value }: { name: string; value: unknown }): bigint {
  if (value === '0x') return 0n
  const isText = typeof value === 'string' && /^(\d+|0x[0-9a-f]+)$/i.test(value)
  if (isText || (Number.isSafeInteger(value) && Number(value) >= 0)) return BigInt(value as string | number)
  throw new UnreadableAnswerError(`A transaction’s ${name} is not a whole number: "${String(value)}"`)
}
