import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { isOf, tokenFacts, tokenPrograms } from '../core/deployments'
import type { CkbTx } from '../transactions/ckbTx'

/**
 * The transaction that first makes a token says in a cell of its own how it counts. Nothing where it makes several: which
 * one is meant, nobody can tell.
 */
export function readTokenFacts({ outputs, outputsData }: CkbTx): { decimals: number } | undefined {
  const ids = outputs.flatMap(({ type }) =>
    type && tokenPrograms.some((program) => isOf(program, type)) ? [type.args] : [],
  )
  const [data, ...others] = outputsData.filter((_, at) => {
    const type = outputs[at]?.type
    return type !== undefined && isOf(tokenFacts, type)
  })
  if (data === undefined || others.length > 0 || new Set(ids).size !== 1) return undefined
  // Behind the decimals stand name and symbol, each after its length.
  const [decimals, nameLength = 0, ...texts] = bytesHelpers.hexToBytes(data)
  const symbolLength = texts[nameLength]
  const isWhole = symbolLength !== undefined && texts.length > nameLength + symbolLength
  return decimals !== undefined && isWhole ? { decimals } : undefined
}
