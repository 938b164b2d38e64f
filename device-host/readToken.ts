import { randomBytes } from 'node:crypto'
import { readFile, rm, writeFile } from 'node:fs/promises'
import { join } from 'node:path'

/** Kept over restarts, so that a page left open goes on working. Only its owner may read the file. */
export const readToken = async ({ stateDir }: { stateDir: string }): Promise<string> => {
  const file = join(stateDir, 'token')
  const kept = await readFile(file, 'utf8').catch(() => '')
  if (/^[0-9a-f]{64}$/.test(kept)) return kept
  const token = randomBytes(32).toString('hex')
  // A file that is there already would keep its rights.
  await rm(file, { force: true })
  await writeFile(file, token, { mode: 0o600 })
  return token
}
