import type { Interface, TransactionDescription } from 'ethers'

const readWord = (type: string, word: string): string => {
  if (type === 'address') return word.slice(24).padStart(64, '0')
  return type === 'bool' ? (/[^0]/.test(word) ? '1' : '0').padStart(64, '0') : word
}

/** The library wants whole words up to the end. Contracts don't. */
const padding = '0'.repeat(64)

/**
 * Reads a call as contracts do; null is another function. Many tokens, old and large ones among them, overlook letters in
 * front of an address, and take what is missing at the end for 0. The library would find no payment in such a call.
 */
export function parseCall(
  functions: Interface,
  { data, value }: { data: string; value?: bigint },
): TransactionDescription | null {
  const { inputs } = functions.getFunction(data.slice(0, 10)) ?? {}
  if (!inputs) return null
  const [start, end] = [10, 10 + inputs.length * 64]
  const words = data.slice(start, end).padEnd(end - start, '0')
  const read = inputs.map(({ type }, index) => readWord(type, words.slice(index * 64, (index + 1) * 64)))
  return functions.parseTransaction({
    data: data.slice(0, start) + read.join('') + data.slice(end) + padding,
    value,
  })
}
