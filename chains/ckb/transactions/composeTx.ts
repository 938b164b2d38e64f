import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { emptyWitness } from '../core/signTx'
import { isOf, keyLock, tokenPrograms } from '../core/deployments'
import { sumCapacities } from './ckbTx'
import type { CkbCell, CkbScript, CkbTx } from './ckbTx'
import type { EncodedTxCkb } from './encodedTx'
import { getTxSize } from './writeTx'

/** An output with what it holds; the capacity is in shannons. */
export type CkbPart = { lock: CkbScript; type?: CkbScript; data: string; capacity: bigint }

/** What keeps an account's cells from making a payment. */
export type TxShortage = {
  shortage: 'balance' | 'change' | 'fee'
  /** How many coins more it takes, in shannons. */
  missing?: bigint
}

type Terms = {
  payment: CkbPart
  /** A token's cells, and what is left of it. */
  token?: { cells: CkbCell[]; rest?: CkbPart }
  changeLock: CkbScript
  getFee: (txSize: number) => bigint
}
type Plan = Omit<EncodedTxCkb, 'spendable'>

const SHANNONS_PER_BYTE = 100_000_000n

/** A cell pays for the room that it takes, by holding as much. */
export function getLeastCapacity({ lock, type, data }: Omit<CkbPart, 'capacity'>): bigint {
  const scripts = [lock, ...(type ? [type] : [])]
  const bytes = scripts.reduce((sum, { args }) => sum + 33 + bytesHelpers.hexToBytes(args).length, 8)
  return BigInt(bytes + bytesHelpers.hexToBytes(data).length) * SHANNONS_PER_BYTE
}

function buildTx({ cells, parts }: { cells: readonly CkbCell[]; parts: readonly CkbPart[] }): CkbTx {
  const programs = tokenPrograms.filter((program) => parts.some(({ type }) => type && isOf(program, type)))
  return {
    version: '0x0',
    cellDeps: [keyLock, ...programs].map(({ dep }) => dep),
    headerDeps: [],
    inputs: cells.map(({ outPoint }) => ({ since: '0x0', previousOutput: outPoint })),
    outputs: parts.map(({ capacity, lock, type }) => ({
      capacity: `0x${capacity.toString(16)}`,
      lock,
      ...(type && { type }),
    })),
    outputsData: parts.map(({ data }) => data),
    witnesses: cells.map((_, at) => (at === 0 ? emptyWitness : '0x')),
  }
}

const sumParts = (parts: readonly CkbPart[]) => parts.reduce((sum, { capacity }) => sum + capacity, 0n)

/** What the parts and the fee leave of the cells. */
function measure({ cells, parts, getFee }: { cells: CkbCell[]; parts: CkbPart[] } & Pick<Terms, 'getFee'>) {
  const txSize = getTxSize(buildTx({ cells, parts }))
  const fee = getFee(txSize)
  const left = sumCapacities(cells.map(({ cellOutput }) => cellOutput)) - sumParts(parts) - fee
  // Nodes want one shannon for each byte.
  return { txSize, left, isFeeTooLow: fee < BigInt(txSize) }
}

/** With all of these cells. */
function tryCells({ cells, payment, token, changeLock, getFee }: Terms & { cells: CkbCell[] }) {
  const finish = (parts: CkbPart[], { txSize, isFeeTooLow }: ReturnType<typeof measure>): Plan | TxShortage =>
    isFeeTooLow ? { shortage: 'fee' } : { tx: buildTx({ cells, parts }), txSize, cells }
  const parts = [payment, ...(token?.rest ? [token.rest] : [])]
  if (sumCapacities(cells.map(({ cellOutput }) => cellOutput)) < sumParts(parts)) {
    return { shortage: 'balance' as const }
  }
  const change = { lock: changeLock, data: '0x', capacity: 0n }
  const withChange = measure({ cells, parts: [...parts, change], getFee })
  if (withChange.left >= getLeastCapacity(change)) {
    return { best: finish([...parts, { ...change, capacity: withChange.left }], withChange) }
  }
  const bare = measure({ cells, parts, getFee })
  if (bare.left === 0n) return { best: finish(parts, bare) }
  if (bare.left < 0n) return { shortage: 'balance' as const }
  if (!token) return { shortage: 'change' as const }
  // Too little for a cell of its own: it stays with what is left of the token, or goes along with it.
  const last = parts.length - 1
  const filled = parts.map((part, at) =>
    at === last ? { ...part, capacity: part.capacity + bare.left } : part,
  )
  return { makeshift: finish(filled, bare) }
}

/** Takes as few cells as will do, the largest first. */
export function composeTx({ coins, ...terms }: Terms & { coins: readonly CkbCell[] }): Plan | TxShortage {
  const sorted = coins.toSorted((a, b) =>
    BigInt(a.cellOutput.capacity) < BigInt(b.cellOutput.capacity) ? 1 : -1,
  )
  const tokenCells = terms.token?.cells ?? []
  let makeshift: Plan | TxShortage | undefined
  let shortage: TxShortage['shortage'] = 'balance'
  for (let count = tokenCells.length > 0 ? 0 : 1; count <= sorted.length; count += 1) {
    const result = tryCells({ ...terms, cells: [...tokenCells, ...sorted.slice(0, count)] })
    if (result.best) return result.best
    makeshift ??= result.makeshift
    shortage = result.shortage ?? shortage
  }
  if (makeshift || shortage !== 'balance') return makeshift ?? { shortage }
  const parts = [terms.payment, ...(terms.token?.rest ? [terms.token.rest] : [])]
  const { left } = measure({ cells: [...tokenCells, ...coins], parts, getFee: terms.getFee })
  return { shortage, missing: -left }
}

/** All of the cells go to one recipient, less the fee. */
export function composeMaxTx({
  coins,
  payment,
  getFee,
}: Pick<Terms, 'payment' | 'getFee'> & { coins: readonly CkbCell[] }): Plan | TxShortage {
  const cells = [...coins]
  const { txSize, left, isFeeTooLow } = measure({ cells, parts: [{ ...payment, capacity: 0n }], getFee })
  if (left < getLeastCapacity(payment)) return { shortage: 'balance' }
  if (isFeeTooLow) return { shortage: 'fee' }
  return { tx: buildTx({ cells, parts: [{ ...payment, capacity: left }] }), txSize, cells }
}
