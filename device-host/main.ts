/*
 * Starts the device host on the port from the environment, prints the addresses to open, and stops
 * it when the system signals. State lies in a folder named after the port, so hosts on different
 * ports keep theirs apart.
 */
import { join } from 'node:path'
import { fileURLToPath } from 'node:url'
import { simulatedDevicePath } from '@platform/ports/hostProtocol'
import { localChains } from './chains/index'
import { startDeviceHost } from './startDeviceHost'

/** The built host lies in dist/host, two folders below the project. */
const project = fileURLToPath(new URL('../..', import.meta.url))
/**
 * An empty PORT also gives 8420, while `0` or `abc` becomes 0 or NaN and is refused in `start`.
 */
const port = Number(process.env.PORT || 8420)

const fail = (error: unknown): never => {
  console.error(error instanceof Error ? error.message : error)
  process.exit(1)
}

const start = async () => {
  if (!Number.isInteger(port) || port <= 0 || port >= 65_536) {
    throw new RangeError(`PORT must be a number from 1 to 65535, not "${process.env.PORT}"`)
  }
  const starting = startDeviceHost({
    port,
    stateDir: join(project, '.state', String(port)),
    pageDir: join(project, 'dist', 'page'),
    chains: localChains,
  })
  // Waits for a start still under way, so a signal that comes early stops the host too.
  const stop = () => {
    starting
      .then((running) => running.stop())
      .then(() => process.exit(0))
      .catch(fail)
  }
  for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP'] as const) process.once(signal, stop)
  const host = await starting
  const showAddress = (introduction: string) => {
    // Each address that gets used prints a fresh one.
    const address = host.createAddress({ onUsed: () => showAddress('To open it in another browser:') })
    console.log(`${introduction} ${address}`)
  }
  showAddress('The wallet is at')
  console.log(`Simulated devices are at ${host.url}${simulatedDevicePath}`)
  return host
}

/** For who starts it, to open a window. */
export const host = start().catch(fail)
