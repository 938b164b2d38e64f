import type { WritableAtom } from 'jotai'

/** Holds one atom's value, in memory alone or also in the app's storage. */
export type ValueAtom<Value> = WritableAtom<Value, [Value], void | Promise<void>> & {
  initialValue: Value
  /** Settles once the stored value is in, and fails when it could not be read. */
  storageReady: Promise<void>
  isLoaded: boolean
}
