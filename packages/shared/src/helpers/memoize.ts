import { isPromiseObject } from './isPromiseObject'
import { stableStringify } from './stableStringify'

type MemoizeOptions<Args extends unknown[], Result> = {
  /** Milliseconds from the call to the end of its result; forever when left out. */
  maxAge?: number
  /** Milliseconds after which nobody joins a call that still runs: an answer may never come. */
  maxWait?: number
  /** How many results are kept; the least recently used one leaves first. */
  max?: number
  /** What tells one call from another. By default the values of all arguments, which must then be plain data. */
  key?: (...args: Args) => string
  /** Called with each result that leaves. */
  dispose?: (result: Awaited<Result>) => unknown
}

type Memoized<Args extends unknown[], Result> = {
  (...args: Args): Result
  delete: (...args: Args) => void
  clear: () => void
}

let era = 0

/** For when servers would answer otherwise, as in another language: all results end that have an age. */
export const forgetAgingResults = (): void => {
  era += 1
}

/** Keeps results for equal calls. Concurrent calls share one promise, and a failed one isn't kept. */
export function memoize<Args extends unknown[], Result>(
  run: (...args: Args) => Result,
  {
    maxAge = Infinity,
    maxWait = Infinity,
    max = Infinity,
    key: keyOf = (...args) => stableStringify(args),
    dispose,
  }: MemoizeOptions<Args, Result> = {},
): Memoized<Args, Result> {
  type Entry = { result: Result; madeAt: number; madeIn: number; isPending: boolean }
  const entries = new Map<string, Entry>()

  const isFresh = ({ madeAt, madeIn, isPending }: Entry) => {
    if (maxAge !== Infinity && madeIn !== era) return false
    const age = Date.now() - madeAt
    const most = isPending ? Math.min(maxAge, maxWait) : maxAge
    // A clock that was set back must not keep results alive.
    return most === Infinity || (age >= 0 && age < most)
  }

  const drop = (key: string) => {
    const entry = entries.get(key)
    if (!entry) return
    entries.delete(key)
    // A result that never came, or that can't be disposed of, is nobody's concern any more.
    if (dispose)
      Promise.resolve(entry.result)
        .then(dispose)
        .catch(() => undefined)
  }

  const makeRoom = () => {
    if (maxAge === Infinity && entries.size <= max) return
    for (const [key, entry] of entries) if (!isFresh(entry) || entries.size > max) drop(key)
  }

  const memoized = (...args: Args): Result => {
    const key = keyOf(...args)
    const known = entries.get(key)
    if (known && isFresh(known)) {
      entries.delete(key)
      entries.set(key, known)
      return known.result
    }
    drop(key)
    const result = run(...args)
    const entry: Entry = { result, madeAt: Date.now(), madeIn: era, isPending: isPromiseObject(result) }
    entries.set(key, entry)
    if (isPromiseObject(result)) {
      result.then(
        () => {
          entry.isPending = false
        },
        () => {
          if (entries.get(key) === entry) entries.delete(key)
        },
      )
    }
    makeRoom()
    return entry.result
  }

  return Object.assign(memoized, {
    delete: (...args: Args) => drop(keyOf(...args)),
    clear: () => [...entries.keys()].forEach(drop),
  })
}
