import { spawn } from 'node:child_process'
import type { ChildProcessByStdio } from 'node:child_process'
import { renameSync, writeFileSync } from 'node:fs'
import { readFile } from 'node:fs/promises'
import type { Readable } from 'node:stream'
import { setTimeout as sleep } from 'node:timers/promises'
import { describeProcess } from './describeProcess'
import { endWithHost } from './endWithHost'
import { ProgramInUse } from './ProgramInUse'

type KnownProgram = { home: string; pid: number }

export type RunningProgram = {
  /** However it ends. */
  ended: Promise<void>
  /** Gives it the time to write down what it keeps. */
  stop: () => Promise<void>
}

const patienceMs = 10_000

const recordFileOf = (home: string) => `${home}.pid`

/** In one step and at once: a host killed in between would leave a program that nobody knows of. */
const record = ({ home, pid }: KnownProgram): void => {
  const file = recordFileOf(home)
  writeFileSync(`${file}.new`, `${pid} ${process.pid}`)
  renameSync(`${file}.new`, file)
}

/** Process ids are given out again, so the command has to name this very home. */
const describe = async ({ home, pid }: KnownProgram) => {
  const found = await describeProcess(pid)
  return found?.command.includes(home) ? found : undefined
}

const send = ({ pid, signal }: { pid: number; signal: NodeJS.Signals }) => {
  try {
    process.kill(pid, signal)
  } catch {
    // It ended just now.
  }
}

const end = async (program: KnownProgram): Promise<void> => {
  for (const signal of ['SIGTERM', 'SIGKILL'] as const) {
    if (!(await describe(program))) return
    send({ pid: program.pid, signal })
    const deadline = performance.now() + patienceMs
    while (performance.now() < deadline && (await describe(program))) await sleep(10)
  }
}

/** A killed host leaves its programs running. Those of a host that still runs are not ours to end. */
const endAbandoned = async ({ home }: { home: string }): Promise<void> => {
  const text = await readFile(recordFileOf(home), 'utf8').catch(() => '')
  const [pid, parent] = text.split(' ').map(Number)
  if (!pid || !parent) return
  const running = await describe({ home, pid })
  // The system gives the children of a dead process another parent.
  if (running?.parent === parent) throw new ProgramInUse({ home, parent })
  await end({ home, pid })
}

/** What it says until it is ready; else its complaint. */
const waitForWords = ({
  child,
  words,
}: {
  child: ChildProcessByStdio<null, Readable, Readable>
  words: RegExp
}) =>
  new Promise<RegExpExecArray>((resolve, reject) => {
    let output = ''
    let complaint = ''
    child.stderr.on('data', (chunk) => (complaint += chunk))
    child.stdout.on('data', (chunk) => {
      output += chunk
      const found = words.exec(output)
      if (!found) return
      resolve(found)
      // Read on and throw away: a full pipe would halt the program.
      for (const stream of [child.stdout, child.stderr]) stream.removeAllListeners('data').resume()
    })
    child.once('error', reject)
    child.once('close', () => reject(new Error(`${child.spawnfile} did not start. ${complaint.trim()}`)))
  })

/** Runs a program that ends with this host, however that ends. */
export const startProgram = async ({
  file,
  args,
  home,
  prepare,
  readyWords,
}: {
  file: string
  /** They name `home`. */
  args: string[]
  /** The file or folder that belongs to this program alone, as a whole path. */
  home: string
  /** Runs when nobody else uses `home` any more. */
  prepare?: () => Promise<void>
  /** What it says once it can be used. */
  readyWords: RegExp
}): Promise<RunningProgram & { words: RegExpExecArray }> => {
  await endAbandoned({ home })
  await prepare?.()
  const child = spawn(file, args, { stdio: ['ignore', 'pipe', 'pipe'] })
  const { pid } = child
  if (pid) record({ home, pid })
  endWithHost(child)
  const ended = new Promise<void>((resolve) => child.once('exit', () => resolve()))
  return {
    ended,
    words: await waitForWords({ child, words: readyWords }),
    stop: async () => {
      if (pid) await end({ home, pid })
    },
  }
}
