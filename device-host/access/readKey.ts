import { randomBytes } from 'node:crypto'
import { readFile, rm, writeFile } from 'node:fs/promises'
import { join } from 'node:path'

/** Kept over restarts, so that browsers stay let in. Only its owner may read the file. */
export const readKey = async ({ stateDir }: { stateDir: string }): Promise<Buffer> => {
  const file = join(stateDir, 'key')
  const kept = await readFile(file).catch(() => undefined)
  if (kept?.length === 32) return kept
  const key = randomBytes(32)
  // A file that is there already would keep its rights.
  await rm(file, { force: true })
  await writeFile(file, key, { mode: 0o600 })
  return key
}
