import type { BatchCreateAccounts } from '@background/services/account/batch/startBatchCreateAccountsFlow'
import {
  BATCH_CREATE_ACCONT_MAX_COUNT,
  BATCH_CREATE_ACCONT_SINGLE_NETWORK_MAX_COUNT,
} from '@shared/constants/batchCreateAccounts'

/** Indexes, which begin at 0. Both ends are included. */
export type IndexRange = { fromIndex: number; toIndex: number }

const accountsOnPage = 10
export const lastPage = Math.ceil(BATCH_CREATE_ACCONT_MAX_COUNT / accountsOnPage)

const isWhole = (number: number) => Number.isSafeInteger(number) && number > 0

/** Ends with the last account that there can be. */
const buildRange = (first: number, count: number): IndexRange => ({
  fromIndex: first - 1,
  toIndex: Math.min(first + count - 1, BATCH_CREATE_ACCONT_MAX_COUNT) - 1,
})

export const rangeOfPage = (page: number): IndexRange =>
  buildRange((page - 1) * accountsOnPage + 1, accountsOnPage)

/** What a route asks for, where accounts are numbered from 1. Missing for all accounts. */
export function readRange({ from, count }: { from?: string; count?: string }): IndexRange | undefined {
  const [first, amount] = [Number(from), Number(count)]
  if (!isWhole(first) || !isWhole(amount) || first > BATCH_CREATE_ACCONT_MAX_COUNT) return undefined
  return buildRange(first, Math.min(amount, BATCH_CREATE_ACCONT_SINGLE_NETWORK_MAX_COUNT))
}

export const listIndexes = ({ fromIndex, toIndex }: IndexRange): number[] =>
  Array.from({ length: toIndex - fromIndex + 1 }, (_, at) => fromIndex + at)

/** By index: what the user has ticked, or has taken the tick from. */
export type Selection = Readonly<Record<number, boolean>>

/** In ascending order. Of a range all are wanted, unless the user leaves them out. */
export function listChosen({
  range,
  selection,
  added,
}: {
  range?: IndexRange
  selection: Selection
  /** They are there already. */
  added: ReadonlySet<number>
}): number[] {
  const chosen = range
    ? listIndexes(range).filter((index) => selection[index] ?? true)
    : Object.keys(selection)
        .map((index) => parseInt(index, 10))
        .filter((index) => selection[index])
  return chosen.filter((index) => !added.has(index)).toSorted((a, b) => a - b)
}

/** What the preview has derived is taken as it is. */
export function planBatch({
  range,
  chosen,
  ...target
}: {
  walletId: string
  networkId: string
  deriveType: string
  range?: IndexRange
  chosen: number[]
}): BatchCreateAccounts {
  const common = { ...target, saveToDb: true, hideCheckingDeviceLoading: true, showUIProgress: true }
  if (!range) return { mode: 'normal', saveToCache: true, params: { ...common, indexes: chosen } }
  const wanted = new Set(chosen)
  const leftOut = listIndexes(range).filter((index) => !wanted.has(index))
  const excludedIndexes = Object.fromEntries(leftOut.map((index) => [index, true]))
  return { mode: 'advanced', saveToCache: true, params: { ...common, ...range, excludedIndexes } }
}
