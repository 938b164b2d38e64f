/*
 * Runs a private litecoind in regtest mode, so that tests can have their transactions judged by a
 * real node. A temporary data directory and a free port keep parallel runs apart, and control
 * returns to the caller once the node answers RPC calls. Tests then get coins from `payScripts`,
 * talk to the node through `call`, and must finish with `stop`.
 */
import { spawn } from 'node:child_process'
import { once } from 'node:events'
import { mkdtemp, rm } from 'node:fs/promises'
import { createServer } from 'node:net'
import type { AddressInfo } from 'node:net'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { setTimeout as sleep } from 'node:timers/promises'
import { endWithHost } from '../../../device-host/programs/endWithHost'

export type TestCoin = { txid: string; vout: number; value: string; rawTx: string }

async function findFreePort(): Promise<number> {
  // Port 0 lets the system choose a free port, which is released again for the node to bind.
  const server = createServer().listen(0, '127.0.0.1')
  await once(server, 'listening')
  const { port } = server.address() as AddressInfo
  server.close()
  return port
}

/** A chain of its own, with Bitcoin's scripts and the rules that real nodes have for what they pass on. */
export async function startTestNode() {
  const [dataDir, port] = await Promise.all([mkdtemp(join(tmpdir(), 'litecoin-')), findFreePort()])
  const settings = ['-regtest', '-listen=0', '-server', '-acceptnonstdtxn=0', '-vbparams=mweb:-2:0']
  const access = [`-datadir=${dataDir}`, `-rpcport=${port}`, '-rpcuser=test', '-rpcpassword=test']
  const program = spawn('litecoind', [...settings, ...access, '-printtoconsole=0'], { stdio: 'ignore' })
  endWithHost(program)
  // Listening starts right away, so `stop` doesn't miss an exit that came earlier.
  const ended = once(program, 'exit')

  async function call<Result>(method: string, ...params: unknown[]): Promise<Result> {
    const reply = await fetch(`http://127.0.0.1:${port}`, {
      method: 'POST',
      headers: { authorization: `Basic ${btoa('test:test')}` },
      body: JSON.stringify({ method, params }),
    })
    const { result, error } = (await reply.json()) as { result: Result; error?: { message: string } }
    if (error) throw new Error(`${method}: ${error.message}`)
    return result
  }

  async function waitUntilReady(): Promise<void> {
    while (program.exitCode === null) {
      // Calls fail while the node is starting up, so a failure here means trying again, not an
      // error.
      const isReady = await call('getblockcount').then(
        () => true,
        () => false,
      )
      if (isReady) return
      await sleep(50)
    }
    throw new Error('litecoind ended')
  }

  async function mine(blocks: number, script: string): Promise<string[]> {
    // The node accepts a descriptor for mining only with its checksum, so it is asked for that
    // first.
    const { checksum } = await call<{ checksum: string }>('getdescriptorinfo', `raw(${script})`)
    return call('generatetodescriptor', blocks, `raw(${script})#${checksum}`)
  }

  await waitUntilReady()
  return {
    call,
    /** One coin for each script, all of which can be spent. */
    async payScripts(scripts: readonly Uint8Array[]): Promise<TestCoin[]> {
      const coins: TestCoin[] = []
      for (const script of scripts) {
        const [block] = await mine(1, Buffer.from(script).toString('hex'))
        type Block = { tx: { txid: string; hex: string; vout: { value: number }[] }[] }
        const { tx } = await call<Block>('getblock', block, 2)
        // The first transaction of a block is the coinbase, whose output 0 pays the script.
        const [{ txid, hex: rawTx, vout } = { txid: '', hex: '', vout: [] }] = tx
        // The node reports whole coins as a float: 50 becomes "5000000000", with rounding to
        // remove float error.
        coins.push({ txid, vout: 0, value: String(Math.round((vout[0]?.value ?? 0) * 1e8)), rawTx })
      }
      // Coinbase outputs can't be spent until 100 blocks later, so even the last coin is ripe
      // after this.
      await mine(100, '51')
      return coins
    },
    async stop(): Promise<void> {
      program.kill('SIGKILL')
      // The directory is removed only after the process has ended and writes no more.
      await ended
      await rm(dataDir, { recursive: true })
    },
  }
}
