import { execFile } from 'node:child_process'
import { promisify } from 'node:util'

/** One echo by the system's own `ping`, since opening such a socket takes rights that the host lacks. */
export const ping = async ({
  host,
  signal,
}: {
  host: string
  signal: AbortSignal
}): Promise<{ elapsedMs: number }> => {
  // Nothing that begins with a dash may reach the command: it would be an option.
  if (!/^[a-z0-9:][a-z0-9._:-]*$/i.test(host)) throw new TypeError('Not a host name or an address')
  const args = process.platform === 'win32' ? ['-n', '1', host] : ['-c', '1', host]
  const { stdout } = await promisify(execFile)('ping', args, { signal }).catch((error: unknown) => {
    // Without a reply the command ends with a number; a text names what kept it from running.
    const hasRun = error instanceof Error && 'code' in error && typeof error.code === 'number'
    throw hasRun ? new Error(`${host} does not answer`) : error
  })
  const time = /[=<]\s*([\d.]+)\s*ms/.exec(stdout)?.[1]
  if (!time) throw new Error(`${host} does not answer`)
  return { elapsedMs: Number(time) }
}
