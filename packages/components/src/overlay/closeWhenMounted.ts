import type { RefObject } from 'react'
import { wait } from '@shared/helpers/timingHelpers'

export type Closable = { close: (extra?: unknown) => Promise<void> }

const tries = 11
const betweenTriesMs = 10

/** An overlay may be closed before it is drawn. One that never is, or is gone, has nothing to close. */
export async function closeWhenMounted(mounted: RefObject<Closable | null>, extra?: unknown): Promise<void> {
  for (let attempt = 0; attempt < tries; attempt++) {
    if (mounted.current) return mounted.current.close(extra)
    await wait(betweenTriesMs)
  }
}
