/** A transaction as the simulated chain knows it. Without a nonce, nothing keeps two of them apart but their id. */
export type SimulatedTx = { txid: string; nonce?: number; fee: number; expiresAt?: number }

type View = { blocks: SimulatedTx[][]; pool: SimulatedTx[] }

export class SimulatedRefusal extends Error {}

/**
 * A chain of one account for tests of what becomes of payments: nonces, fees that replace, payments that run out, a
 * pool that forgets, blocks that are taken back, and a second machine behind the same address that lags.
 */
export class SimulatedPaymentChain {
  private view: View = { blocks: [], pool: [] }
  private old: View = this.view
  readonly everSeen = new Set<string>()

  get blocks(): SimulatedTx[][] {
    return this.view.blocks
  }

  get settled(): SimulatedTx[] {
    return this.view.blocks.flat()
  }

  /** By one of the machines; the lagging one is asked by chance. */
  ask({ isLagging }: { isLagging: boolean }) {
    const { blocks, pool } = isLagging ? this.old : this.view
    const settled = blocks.flat()
    return {
      height: blocks.length,
      nextNonce: settled.filter(({ nonce }) => nonce !== undefined).length,
      waitingNonce: countFrom({ settled, pool }),
      isSettled: (txid: string) => settled.some((tx) => tx.txid === txid),
      isKnown: (txid: string) => [...settled, ...pool].some((tx) => tx.txid === txid),
      findByNonce: (nonce: number) => settled.find((tx) => tx.nonce === nonce),
    }
  }

  submit(tx: SimulatedTx): void {
    const { blocks, pool } = this.view
    const { nextNonce, isKnown, height } = this.ask({ isLagging: false })
    // Also of one that is in a block, as real nodes do.
    if (tx.nonce !== undefined && tx.nonce < nextNonce) throw new SimulatedRefusal('nonce too low')
    if (isKnown(tx.txid)) throw new SimulatedRefusal('already known')
    if (tx.expiresAt !== undefined && height >= tx.expiresAt) throw new SimulatedRefusal('expired')
    const rival = tx.nonce === undefined ? undefined : pool.find(({ nonce }) => nonce === tx.nonce)
    if (rival && rival.fee >= tx.fee) throw new SimulatedRefusal('underpriced')
    this.everSeen.add(tx.txid)
    this.view = { blocks, pool: [...pool.filter((waiting) => waiting !== rival), tx] }
  }

  mine(): void {
    const { blocks, pool } = this.view
    let { nextNonce } = this.ask({ isLagging: false })
    const block: SimulatedTx[] = []
    for (const tx of pool.toSorted((a, b) => (a.nonce ?? -1) - (b.nonce ?? -1))) {
      if (tx.nonce !== undefined && tx.nonce !== nextNonce) continue
      if (tx.expiresAt !== undefined && blocks.length >= tx.expiresAt) continue
      if (tx.nonce !== undefined) nextNonce += 1
      block.push(tx)
    }
    const isOpen = ({ expiresAt }: SimulatedTx) => expiresAt === undefined || blocks.length + 1 < expiresAt
    this.view = { blocks: [...blocks, block], pool: pool.filter((tx) => !block.includes(tx) && isOpen(tx)) }
  }

  forget(at: number): void {
    const { blocks, pool } = this.view
    this.view = { blocks, pool: pool.toSpliced(at % Math.max(pool.length, 1), 1) }
  }

  /** Takes the newest block back. Its transactions wait again, or are forgotten. */
  takeBack({ isForgotten }: { isForgotten: boolean }): void {
    const { blocks, pool } = this.view
    const undone = isForgotten ? [] : (blocks.at(-1) ?? [])
    const isFree = ({ nonce }: SimulatedTx) => !undone.some((tx) => nonce !== undefined && tx.nonce === nonce)
    this.view = { blocks: blocks.slice(0, -1), pool: [...undone, ...pool.filter(isFree)] }
  }

  /** The second machine learns what the first one knows. */
  catchUp(): void {
    this.old = this.view
  }
}

function countFrom({ settled, pool }: { settled: SimulatedTx[]; pool: SimulatedTx[] }): number {
  let nonce = settled.filter((tx) => tx.nonce !== undefined).length
  while (pool.some((tx) => tx.nonce === nonce)) nonce += 1
  return nonce
}
