import { mkdir } from 'node:fs/promises'
import { join } from 'node:path'
import type { Database, RootDatabase } from 'lmdb'
import { ensureSpace } from './ensureSpace'

export type Store = {
  /** What one service keeps, by key. A `put` that was awaited outlasts a kill. */
  open: <Value>(name: string) => Promise<Database<Value, string>>
  stop: () => Promise<void>
}

/** One folder for all services, made by the first that keeps something. */
export const createStore = ({ stateDir }: { stateDir: string }): Store => {
  let opening: Promise<RootDatabase> | undefined
  const openFolder = async () => {
    try {
      await mkdir(stateDir, { recursive: true, mode: 0o700 })
      await ensureSpace({ folder: stateDir })
    } catch (error) {
      // Once: whoever calls is only told.
      console.error(error instanceof Error ? error.message : error)
      throw error
    }
    return (await import('lmdb')).open({ path: join(stateDir, 'store'), maxDbs: 100 })
  }
  return {
    open: async (name) => (await (opening ??= openFolder())).openDB({ name }),
    stop: async () => (await opening?.catch(() => undefined))?.close(),
  }
}
