export type SyncValue = string | number | boolean

/** For the few small values that are needed before anything can be awaited. */
export type SyncStorage = {
  set: (key: string, value: SyncValue) => void
  /** Each read gives nothing when the stored value is of another type. */
  getString: (key: string) => string | undefined
  getNumber: (key: string) => number | undefined
  getBoolean: (key: string) => boolean | undefined
  delete: (key: string) => void
  clearAll: () => void
  getAllKeys: () => string[]
}
