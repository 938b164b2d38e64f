/*
 * Starts real chains in a temporary folder, new for each test, and checks what outlasts stops,
 * kills and damaged files. The helpers ask whichever chain `chain` holds, so a test starts one
 * before it pays or reads. In between, tests kill processes and rewrite the state and pid files to
 * bring about what a crash leaves behind.
 */
import { spawn } from 'node:child_process'
import { once } from 'node:events'
import { mkdtemp, readFile, readdir, rm, stat, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { gunzipSync } from 'node:zlib'
import { setTimeout as sleep } from 'node:timers/promises'
import { afterEach, beforeEach, expect, test } from 'vitest'
import { ProgramInUse } from '../../../programs/ProgramInUse'
import { describeProcess } from '../../../programs/describeProcess'
import { findAnvil } from './findAnvil'
import { startAnvil } from './startAnvil'
import type { RunningAnvil } from './startAnvil'

const payer = '0xf39fd6e51aad88f6f4ce6ab8827279cfffb92266'
const friend = '0x2222222222222222222222222222222222222222'

let stateDir: string
let chain: RunningAnvil | undefined

beforeEach(async () => {
  stateDir = await mkdtemp(join(tmpdir(), 'chain-'))
})
afterEach(async () => {
  await chain?.stop()
  chain = undefined
  await rm(stateDir, { recursive: true })
})

const start = async () => {
  chain = await startAnvil({ stateDir })
  return chain
}

const ask = async ({ method, params }: { method: string; params: unknown[] }): Promise<unknown> => {
  const body = JSON.stringify({ jsonrpc: '2.0', id: 1, method, params })
  const headers = { 'content-type': 'application/json' }
  const reply = await fetch(chain?.url ?? '', { method: 'POST', headers, body })
  // An error reply has no `result` and comes out as undefined, which `pay` takes for a receipt
  // still to come.
  return (await reply.json()).result
}

const readReceipt = (hash: unknown) => ask({ method: 'eth_getTransactionReceipt', params: [hash] })
/** The chain answers before the payment has its block. */
const pay = async (value: string) => {
  const hash = await ask({ method: 'eth_sendTransaction', params: [{ from: payer, to: friend, value }] })
  while (!(await readReceipt(hash))) await sleep(10)
  return hash
}
const readBalance = () => ask({ method: 'eth_getBalance', params: [friend, 'latest'] })

const chainPid = async () => Number.parseInt(await readFile(join(stateDir, 'chain.json.pid'), 'utf8'), 10)

const savedFile = () => join(stateDir, 'chain.saved.gz')
const readSaved = async () => {
  const saved = await readFile(savedFile()).catch(() => undefined)
  return saved ? gunzipSync(saved).toString() : ''
}

test('coins and history outlast a stop, a kill and a state that was half written, and an idle chain writes nothing', async () => {
  await start()
  const hash = await pay('0x5')
  await chain?.stop()

  await start()
  expect(await readBalance()).toBe('0x5')
  await pay('0x2')
  while (!(await readSaved()).includes('"balance":"0x7"')) await sleep(20)
  const { mtimeMs } = await stat(savedFile())
  // Longer than the 2000 ms between two rounds of `keepSaved`, so at least one finds the same
  // newest block.
  await sleep(2500)
  // A large state would keep the disk busy for ever.
  expect((await stat(savedFile())).mtimeMs).toBe(mtimeMs)
  expect(await readdir(stateDir)).not.toContain('chain.json')
  process.kill(await chainPid(), 'SIGKILL')
  await chain?.stop()
  // Cut off, it doesn't parse, and `mendState` turns to the copies: chain.saved.gz with 0x7 comes
  // before chain.good.json, which has only the 0x5 of this chain's start.
  await writeFile(join(stateDir, 'chain.json'), (await readSaved()).slice(0, 3000))

  await start()
  expect(await readBalance()).toBe('0x7')
  expect(await readReceipt(hash)).toMatchObject({ status: '0x1' })
})

test('a new chain that ends before it has its past begins anew, and afterwards never again', async () => {
  const startPast = async () => {
    chain = await startAnvil({ stateDir, firstTime: 1_700_000_000 })
    return chain.isNew
  }
  await startPast()
  await pay('0x5')
  await chain?.stop()

  // The stop was orderly, but chain.unfinished still stands there, so the next start deletes the
  // state and its copies.
  expect([await startPast(), await readBalance()]).toEqual([true, '0x0'])
  await pay('0x7')
  // Saves before it removes the marker, so the kill right after it can't cost the 0x7.
  await chain?.finishPast()
  process.kill(await chainPid(), 'SIGKILL')
  await chain?.stop()
  expect([await startPast(), await readBalance()]).toEqual([false, '0x7'])
})

test('a chain is replaced once its host is dead, and only then', async () => {
  await start()
  await pay('0x5')
  await expect(startAnvil({ stateDir })).rejects.toThrow(ProgramInUse)
  await chain?.stop()

  // A host that dies and leaves its chain behind.
  const state = join(stateDir, 'chain.json')
  // The shell leaves the chain in the background, prints the chain's id and its own, and exits.
  // The chain's output goes to stderr, so stdout carries nothing but the two ids.
  const host = spawn(
    'sh',
    ['-c', '"$0" "$@" >&2 & echo $! $$', findAnvil(), '--port', '0', '--state', state],
    {
      stdio: ['ignore', 'pipe', 'ignore'],
    },
  )
  // Both are listened for at once: an exit during the wait for the data would be missed.
  const [[record]] = await Promise.all([once(host.stdout, 'data'), once(host, 'exit')])
  await writeFile(join(stateDir, 'chain.json.pid'), String(record))
  const abandoned = await chainPid()
  await start()
  expect((await describeProcess(abandoned))?.command ?? '').toBe('')
  expect(await readBalance()).toBe('0x5')

  // The recorded id now belongs to someone else.
  await chain?.stop()
  const stranger = spawn('sleep', ['60'])
  await writeFile(join(stateDir, 'chain.json.pid'), `${stranger.pid} 1`)
  await start()
  // An ended child has an exit code or a signal; null for both means that the start left it
  // running.
  expect(stranger.exitCode ?? stranger.signalCode).toBeNull()
  stranger.kill()
})
