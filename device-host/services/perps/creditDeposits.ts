import type { PerpsVault } from '../../chains/PerpsVault'
import type { Perps } from './Perps'

const smallest = 5
/** After a kill the test chain may be a little older than what is kept here. */
const blocksToSeeAgain = 100

/** Each transaction counts once, whatever became of its block. */
export async function creditDeposits(
  { engine, members, addToLedger, now }: Pick<Perps, 'engine' | 'members' | 'addToLedger' | 'now'>,
  vault: PerpsVault,
): Promise<void> {
  const { deposits, next } = await vault.listDeposits(Math.max(0, members.nextBlock - blocksToSeeAgain))
  members.nextBlock = next
  for (const { txId, owner, amount } of deposits) {
    if (amount.lt(smallest) || members.deposits.has(txId)) continue
    members.deposits.set(txId, true)
    engine.credit(owner, amount)
    const hash = `0x${txId.slice(2)}` as const
    addToLedger(owner, { time: now(), hash, delta: { type: 'deposit', usdc: amount.toFixed() } })
  }
}
