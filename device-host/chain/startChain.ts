import { spawn } from 'node:child_process'
import type { ChildProcessByStdio } from 'node:child_process'
import { mkdir } from 'node:fs/promises'
import { resolve as absolute } from 'node:path'
import type { Readable } from 'node:stream'
import { endAbandonedChain, endChain, recordChain } from './chainProcess'
import { endWithHost } from './endWithHost'
import { findAnvil } from './findAnvil'
import { keepGoodCopy, mendState, stateFileOf } from './stateFile'

export type RunningChain = { url: string; port: number; stop: () => Promise<void> }

const readPort = (child: ChildProcessByStdio<null, Readable, Readable>) =>
  new Promise<number>((resolve, reject) => {
    let output = ''
    let complaint = ''
    child.stderr.on('data', (chunk) => (complaint += chunk))
    child.stdout.on('data', (chunk) => {
      output += chunk
      const [, port] = /Listening on \S+:(\d+)\s/.exec(output) ?? []
      if (!port) return
      resolve(Number(port))
      // Read on and throw away: a full pipe would halt the chain.
      for (const stream of [child.stdout, child.stderr]) stream.removeAllListeners('data').resume()
    })
    child.once('error', reject)
    child.once('close', () => reject(new Error(`The test chain did not start. ${complaint.trim()}`)))
  })

/** Starts the local test chain with the coins and the history that the folder holds. */
export const startChain = async ({
  stateDir: folder,
  port = 0,
  chainId = 31_337,
  blockTime,
}: {
  stateDir: string
  /** 0 lets the system choose. */
  port?: number
  chainId?: number
  /** Seconds between blocks; without it each transaction gets its own at once. */
  blockTime?: number
}): Promise<RunningChain> => {
  const stateDir = absolute(folder)
  await mkdir(stateDir, { recursive: true, mode: 0o700 })
  await endAbandonedChain({ stateDir })
  await mendState({ stateDir })
  // Without CORS no website can reach the chain: the page asks through the host.
  const settings = ['--no-cors', '--host', '127.0.0.1', '--port', String(port), '--chain-id', String(chainId)]
  const state = ['--state', stateFileOf(stateDir), '--state-interval', '1']
  const blocks = blockTime === undefined ? [] : ['--block-time', String(blockTime)]
  const child = spawn(findAnvil(), [...settings, ...state, ...blocks], { stdio: ['ignore', 'pipe', 'pipe'] })
  const { pid } = child
  if (pid) recordChain({ stateDir, pid })
  endWithHost(child)
  const boundPort = await readPort(child)
  const goodCopy = keepGoodCopy({ stateDir })
  return {
    url: `http://127.0.0.1:${boundPort}`,
    port: boundPort,
    stop: async () => {
      if (pid) await endChain({ stateDir, pid })
      await goodCopy.stop()
    },
  }
}
