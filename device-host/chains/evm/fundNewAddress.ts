import { parseEther, toQuantity } from 'ethers'
import type { JsonRpcProvider } from 'ethers'
import { takeTurns } from '../takeTurns'

const gift = parseEther('100')

/** An account of nobody. The test chain lets anyone act for it and fill it up. */
const giver = '0x00000000000000000000000000000000c0ffee00'

/**
 * Coins only leave an address with a transaction that counts, so one with neither never had any. What waits for its
 * block isn't there yet: who asks meanwhile waits, too.
 */
const isNew = async ({ node, address }: { node: JsonRpcProvider; address: string }) => {
  const [balance, nonce, code] = await Promise.all([
    node.getBalance(address),
    node.getTransactionCount(address),
    node.getCode(address),
  ])
  return balance === 0n && nonce === 0 && code === '0x'
}

const giveInTurn = takeTurns()

/** Gives a new address its first coins; once, however many ask. */
export const fundNewAddress = async ({
  node,
  address,
}: {
  node: JsonRpcProvider
  address: string
}): Promise<void> => {
  if (!(await isNew({ node, address }))) return
  // One after the other, so that whoever asked at the same moment finds the coins there.
  await giveInTurn(async () => {
    if (!(await isNew({ node, address }))) return
    await node.send('anvil_setBalance', [giver, toQuantity(gift * 2n)])
    await node.send('anvil_impersonateAccount', [giver])
    await node.send('eth_sendTransactionSync', [{ from: giver, to: address, value: toQuantity(gift) }])
  })
}
