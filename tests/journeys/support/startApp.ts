import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { startDeviceHost } from '../../../device-host/startDeviceHost'

type HostOptions = Parameters<typeof startDeviceHost>[0]

/** The built page on a host and a chain of its own, gone without a trace at the end. */
export const startApp = async (options: Partial<HostOptions> = {}) => {
  const stateDir = await mkdtemp(join(tmpdir(), 'kelvra-journey-'))
  const host = await startDeviceHost({ port: 0, stateDir, pageDir: 'dist/page', ...options })
  return {
    ...host,
    stop: async () => {
      await host.stop()
      await rm(stateDir, { recursive: true, force: true })
    },
  }
}
