import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { build, preview } from 'vite'
import { afterAll } from 'vitest'
import { closePhones } from './openPhone'

/** The kit's components on a page of their own, for all journeys of a file. */
export const runGallery = async () => {
  const outDir = await mkdtemp(join(tmpdir(), 'kelvra-gallery-'))
  const config = {
    configFile: 'vite.config.ts',
    root: 'tests/journeys/gallery',
    publicDir: false,
    logLevel: 'error',
    build: { outDir, emptyOutDir: true },
  } as const
  await build(config)
  const server = await preview({ ...config, preview: { host: '127.0.0.1' } })
  afterAll(async () => {
    await closePhones()
    await server.close()
    await rm(outDir, { recursive: true })
  })
  return { url: server.resolvedUrls?.local[0] ?? '' }
}
