import { once } from 'node:events'
import type { Server } from 'node:http'
import net from 'node:net'
import { findPortHolder } from './findPortHolder'
import { hasCode } from './hasCode'
import { PortTaken } from './PortTaken'

type HeldPort = { port: number; release: () => Promise<void> }

const isTaken = (error: unknown) => hasCode(error, ['EADDRINUSE'])
/** As on machines without IPv6, where nobody else can be at that address either. */
const isMissing = (error: unknown) => hasCode(error, ['EADDRNOTAVAIL', 'EAFNOSUPPORT'])

const bind = async ({ server, host, port }: { server: net.Server; host: string; port: number }) => {
  server.listen({ host, port, ipv6Only: true })
  await once(server, 'listening')
}

const close = (server: net.Server) => new Promise<void>((resolve) => server.close(() => resolve()))

/**
 * Listens for this machine only, at both addresses of "localhost": whoever answered at the other one would pose as
 * the wallet. Given port 0, the system chooses one.
 */
export const listen = async ({
  server,
  port: wanted,
}: {
  server: Server
  port: number
}): Promise<HeldPort> => {
  // As of the first one: else the last part of each reply waits for 40 milliseconds.
  const second = net.createServer({ noDelay: true }, (socket) => server.emit('connection', socket))
  const release = async () => {
    const closed = Promise.all([server, second].map(close))
    server.closeAllConnections()
    await closed
  }
  try {
    await bind({ server, host: '127.0.0.1', port: wanted })
    const address = server.address()
    const port = typeof address === 'object' && address ? address.port : wanted
    await bind({ server: second, host: '::1', port }).catch((error: unknown) => {
      if (!isMissing(error)) throw error
    })
    return { port, release }
  } catch (error) {
    await release()
    if (!isTaken(error)) throw error
    if (!wanted) return listen({ server, port: 0 })
    throw new PortTaken({ port: wanted, holder: await findPortHolder({ port: wanted }) })
  }
}
