import { readFile } from 'node:fs/promises'

type SocketDescription = {
  port: number
  peerPort: number
  isListening: boolean
  /** Of the socket's owner. */
  user: number
  /** As the handles of its process name it. */
  handle: string
}

const readPort = (address: string) => parseInt(address.slice(address.lastIndexOf(':') + 1), 16)

/** All TCP sockets, as Linux lists them; none on other systems. */
export const readSockets = async (): Promise<SocketDescription[]> => {
  const tables = await Promise.all(
    ['/proc/net/tcp', '/proc/net/tcp6'].map((file) => readFile(file, 'utf8').catch(() => '')),
  )
  return tables
    .flatMap((table) => table.trim().split('\n').slice(1))
    .map((line) => {
      const [, address, peer, state, , , , user, , inode] = line.trim().split(/\s+/)
      return {
        port: readPort(address),
        peerPort: readPort(peer),
        isListening: state === '0A',
        user: Number(user),
        handle: `socket:[${inode}]`,
      }
    })
}
