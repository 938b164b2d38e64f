export type Completion<T> = (error: Error | null, value?: T) => void

/** Small texts under a key. A write has reached the disk when its promise resolves. */
export type KeyValueStorage = {
  getItem: (key: string, tell?: Completion<string | null>) => Promise<string | null>
  setItem: (key: string, value: string, tell?: Completion<void>) => Promise<void>
  removeItem: (key: string, tell?: Completion<void>) => Promise<void>
  clear: () => Promise<void>
  /** With `start`, those that begin so. */
  getAllKeys: (start?: string) => Promise<string[]>
  /** Of all keys that begin so: far faster than asking for each. */
  getAllItems: (start: string) => Promise<[key: string, value: string][]>
  multiGet: (keys: readonly string[]) => Promise<[key: string, value: string | null][]>
  /** All pairs are stored, or none. */
  multiSet: (pairs: readonly (readonly [key: string, value: string])[]) => Promise<void>
  multiRemove: (keys: readonly string[]) => Promise<void>
}
