import { execFile } from 'node:child_process'
import { readFile } from 'node:fs/promises'
import { promisify } from 'node:util'

type ProcessDescription = { parent: number; command: string }

const fromKernel = async (pid: number): Promise<ProcessDescription> => {
  const [stat, command] = await Promise.all([
    readFile(`/proc/${pid}/stat`, 'utf8'),
    readFile(`/proc/${pid}/cmdline`, 'utf8'),
  ])
  // "PID (NAME) STATE PARENT …", where the name may hold anything.
  const [, parent] = stat.slice(stat.lastIndexOf(')') + 2).split(' ')
  return { parent: Number(parent), command: command.replaceAll('\0', ' ') }
}

const fromProcessList = async (pid: number): Promise<ProcessDescription> => {
  const columns = ['-o', 'ppid=', '-o', 'command=']
  const { stdout } = await promisify(execFile)('ps', ['-ww', ...columns, '-p', String(pid)])
  const [, parent, command] = /^\s*(\d+)\s+(.*)/.exec(stdout) ?? []
  return { parent: Number(parent), command: command ?? '' }
}

/** Nothing where no such process runs. One that has ended but wasn't collected yet has no command. */
export const describeProcess = (pid: number): Promise<ProcessDescription | undefined> =>
  (process.platform === 'linux' ? fromKernel : fromProcessList)(pid).catch(() => undefined)
