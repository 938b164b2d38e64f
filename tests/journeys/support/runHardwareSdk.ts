import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { build } from 'vite'
import { afterAll } from 'vitest'
import { closePhones } from './openPhone'
import { startApp } from './startApp'

/** A page with nothing but the hardware SDK, and the simulated device's window beside it. */
export const runHardwareSdk = async () => {
  const pageDir = await mkdtemp(join(tmpdir(), 'kelvra-sdk-'))
  const output = { outDir: pageDir, emptyOutDir: false }
  await build({ configFile: 'vite.device.config.ts', logLevel: 'error', build: output })
  await build({
    configFile: 'vite.device.config.ts',
    root: 'tests/journeys/hardwareSdk',
    logLevel: 'error',
    build: { ...output, rolldownOptions: { input: 'tests/journeys/hardwareSdk/index.html' } },
  })
  const app = await startApp({ pageDir })
  afterAll(async () => {
    await closePhones()
    await app.stop()
    await rm(pageDir, { recursive: true })
  })
  return app
}
