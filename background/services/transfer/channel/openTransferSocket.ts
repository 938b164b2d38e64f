import { appSocketPath } from '@platform/ports/hostProtocol'
import { isPageHost } from '@shared/endpoints/endpoints'
import type { Socket } from 'socket.io-client'
import { createHostPass } from '../../../api/createHostPass'

const options = { transports: ['websocket'], forceNew: true, timeout: 10_000 }

/** A connection of its own: what is left of a former one never reaches the next pairing. */
export async function openTransferSocket(endpoint: string): Promise<Socket> {
  const { io } = await import('socket.io-client')
  if (!isPageHost(endpoint)) return io(endpoint, options)
  const hostPass = createHostPass()
  const socket = io(endpoint, {
    ...options,
    path: appSocketPath,
    auth: (tell) => void hostPass.read().then((token) => tell({ token })),
  })
  socket.on('connect_error', (error) => {
    if (hostPass.renew(error)) socket.connect()
  })
  return socket
}
