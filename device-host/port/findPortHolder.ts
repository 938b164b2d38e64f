import { readdir, readFile, readlink } from 'node:fs/promises'
import { describeProcess } from '../chain/describeProcess'

/** Sockets that listen on the port, as the kernel lists them: the state "0A" is listening. */
const listeningSockets = async (port: number): Promise<string[]> => {
  const tables = await Promise.all(
    ['/proc/net/tcp', '/proc/net/tcp6'].map((file) => readFile(file, 'utf8').catch(() => '')),
  )
  const portInHex = port.toString(16).toUpperCase().padStart(4, '0')
  return tables
    .flatMap((table) => table.split('\n'))
    .map((line) => line.trim().split(/\s+/))
    .filter(([, address, , state]) => state === '0A' && address?.endsWith(`:${portInHex}`))
    .map((columns) => `socket:[${columns[9]}]`)
}

/** The process that listens on a port, where the system tells; of other users' processes it doesn't. */
export const findPortHolder = async ({
  port,
}: {
  port: number
}): Promise<{ pid: number; command: string } | undefined> => {
  const sockets = await listeningSockets(port)
  if (sockets.length === 0) return undefined
  const pids = (await readdir('/proc').catch(() => [])).filter((name) => /^\d+$/.test(name))
  for (const pid of pids) {
    const handles = await readdir(`/proc/${pid}/fd`).catch(() => [])
    const links = await Promise.all(
      handles.map((handle) => readlink(`/proc/${pid}/fd/${handle}`).catch(() => '')),
    )
    if (links.some((link) => sockets.includes(link))) {
      const holder = await describeProcess(Number(pid))
      return { pid: Number(pid), command: holder?.command.trim() ?? '' }
    }
  }
  return undefined
}
