import { mkdir } from 'node:fs/promises'
import { resolve as absolute } from 'node:path'
import { startProgram } from '../../../programs/startProgram'
import type { RunningProgram } from '../../../programs/startProgram'
import { findAnvil } from './findAnvil'
import { hasState, keepGoodCopy, mendState, stateFileOf } from './stateFile'

export type RunningAnvil = RunningProgram & {
  url: string
  port: number
  /** It had no state before. */
  isNew: boolean
}

/** Starts a test chain's node with the coins and the history that the folder holds. */
export const startAnvil = async ({
  stateDir: folder,
  port: wantedPort = 0,
  chainId = 31_337,
  blockTime,
  firstTime,
}: {
  stateDir: string
  /** 0 lets the system choose. */
  port?: number
  chainId?: number
  /** Seconds between blocks; without it each transaction gets its own at once. */
  blockTime?: number
  /** When a new chain begins, in seconds: its clock goes on from there. By default now. */
  firstTime?: number
}): Promise<RunningAnvil> => {
  const stateDir = absolute(folder)
  await mkdir(stateDir, { recursive: true, mode: 0o700 })
  const home = stateFileOf(stateDir)
  const isNew = !(await hasState({ stateDir }))
  // Without CORS no website can reach the chain: the page asks through the host.
  const place = ['--no-cors', '--host', '127.0.0.1', '--port', String(wantedPort)]
  const state = ['--chain-id', String(chainId), '--state', home, '--state-interval', '1']
  const blocks = blockTime === undefined ? [] : ['--block-time', String(blockTime)]
  const clock = isNew && firstTime !== undefined ? ['--timestamp', String(firstTime)] : []
  const { words, ended, stop } = await startProgram({
    file: findAnvil(),
    args: [...place, ...state, ...blocks, ...clock],
    home,
    prepare: () => mendState({ stateDir }),
    readyWords: /Listening on \S+:(\d+)\s/,
  })
  const port = Number(words[1])
  const goodCopy = keepGoodCopy({ stateDir })
  return {
    url: `http://127.0.0.1:${port}`,
    port,
    isNew,
    ended,
    stop: async () => {
      await stop()
      await goodCopy.stop()
    },
  }
}
