import type { Server } from 'node:http'
import net from 'node:net'
import { findPortHolder } from './findPortHolder'
import { PortTaken } from './PortTaken'

/** Browsers look for "localhost" here too, and first: whoever answers there would pose as the wallet. */
const isAnsweredAtOtherLoopback = ({ port }: { port: number }) =>
  new Promise<boolean>((resolve) => {
    const socket = net.connect({ host: '::1', port })
    socket.once('error', () => resolve(false))
    socket.once('connect', () => {
      resolve(true)
      socket.destroy()
    })
  })

const isTaken = (error: unknown) => error instanceof Error && 'code' in error && error.code === 'EADDRINUSE'

/** Listens for this machine only and resolves to the port; given 0, the system chooses one. */
export const listen = async ({ server, port }: { server: Server; port: number }): Promise<number> => {
  const taken = async () => new PortTaken({ port, holder: await findPortHolder({ port }) })
  if (port && (await isAnsweredAtOtherLoopback({ port }))) throw await taken()
  await new Promise<void>((resolve, reject) => {
    server.once('error', reject)
    server.listen({ host: '127.0.0.1', port }, resolve)
  }).catch(async (error: unknown) => {
    throw isTaken(error) ? await taken() : error
  })
  const address = server.address()
  return typeof address === 'object' && address ? address.port : port
}
