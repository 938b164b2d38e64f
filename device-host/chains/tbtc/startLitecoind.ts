import { once } from 'node:events'
import { mkdir, readFile } from 'node:fs/promises'
import { createServer } from 'node:net'
import { join, resolve as absolute } from 'node:path'
import { startProgram } from '../../programs/startProgram'
import type { RunningProgram } from '../../programs/startProgram'
import { ServerError } from '../../services/ServerError'
import { NodeSilent } from '../NodeSilent'
import { findLitecoind } from './findLitecoind'

type RpcAnswer<Result> = { result: Result; error: { code: number; message: string } | null }

export type BitcoinNode = RunningProgram & {
  call: <Result>(method: string, ...params: unknown[]) => Promise<Result>
  /** The same for each list of parameters, in one request. Nothing for those that fail. */
  callForEach: <Result>(method: string, paramLists: unknown[][]) => Promise<(Result | undefined)[]>
}

/** The node can't choose one itself. */
const findFreePort = async (): Promise<number> => {
  const server = createServer().listen(0, '127.0.0.1')
  await once(server, 'listening')
  const address = server.address()
  server.close()
  return typeof address === 'object' && address ? address.port : 0
}

const rules = [
  '-regtest',
  // Without these it takes what real networks refuse, replaces nothing, and makes no block after the 431st.
  '-acceptnonstdtxn=0',
  '-mempoolreplacement=1',
  '-vbparams=mweb:-2:0',
  // As little as Bitcoin's nodes let an output have, a tenth of Litecoin's.
  '-dustrelayfee=0.00003',
]

/** Starts the node with the blocks that the folder holds. */
export const startLitecoind = async ({ stateDir }: { stateDir: string }): Promise<BitcoinNode> => {
  const file = findLitecoind()
  if (!file) throw new Error('litecoind is not installed')
  const home = join(absolute(stateDir), 'tbtc')
  await mkdir(home, { recursive: true, mode: 0o700 })
  const port = await findFreePort()
  const { ended, stop } = await startProgram({
    file,
    args: [
      ...rules,
      '-listen=0',
      '-server',
      `-rpcport=${port}`,
      '-rpcworkqueue=1000',
      `-datadir=${home}`,
      '-disablewallet',
      '-printtoconsole',
      '-nodebuglogfile',
    ],
    home,
    readyWords: /Done loading/,
  })
  // Only its owner may read it, other than the command line.
  const authorization = `Basic ${btoa(await readFile(join(home, 'regtest', '.cookie'), 'utf8'))}`

  const post = async <Answer>(body: unknown): Promise<Answer> => {
    try {
      const reply = await fetch(`http://127.0.0.1:${port}`, {
        method: 'POST',
        // The node waits for open connections before it ends.
        headers: { authorization, connection: 'close' },
        body: JSON.stringify(body),
        signal: AbortSignal.timeout(60_000),
      })
      return await reply.json()
    } catch {
      throw new NodeSilent()
    }
  }

  return {
    call: async <Result>(method: string, ...params: unknown[]) => {
      const { result, error } = await post<RpcAnswer<Result>>({ method, params })
      if (error) throw new ServerError(error)
      return result
    },
    callForEach: async <Result>(method: string, paramLists: unknown[][]) => {
      if (paramLists.length === 0) return []
      const requests = paramLists.map((params, id) => ({ id, method, params }))
      const answers = await post<RpcAnswer<Result | null>[]>(requests)
      return answers.map(({ result }) => result ?? undefined)
    },
    ended,
    stop,
  }
}
