import type { LocalDbReader } from './LocalDatabase'

/** What is left to the caller of an operation when the database gives itself and the cloud sync. */
export type OperationArgs<Operation extends (args: never) => unknown> = Operation extends (
  args: infer Args extends { db: LocalDbReader },
) => unknown
  ? Omit<Args, 'db' | 'cloudSync'>
  : never
