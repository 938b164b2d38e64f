import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import type { TestProject } from 'vitest/node'

declare module 'vitest' {
  interface ProvidedContext {
    preparedWallets: string
  }
}

/** A folder for the wallets that the journeys of one run share. */
export default async function keepPreparedWallets(project: TestProject) {
  const folder = await mkdtemp(join(tmpdir(), 'kelvra-wallets-'))
  project.provide('preparedWallets', folder)
  return () => rm(folder, { recursive: true, force: true })
}
