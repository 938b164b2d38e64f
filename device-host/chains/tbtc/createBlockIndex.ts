import { takeTurns } from '../takeTurns'
import type { BitcoinNode } from './startLitecoind'

/** The script is hex, the value counts in the smallest unit. */
export type Output = { script: string; value: bigint }
/** With the output that it spends. */
export type Input = Output & { txid: string; vout: number; sequence: number }

export type IndexedTx = {
  txid: string
  hex: string
  vsize: number
  version: number
  lockTime: number
  isCoinbase: boolean
  inputs: Input[]
  outputs: Output[]
  /** Seconds: of its block, or since when it waits. */
  time: number
  /** Missing while it waits. */
  block?: { height: number; hash: string; /** Within the block. */ place: number }
}

export type Coin = Output & { txid: string; vout: number; tx: IndexedTx }

type NodeTx = {
  txid: string
  hex: string
  vsize: number
  version: number
  locktime: number
  vin: { coinbase?: string; txid?: string; vout?: number; sequence: number }[]
  vout: { value: number; scriptPubKey: { hex: string } }[]
}
type NodeBlock = { hash: string; time: number; tx: NodeTx[] }

const blocksAtOnce = 200

const heightOf = ({ block }: IndexedTx) => block?.height ?? Infinity
const byAge = (a: IndexedTx, b: IndexedTx) =>
  a.block === b.block ? 0 : heightOf(b) - heightOf(a) || (b.block?.place ?? 0) - (a.block?.place ?? 0)

const placeOf = ({ txid, vout }: { txid: string; vout: number }) => `${txid}:${vout}`

export type BlockIndex = ReturnType<typeof createBlockIndex>

/** Knows the transactions of each script, as the node does not. Lies in memory and is built anew at each start. */
export const createBlockIndex = ({ call, callForEach }: BitcoinNode) => {
  const blocks: { hash: string; txids: string[] }[] = []
  /** In the order in which they came; a block puts its own at the end. */
  const txs = new Map<string, IndexedTx>()
  const txidsByScript = new Map<string, Set<string>>()
  const spenders = new Map<string, string>()

  const listScripts = ({ inputs, outputs }: IndexedTx) => [...inputs, ...outputs].map(({ script }) => script)

  const remove = (txid: string): void => {
    const tx = txs.get(txid)
    if (!tx) return
    txs.delete(txid)
    for (const script of listScripts(tx)) txidsByScript.get(script)?.delete(txid)
    for (const place of tx.inputs.map(placeOf)) if (spenders.get(place) === txid) spenders.delete(place)
  }

  const add = (node: NodeTx, rest: Pick<IndexedTx, 'time' | 'block'>): void => {
    const { txid, hex, vsize, version, locktime: lockTime, vin, vout } = node
    remove(txid)
    const tx: IndexedTx = {
      txid,
      hex,
      vsize,
      version,
      lockTime,
      ...rest,
      isCoinbase: vin.some(({ coinbase }) => coinbase !== undefined),
      inputs: vin.flatMap(({ txid: source = '', vout: place = 0, sequence }) => {
        const spent = txs.get(source)?.outputs[place]
        return spent ? [{ ...spent, txid: source, vout: place, sequence }] : []
      }),
      outputs: vout.map(({ value, scriptPubKey }) => ({
        script: scriptPubKey.hex,
        value: BigInt(Math.round(value * 1e8)),
      })),
    }
    txs.set(txid, tx)
    for (const place of tx.inputs.map(placeOf)) spenders.set(place, txid)
    for (const script of listScripts(tx)) {
      const txids = txidsByScript.get(script) ?? new Set()
      txidsByScript.set(script, txids.add(txid))
    }
  }

  const followBlocks = async (): Promise<void> => {
    const newest = await call<number>('getblockcount')
    const isOvertaken = async () => {
      const top = blocks.length - 1
      return top > newest || (await call('getblockhash', top)) !== blocks[top]?.hash
    }
    while (blocks.length > 0 && (await isOvertaken())) blocks.pop()?.txids.toReversed().forEach(remove)
    while (blocks.length <= newest) {
      const count = Math.min(newest - blocks.length + 1, blocksAtOnce)
      const heights = Array.from({ length: count }, (_, place) => [blocks.length + place])
      const hashes = await callForEach<string>('getblockhash', heights)
      const found = await callForEach<NodeBlock>(
        'getblock',
        hashes.map((hash) => [hash, 2]),
      )
      for (const block of found) {
        if (!block) return
        const { hash, time, tx } = block
        const height = blocks.length
        tx.forEach((item, place) => add(item, { time, block: { height, hash, place } }))
        blocks.push({ hash, txids: tx.map(({ txid }) => txid) })
      }
    }
  }

  const followWaiting = async (): Promise<void> => {
    const waiting = await call<Record<string, { time: number; ancestorcount: number }>>('getrawmempool', true)
    for (const { txid, block } of txs.values()) if (!block && !waiting[txid]) remove(txid)
    const added = Object.entries(waiting)
      .filter(([txid]) => !txs.has(txid))
      // Each after those whose outputs it spends.
      .toSorted(([, a], [, b]) => a.ancestorcount - b.ancestorcount)
    const found = await callForEach<NodeTx>(
      'getrawtransaction',
      added.map(([txid]) => [txid, true]),
    )
    for (const tx of found) if (tx) add(tx, { time: waiting[tx.txid]?.time ?? 0 })
  }

  const isUpToDate = async () => (await call('getbestblockhash')) === blocks.at(-1)?.hash

  const follow = async (): Promise<void> => {
    if (!(await isUpToDate())) await followBlocks()
    await followWaiting()
    // A block that came in between has taken up what no longer waits.
    if (!(await isUpToDate())) await follow()
  }
  const followInTurn = takeTurns()

  const getHeight = () => blocks.length - 1

  const countConfirmations = ({ block }: IndexedTx) => (block ? getHeight() - block.height + 1 : 0)

  const listOutputs = (script: string): Coin[] =>
    [...(txidsByScript.get(script) ?? [])].flatMap((txid) => {
      const tx = txs.get(txid)
      const outputs = tx?.outputs.map((output, vout) => ({ ...output, txid, vout, tx })) ?? []
      return outputs.filter((output) => output.script === script)
    })

  return {
    /** Catches up with the node. What is read afterwards is no older than the call. */
    refresh: (): Promise<void> => followInTurn(follow),
    getHeight,
    countConfirmations,
    getTx: (txid: string) => txs.get(txid),
    isUsed: (script: string) => Boolean(txidsByScript.get(script)?.size),
    /** Who spends an output, also while that waits. */
    findSpender: (output: { txid: string; vout: number }) => spenders.get(placeOf(output)),
    /** Newest first: what waits, then block by block. */
    listTxs: (scripts: readonly string[]): IndexedTx[] => {
      const txids = new Set(scripts.flatMap((script) => [...(txidsByScript.get(script) ?? [])]))
      return [...txids].flatMap((txid) => txs.get(txid) ?? []).toSorted(byAge)
    },
    /** What nobody has spent yet. */
    listCoins: (script: string): Coin[] => listOutputs(script).filter((coin) => !spenders.has(placeOf(coin))),
    /** The same as if nothing waited. */
    listSettledCoins: (script: string): Coin[] =>
      listOutputs(script).filter(
        (coin) => coin.tx.block && !txs.get(spenders.get(placeOf(coin)) ?? '')?.block,
      ),
  }
}
