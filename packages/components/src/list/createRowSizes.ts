export type RowRange = { first: number; end: number }

/** Where each row of a long list begins, though most rows were never drawn and measured. */
export function createRowSizes(estimate: number) {
  const measured: number[] = []
  let typical = estimate
  let isEstimated = true
  let count = 0
  let starts = new Float64Array(1)
  /** Rows from here on have moved since their beginnings were summed up. */
  let validTo = 0

  function startOf(row: number): number {
    for (; validTo < row; validTo++) starts[validTo + 1] = starts[validTo] + (measured[validTo] ?? typical)
    return starts[row]
  }

  /** The row at a distance from the list's beginning. */
  function rowAt(distance: number): number {
    startOf(count)
    let low = 0
    let high = count
    while (low < high) {
      const middle = (low + high + 1) >> 1
      if (starts[middle] <= distance) low = middle
      else high = middle - 1
    }
    return low
  }

  return {
    startOf,
    sizeOf: (row: number) => measured[row] ?? typical,
    setCount: (next: number) => {
      if (next === count) return
      count = next
      measured.length = Math.min(measured.length, count)
      const grown = new Float64Array(count + 1)
      validTo = Math.min(validTo, count)
      grown.set(starts.subarray(0, validTo + 1))
      starts = grown
    },
    /** What the first rows measure replaces the estimate for all that aren't drawn yet. */
    measure: (sizes: readonly { row: number; size: number }[]) => {
      for (const { row, size } of sizes) {
        if (measured[row] === size) continue
        measured[row] = size
        validTo = Math.min(validTo, row)
      }
      if (!isEstimated || sizes.length === 0) return
      isEstimated = false
      typical = sizes.reduce((sum, { size }) => sum + size, 0) / sizes.length
      validTo = 0
    },
    rowsWithin: ({ from, to }: { from: number; to: number }): RowRange => ({
      first: Math.min(rowAt(from), Math.max(count - 1, 0)),
      end: Math.min(rowAt(to) + 1, count),
    }),
  }
}
