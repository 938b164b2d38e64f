import { UnreadableAnswerError } from '@shared/errors'
import { memoize } from '@shared/helpers/memoize'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { readFields } from '@shared/helpers/readFields'
import { askSameNode } from '../../base/nodes/askSameNode'
import type { JsonRpcCall } from '../../base/nodes/JsonRPCRequest'
import type { VaultBackground } from '../../base/types'
import { findAssetIds } from './assets'
import { loadRuntime } from './loadRuntime'
import type { KnownRuntime } from './loadRuntime'
import { readText } from './readText'

export type DotAccount = {
  nonce: number
  /** Locked or not: this keeps the account alive. */
  free: bigint
  /** Without what is staked or locked, and what has to stay for the account's sake. */
  available: bigint
}

type Block = { blockHash: string; blockNumber: number }

const toBigInt = (value: unknown): bigint => (typeof value === 'bigint' ? value : 0n)

/** What the wallet asks of the network's node. */
export class ClientDot {
  private readonly node: { networkId: string; backgroundApi: VaultBackground }

  /** Of all assets of the network. New ones are rare. */
  readonly getAssetIds = memoize(() => findAssetIds(this), { maxAge: getTimeDurationMs({ hour: 1 }) })

  constructor(node: { networkId: string; backgroundApi: VaultBackground }) {
    this.node = node
  }

  getRuntime(): Promise<KnownRuntime> {
    const { networkId } = this.node
    return loadRuntime({ networkId, ask: (calls) => this.askAll(calls) })
  }

  async getGenesisHash(): Promise<string> {
    return readText('chain_getBlockHash', await this.ask('chain_getBlockHash', [0]))
  }

  /** The newest that nothing takes back any more. */
  async getFinalBlock(): Promise<Block> {
    const blockHash = readText('chain_getFinalizedHead', await this.ask('chain_getFinalizedHead'))
    const { number } = readFields(await this.ask('chain_getHeader', [blockHash]))
    return { blockHash, blockNumber: Number(readText('chain_getHeader', number)) }
  }

  /** As it stood after a block; now, without one. */
  async getAccount(address: string, blockHash?: string): Promise<DotAccount> {
    const { runtime } = await this.getRuntime()
    const storage = runtime.getStorage('System', 'Account')
    const at = blockHash === undefined ? [] : [blockHash]
    const value = await this.ask('state_getStorage', [storage.writeKey(address), ...at])
    // The network keeps nothing of those who have nothing.
    if (value === null) return { nonce: 0, free: 0n, available: 0n }
    const account = readFields(storage.codec.dec(readText('state_getStorage', value)))
    const data = readFields(account.data)
    const free = toBigInt(data.free)
    const locks = [data.frozen, data.misc_frozen, data.fee_frozen].map(toBigInt)
    // What is reserved counts towards a lock.
    const locked = locks.reduce((most, lock) => (lock > most ? lock : most)) - toBigInt(data.reserved)
    // A stake, or most kinds of tokens, keep an account from being given up: the network refuses to take everything.
    const isNeeded = Number(account.consumers) > 0 && Number(account.providers) < 2
    const least = isNeeded ? toBigInt(runtime.readConstant('Balances', 'ExistentialDeposit')) : 0n
    const frozen = locked < least ? least : locked
    return { nonce: Number(account.nonce), free, available: free > frozen ? free - frozen : 0n }
  }

  /** Also counts what waits for its block. */
  async getNextNonce(address: string): Promise<number> {
    return Number(await this.ask('system_accountNextIndex', [address]))
  }

  /** The transactions of a row of blocks, as hex. Blocks that aren't there yet are left out. */
  async getBlocks({
    from,
    to,
  }: {
    from: number
    to: number
  }): Promise<{ blockHash: string; txs: string[] }[]> {
    const numbers = Array.from({ length: to - from + 1 }, (_, index) => from + index)
    const hashes = await this.askAll(numbers.map((number) => ['chain_getBlockHash', [number]]))
    const found = hashes.filter((hash) => typeof hash === 'string')
    const blocks = await this.askAll(found.map((hash) => ['chain_getBlock', [hash]]))
    return blocks.map((answer, index) => {
      const { extrinsics } = readFields(readFields(answer).block)
      if (!Array.isArray(extrinsics)) throw new UnreadableAnswerError('The node gave no readable block')
      return { blockHash: found[index] ?? '', txs: extrinsics.map(String) }
    })
  }

  async ask(method: string, params: unknown[] = []): Promise<unknown> {
    return (await this.askAll([[method, params]]))[0]
  }

  private async askAll(calls: JsonRpcCall[]): Promise<unknown[]> {
    if (calls.length === 0) return []
    const answers = await askSameNode({ ...this.node, calls })
    if (answers.length !== calls.length) throw new UnreadableAnswerError('The node gave no answer')
    return answers
  }
}
