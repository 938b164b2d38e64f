import { mkdir } from 'node:fs/promises'
import { resolve as absolute } from 'node:path'
import { startProgram } from '../../../programs/startProgram'
import type { RunningProgram } from '../../../programs/startProgram'
import { findAnvil } from './findAnvil'
import { beginPast, finishPast, hasState, keepSaved, mendState, stateFileOf } from './stateFile'

export type RunningAnvil = RunningProgram & {
  url: string
  port: number
  /** It had no state before. */
  isNew: boolean
  /** After what happened since `firstTime`: a new chain that ends before begins anew. */
  finishPast: () => Promise<void>
}

/** In seconds. */
const year = 365 * 86_400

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
  // By itself it would write its whole state again and again, also while nothing happens: then at its end only.
  const state = ['--chain-id', String(chainId), '--state', home, '--state-interval', String(year)]
  const blocks = blockTime === undefined ? [] : ['--block-time', String(blockTime)]
  const hasPast = isNew && firstTime !== undefined
  const clock = hasPast ? ['--timestamp', String(firstTime)] : []
  const { words, ended, stop } = await startProgram({
    file: findAnvil(),
    args: [...place, ...state, ...blocks, ...clock],
    home,
    prepare: async () => {
      await mendState({ stateDir })
      if (hasPast) await beginPast({ stateDir })
    },
    readyWords: /Listening on \S+:(\d+)\s/,
  })
  const port = Number(words[1])
  const url = `http://127.0.0.1:${port}`
  const saved = await keepSaved({ stateDir, nodeUrl: url })
  void ended.then(saved.stop)
  return {
    url,
    port,
    isNew,
    ended,
    finishPast: async () => {
      await saved.saveNow()
      await finishPast({ stateDir })
    },
    stop: async () => {
      await stop()
      await saved.stop()
    },
  }
}
