import type { Socket } from 'node:net'
import { HttpError } from '../HttpError'
import { readSockets } from '../port/readSockets'

const checked = new WeakSet<Socket>()

/**
 * A page of another user's that the browser had open while the host was away may have read the key. The kernel tells who
 * is at the other end; where it doesn't, code and key have to do.
 */
export const checkUser = async ({ socket }: { socket: Socket }): Promise<void> => {
  if (checked.has(socket)) return
  const callers = (await readSockets()).filter(
    ({ port, peerPort }) => port === socket.remotePort && peerPort === socket.localPort,
  )
  // The administrator, who can read the key anyway, forwards ports for others.
  const allowed = [process.getuid?.(), 0]
  if (callers.some(({ user }) => !allowed.includes(user))) {
    throw new HttpError({ status: 403, message: 'The wallet belongs to another user of this machine' })
  }
  checked.add(socket)
}
