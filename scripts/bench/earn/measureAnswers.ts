/*
 * Measures the local earn server in milliseconds against plain contract reads. A fresh exchange is
 * started in a temporary folder and a new trader lends 10 ETH, since the position can only be told
 * once the stake is mined. Then the bare reads and the three questions are timed one after the
 * other.
 */
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { Interface } from 'ethers'
import { startExchange } from '../../../tests/support/startExchange'

const tokens = new Interface(['function balanceOf(address owner) view returns (uint256)'])

/** Of some tries after a first one, in milliseconds. */
const findMedian = async (run: () => Promise<unknown>) => {
  // This run is not timed, so the cost of a first answer stays out of the median.
  await run()
  const times: number[] = []
  for (let count = 0; count < 21; count += 1) {
    const start = performance.now()
    await run()
    times.push(performance.now() - start)
  }
  // Of 21 sorted times, index 10 is the middle one, with ten on each side.
  return Number(times.toSorted((a, b) => a - b)[10]?.toFixed(1))
}

/** Answers of the local earn server about an account that has lent, beside as many bare reads. */
export const measureAnswers = async () => {
  const stateDir = await mkdtemp(join(tmpdir(), 'earn-bench-'))
  const { ask, node, createTrader, stop } = await startExchange({ stateDir, hasEarn: true })
  try {
    const { address, wallet } = await createTrader()
    const product = { networkId: 'evm--31337', provider: 'Test lending', symbol: 'ETH' }
    const asked = { ...product, accountAddress: address }
    const { tx } = await ask('buildEarnStake', { ...asked, amount: '10' })
    const sent = await wallet.sendTransaction(Object(tx))
    await sent.wait()
    const { withdraw } = await ask('fetchEarnManagePage', asked)
    // The token named for the withdrawal's approval is the one whose balance the bare reads ask
    // for.
    const receipt = withdraw.approval?.token.info.address
    const data = tokens.encodeFunctionData('balanceOf', [address])
    return {
      bareReadsMs: await findMedian(() =>
        Promise.all(Array.from({ length: 3 }, () => node.call({ to: receipt, data }))),
      ),
      productMs: await findMedian(() => ask('fetchEarnDetails', asked)),
      positionMs: await findMedian(() => ask('fetchEarnInvestment', asked)),
      overviewMs: await findMedian(() => ask('fetchEarnOverview', asked)),
    }
  } finally {
    await stop()
    await rm(stateDir, { recursive: true })
  }
}
