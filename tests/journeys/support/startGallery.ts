import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { build, preview } from 'vite'

/** The kit's components on a page of their own. */
export const startGallery = async () => {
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
  return {
    url: server.resolvedUrls?.local[0] ?? '',
    stop: async () => {
      await server.close()
      await rm(outDir, { recursive: true })
    },
  }
}
