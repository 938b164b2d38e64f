import { KelvraLocalError, UnreadableAnswerError } from '@shared/errors'
import { quoting } from '@shared/errors/quoteNode'
import { isPlainObject } from '@shared/helpers/isPlainObject'

type IndexedOutput = {
  /** Hex. */
  script: string
  value: string
  isSpent: boolean
  /** Not every indexer keeps it. */
  spentBy?: string
}

export type IndexedTx = { txid: string; isInBlock: boolean; outputs: IndexedOutput[] }

const readText = (value: unknown) => (typeof value === 'string' ? value : '')

/** Of the transaction: also the indexer's own node, or its address, may be what wasn't found. */
const unknownWords =
  /\b(transaction|tx)\b[^:]*\bnot found|no such mempool|no information available about transaction/i

/** A transaction as indexers tell it. Whoever asks for one that isn't there gets nothing. */
export function readIndexedTx(answer: Record<string, unknown>): IndexedTx | undefined {
  const { txid, confirmations, vout, error } = answer
  if (unknownWords.test(readText(error))) return undefined
  if (typeof txid !== 'string' || !Array.isArray(vout)) {
    const words = readText(error)
    throw words
      ? quoting(new KelvraLocalError(words))
      : new UnreadableAnswerError('The indexer told no transaction')
  }
  const outputs = vout.filter(isPlainObject).toSorted((a, b) => Number(a.n) - Number(b.n))
  return {
    txid,
    isInBlock: Number(confirmations ?? 0) > 0,
    outputs: outputs.map(({ hex, value, spent, spentTxId }) => ({
      script: readText(hex).toLowerCase(),
      value: readText(value),
      isSpent: spent === true,
      spentBy: readText(spentTxId) || undefined,
    })),
  }
}
