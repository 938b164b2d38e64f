import { parseEther, toQuantity } from 'ethers'
import type { ServedNetwork } from '../createServedNetwork'

/** An account of nobody. The local test chain lets anyone act for it and fill it up. */
const giver = '0x00000000000000000000000000000000c0ffee00'

/** Coins only leave an address with a transaction that counts, so one with neither never had any. */
const isNew = async ({ network: { node }, address }: { network: ServedNetwork; address: string }) => {
  const [balance, nonce, code] = await Promise.all([
    node.getBalance(address, 'pending'),
    node.getTransactionCount(address, 'pending'),
    node.getCode(address),
  ])
  return balance === 0n && nonce === 0 && code === '0x'
}

let lastGift: Promise<void> = Promise.resolve()

/** Gives a new address its first coins, where the network has some to give; once, however many ask. */
export const fundNewAddress = async ({
  network,
  address,
}: {
  network: ServedNetwork
  address: string
}): Promise<void> => {
  const { node, coinsForNewAddresses } = network
  if (!coinsForNewAddresses || !(await isNew({ network, address }))) return
  const give = async () => {
    if (!(await isNew({ network, address }))) return
    const value = parseEther(coinsForNewAddresses)
    await node.send('anvil_setBalance', [giver, toQuantity(value * 2n)])
    await node.send('anvil_impersonateAccount', [giver])
    await node.send('eth_sendTransactionSync', [{ from: giver, to: address, value: toQuantity(value) }])
  }
  // One after the other, so that whoever asked at the same moment finds the coins there.
  const gift = lastGift.then(give)
  lastGift = gift.catch(() => undefined)
  await gift
}
