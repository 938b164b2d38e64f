import { KelvraLocalError } from '@shared/errors'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { lowerHexPrefix } from '../../base/contracts/lowerHexPrefix'
import { readQuantity } from '../../base/numbers/readQuantity'

const textFields = [
  'from',
  'to',
  'value',
  'data',
  'epochHeight',
  'storageLimit',
  'gas',
  'gasLimit',
  'gasPrice',
] as const
const numberFields = ['chainId', 'nonce'] as const

/**
 * A transaction, filled in step by step. Addresses are those that people see, other texts are hex or whole numbers. It
 * gets into blocks for about a day before and after its epoch, and `storageLimit` is how many bytes the sender may have
 * to put down a deposit for.
 */
export type CfxEncodedTx = Partial<
  Record<(typeof textFields)[number], string> & Record<(typeof numberFields)[number], number>
>

/**
 * Takes what gets signed, and nothing else: a site could name another contract beside the one that is called, and have
 * that one shown.
 */
export function readEncodedTx(encodedTx: unknown): CfxEncodedTx {
  if (!isPlainObject(encodedTx)) throw new KelvraLocalError('Not a Conflux transaction')
  const read = <Value>(names: readonly string[], readValue: (name: string, value: unknown) => Value) =>
    names.flatMap((name) => {
      const value = encodedTx[name]
      return value == null || value === '' ? [] : [[name, readValue(name, value)] as const]
    })
  const readText = (name: string, value: unknown): string => {
    if (typeof value === 'string' || typeof value === 'number') return lowerHexPrefix(String(value))
    throw new KelvraLocalError(`Not a Conflux transaction: "${name}" can’t be read`)
  }
  const readNumber = (name: string, value: unknown) => Number(readQuantity({ name, value }))
  return Object.fromEntries([...read(textFields, readText), ...read(numberFields, readNumber)])
}
