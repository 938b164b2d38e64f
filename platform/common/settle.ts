import type { Completion } from '../ports/keyValueStorage'

/** Tells the caller's completion function, if any, how the work ended; the promise stays the caller's. */
export function settle<T>({ work, tell }: { work: Promise<T>; tell: Completion<T> | undefined }): Promise<T> {
  if (tell) {
    work.then(
      (value) => tell(null, value),
      (error: unknown) => tell(error instanceof Error ? error : new Error(String(error))),
    )
  }
  return work
}
