import type { JsonRpcProvider, TransactionReceipt } from 'ethers'
import { vi } from 'vitest'

/** The library's own way misses a block that comes while it starts to wait. */
export const waitForReceipt = (node: JsonRpcProvider, hash: string): Promise<TransactionReceipt> =>
  vi.waitFor(async () => {
    const receipt = await node.getTransactionReceipt(hash)
    if (!receipt) throw new Error(`Not mined: ${hash}`)
    return receipt
  }, 20_000)
