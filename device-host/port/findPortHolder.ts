/*
 * Finds the listener in two steps: the socket table gives the handles listening on the port, then
 * the open files of each process under `/proc` are searched for one of them.
 */
import { readdir, readlink } from 'node:fs/promises'
import { describeProcess } from '../programs/describeProcess'
import { readSockets } from './readSockets'

/** The process that listens on a port, where the system tells; of other users' processes it doesn't. */
export const findPortHolder = async ({
  port,
}: {
  port: number
}): Promise<{ pid: number; command: string } | undefined> => {
  const sockets = (await readSockets())
    .filter((socket) => socket.isListening && socket.port === port)
    .map(({ handle }) => handle)
  if (sockets.length === 0) return undefined
  const pids = (await readdir('/proc').catch(() => [])).filter((name) => /^\d+$/.test(name))
  for (const pid of pids) {
    // A process may have ended meanwhile or belong to another user; it then counts as having no
    // open files.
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
