import { execFile } from 'node:child_process'
import { promisify } from 'node:util'

/** One echo by the system's own `ping`, since opening such a socket takes rights that the host lacks. */
export const ping = async ({ host, signal }: { host: string; signal: AbortSignal }): Promise<{ elapsedMs: number }> => {
  if (!/^[a-z0-9][a-z0-9.:-]*$/i.test(host)) throw new TypeError('Not a host name or an address')
  const args = process.platform === 'win32' ? ['-n', '1', host] : ['-c', '1', host]
  const { stdout } = await promisify(execFile)('ping', args, { signal })
  const time = /[=<]\s*([\d.]+)\s*ms/.exec(stdout)?.[1]
  if (!time) throw new Error(`${host} does not answer`)
  return { elapsedMs: Number(time) }
}
