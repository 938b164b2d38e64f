import { readFile } from 'node:fs/promises'
import { hasCode } from './hasCode'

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

/** As where the system has no such lists, or shows them to nobody. */
const isUntold = (error: unknown) => hasCode(error, ['ENOENT', 'EACCES', 'EPERM'])

/**
 * All TCP sockets, as Linux lists them; none on other systems. Any other failure rejects: whoever opens connections until
 * this process can open no file would pass for nobody.
 */
export const readSockets = async (
  read: (file: string) => Promise<string> = (file) => readFile(file, 'utf8'),
): Promise<SocketDescription[]> => {
  const tables = await Promise.all(
    ['/proc/net/tcp', '/proc/net/tcp6'].map((file) =>
      read(file).catch((error: unknown) => {
        if (isUntold(error)) return ''
        throw error
      }),
    ),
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
