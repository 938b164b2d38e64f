import { fileURLToPath } from 'node:url'
import { build, loadConfigFromFile } from 'vite'

const configFile = fileURLToPath(new URL('../../vite.config.ts', import.meta.url))

/** A small page that stands in `folder` beside this file, with nothing of the wallet but what it imports. */
export async function buildPage({ folder, outDir }) {
  const loaded = await loadConfigFromFile({ command: 'build', mode: 'production' }, configFile)
  const { resolve, define } = loaded.config
  await build({
    configFile: false,
    root: fileURLToPath(new URL(folder, import.meta.url)),
    resolve,
    define,
    logLevel: 'error',
    build: { outDir, emptyOutDir: true },
  })
}
