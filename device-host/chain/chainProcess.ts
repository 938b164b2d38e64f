import { renameSync, writeFileSync } from 'node:fs'
import { readFile } from 'node:fs/promises'
import { join } from 'node:path'
import { setTimeout as sleep } from 'node:timers/promises'
import { ChainInUse } from './ChainInUse'
import { describeProcess } from './describeProcess'
import { stateFileOf } from './stateFile'

type ChainProcess = { stateDir: string; pid: number }

const patienceMs = 10_000

const recordFileOf = (stateDir: string) => join(stateDir, 'chain.pid')

/** In one step and at once: a host killed in between would leave a chain that nobody knows of. */
export const recordChain = ({ stateDir, pid }: ChainProcess): void => {
  const file = recordFileOf(stateDir)
  writeFileSync(`${file}.new`, `${pid} ${process.pid}`)
  renameSync(`${file}.new`, file)
}

/** Process ids are given out again, so the command has to name this very chain. */
const describeChain = async ({ stateDir, pid }: ChainProcess) => {
  const found = await describeProcess(pid)
  return found?.command.includes(stateFileOf(stateDir)) ? found : undefined
}

const send = ({ pid, signal }: { pid: number; signal: NodeJS.Signals }) => {
  try {
    process.kill(pid, signal)
  } catch {
    // It ended just now.
  }
}

/** Asked to end, the chain writes its state first. */
export const endChain = async (chain: ChainProcess): Promise<void> => {
  for (const signal of ['SIGTERM', 'SIGKILL'] as const) {
    if (!(await describeChain(chain))) return
    send({ pid: chain.pid, signal })
    const deadline = performance.now() + patienceMs
    while (performance.now() < deadline && (await describeChain(chain))) await sleep(10)
  }
}

/** A killed host leaves its chain running. The chain of a host that still runs is not ours to end. */
export const endAbandonedChain = async ({ stateDir }: { stateDir: string }): Promise<void> => {
  const record = await readFile(recordFileOf(stateDir), 'utf8').catch(() => '')
  const [pid, parent] = record.split(' ').map(Number)
  if (!pid || !parent) return
  const running = await describeChain({ stateDir, pid })
  // The system gives the children of a dead process another parent.
  if (running?.parent === parent) throw new ChainInUse({ stateDir, parent })
  await endChain({ stateDir, pid })
}
