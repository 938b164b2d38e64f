import { Transaction, Wallet, getAddress, id, parseUnits, toQuantity } from 'ethers'
import type { JsonRpcProvider } from 'ethers'

const gasLimit = 100_000n
const mostPerGas = parseUnits('1000', 'gwei')

/**
 * Pays from an account that belongs to this order alone. Its first transaction is the payment and always the same, so
 * that there can be no second, whatever got lost.
 */
export const payOut = async ({
  node,
  chainId,
  order,
  to,
  amount,
}: {
  node: JsonRpcProvider
  chainId: string
  order: string
  to: string
  amount: bigint
}): Promise<string | undefined> => {
  const payer = new Wallet(id(`payout ${order}`))
  const payment = Transaction.from({
    type: 2,
    chainId: BigInt(chainId),
    nonce: 0,
    to: getAddress(to),
    value: amount,
    gasLimit,
    maxFeePerGas: mostPerGas,
    maxPriorityFeePerGas: parseUnits('1', 'gwei'),
  })
  payment.signature = payer.signingKey.sign(payment.unsignedHash)
  const txid = payment.hash ?? ''
  if (await node.getTransactionReceipt(txid)) return txid
  if (!(await node.getTransaction(txid))) {
    await node.send('anvil_setBalance', [payer.address, toQuantity(amount + gasLimit * mostPerGas)])
    // Refused, it may have got there meanwhile: the next call sees.
    await node.send('eth_sendRawTransaction', [payment.serialized]).catch(() => undefined)
  }
  return (await node.getTransactionReceipt(txid)) ? txid : undefined
}
