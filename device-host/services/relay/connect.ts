/*
 * Measures how long a TCP connection takes to open, name lookup included, then drops it. An error
 * or an abort rejects instead.
 */
import net from 'node:net'

export const connect = ({
  host,
  port,
  signal,
}: {
  host: string
  port: number
  signal: AbortSignal
}): Promise<{ elapsedMs: number }> =>
  new Promise((resolve, reject) => {
    const start = performance.now()
    const socket = net.connect({ host, port, signal })
    socket.once('error', reject)
    socket.once('connect', () => {
      resolve({ elapsedMs: performance.now() - start })
      socket.destroy()
    })
  })
