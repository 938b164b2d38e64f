export type DebounceOptions = {
  /** Runs at the first call of a row. */
  leading?: boolean
  /** Runs after the last call of a row, with its arguments. On unless it is switched off. */
  trailing?: boolean
}

export type Debounced<Args extends unknown[]> = ((...args: Args) => void) & {
  /** Drops what still waits. */
  cancel: () => void
  /** Runs what still waits now. */
  flush: () => void
}

/** Calls belong to one row as long as less than `delayMs` passes between them. */
export function debounce<Args extends unknown[]>(
  run: (...args: Args) => unknown,
  delayMs: number,
  { leading = false, trailing = true }: DebounceOptions = {},
): Debounced<Args> {
  let timer: ReturnType<typeof setTimeout> | undefined
  let waiting: Args | undefined

  function flush() {
    const args = waiting
    cancel()
    if (args) run(...args)
  }
  function cancel() {
    clearTimeout(timer)
    timer = undefined
    waiting = undefined
  }
  function call(...args: Args) {
    const isFirst = timer === undefined
    clearTimeout(timer)
    timer = setTimeout(flush, delayMs)
    if (isFirst && leading) run(...args)
    else if (trailing) waiting = args
  }
  return Object.assign(call, { cancel, flush })
}
