import { KelvraLocalError } from '@shared/errors'

/** Both ends included. A list wins over them. */
export function buildIndexesByFromAndTo({
  fromIndex,
  toIndex,
  indexes: given,
}: {
  fromIndex?: number
  toIndex?: number
  indexes?: number[]
}): number[] {
  const indexes = given ?? buildRange({ fromIndex, toIndex })
  if (indexes.length === 0) throw new KelvraLocalError('indexes is required')
  return indexes
}

function buildRange({ fromIndex, toIndex }: { fromIndex?: number; toIndex?: number }): number[] {
  if (fromIndex === undefined) throw new KelvraLocalError('fromIndex is required')
  if (toIndex === undefined) throw new KelvraLocalError('toIndex is required')
  const length = Math.max(0, toIndex - fromIndex + 1)
  return Array.from({ length }, (_, position) => fromIndex + position)
}
