import { join } from 'node:path'
import { fileURLToPath } from 'node:url'
import { startDeviceHost } from './startDeviceHost'

/** The built host lies in dist/host, two folders below the project. */
const project = fileURLToPath(new URL('../..', import.meta.url))
const port = Number(process.env.PORT || 8420)

const fail = (error: unknown): never => {
  console.error(error instanceof Error ? error.message : error)
  process.exit(1)
}

const start = async () => {
  const host = startDeviceHost({
    port,
    stateDir: join(project, '.state', String(port)),
    pageDir: join(project, 'dist', 'page'),
  })
  const stop = () => {
    host
      .then((running) => running.stop())
      .then(() => process.exit(0))
      .catch(fail)
  }
  for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP'] as const) process.once(signal, stop)
  console.log(`The wallet is at ${(await host).url}`)
}

if (Number.isInteger(port) && port > 0 && port < 65_536) start().catch(fail)
else fail(`PORT must be a number from 1 to 65535, not "${process.env.PORT}"`)
