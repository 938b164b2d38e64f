import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { evmChain } from '../../../device-host/chains/evm/evmChain'
import { startDeviceHost } from '../../../device-host/startDeviceHost'

type HostOptions = Parameters<typeof startDeviceHost>[0] & Parameters<typeof evmChain>[0]

type RunningApp = Awaited<ReturnType<typeof startDeviceHost>> & { networkIds: string[] }

const running = new Map<string, RunningApp>()

/** An address as `npm start` prints it: a browser's first visit to an app needs one. Others stay as they are. */
export const createFirstAddress = (url: string): string => {
  const { origin, pathname } = new URL(url)
  return running.get(origin)?.createAddress({ path: pathname }) ?? url
}

/** Where a new wallet of the app has accounts. */
export const findNetworkIds = (url: string): string[] => running.get(new URL(url).origin)?.networkIds ?? []

/** The built page on a host and a chain of its own, gone without a trace at the end. */
export const startApp = async ({
  nodeUrl,
  blockTime,
  hasExchange,
  hasEarn,
  hasPerps,
  hasPast,
  chains = [evmChain({ nodeUrl, blockTime, hasExchange, hasEarn, hasPerps, hasPast })],
  ...options
}: Partial<HostOptions> = {}) => {
  const stateDir = await mkdtemp(join(tmpdir(), 'kelvra-journey-'))
  const host = await startDeviceHost({ port: 0, stateDir, pageDir: 'dist/page', chains, ...options })
  running.set(host.url, { ...host, networkIds: chains.map(({ network }) => network.id) })
  return {
    ...host,
    stop: async () => {
      await host.stop()
      await rm(stateDir, { recursive: true, force: true })
    },
  }
}
