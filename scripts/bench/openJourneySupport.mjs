// What journeys use to start an app and to drive it, for benchmarks, which are plain scripts.
import { fileURLToPath } from 'node:url'
import { createServer, loadConfigFromFile } from 'vite'

const project = fileURLToPath(new URL('../..', import.meta.url))

/** Close it at the end: the host loads some of its code only when a page calls. */
export async function openJourneySupport() {
  const { config } = await loadConfigFromFile(
    { command: 'build', mode: 'production' },
    `${project}/vite.host.config.ts`,
  )
  const code = await createServer({
    configFile: false,
    root: project,
    resolve: config.resolve,
    logLevel: 'error',
    appType: 'custom',
    server: { middlewareMode: true, watch: null, ws: false },
    optimizeDeps: { noDiscovery: true },
  })
  return {
    load: (name) => code.ssrLoadModule(`${project}/tests/journeys/support/${name}.ts`),
    close: () => code.close(),
  }
}
