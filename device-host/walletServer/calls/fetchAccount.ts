/*
 * Reads the native balance and the number of mined transactions of an address from the node,
 * giving the balance both as a raw integer string and scaled by 18 decimals.
 */
import type { Call } from '../Call'
import { formatAmount } from '../chain/formatAmount'
import { fundNewAddress } from '../chain/fundNewAddress'
import { readAddress, readNetwork } from '../readInput'

export const fetchAccount: Call<'fetchAccount'> = async (context) => {
  const network = readNetwork(context)
  const address = readAddress(context.input, 'accountAddress')
  // Awaited before the reads, so the balance is taken after it is done.
  await fundNewAddress({ network, address })
  const [balance, nonce] = await Promise.all([
    network.node.getBalance(address),
    network.node.getTransactionCount(address, 'latest'),
  ])
  return {
    address,
    balance: balance.toString(),
    balanceParsed: formatAmount({ amount: balance, decimals: 18 }),
    netWorth: '0',
    nonce,
  }
}
