import { Interface, Wallet, parseEther, toQuantity, type JsonRpcProvider } from 'ethers'
import { expect } from 'vitest'

const tokens = new Interface(['function transfer(address, uint256)'])

/**
 * Tokens of the test exchange. They come from nobody: the account that has them acts for the exchange at any time, and a
 * payment in between would take the place of one of its own.
 */
export const giveTokens = async ({
  node,
  token,
  to,
  amount,
}: {
  node: JsonRpcProvider
  token: string
  to: string
  amount: bigint
}): Promise<void> => {
  await expect.poll(() => node.getCode(token), { timeout: 30_000 }).not.toBe('0x')
  const from = Wallet.createRandom().address
  await node.send('anvil_setBalance', [from, toQuantity(parseEther('1'))])
  await node.send('anvil_dealERC20', [from, token, toQuantity(amount)])
  await node.send('anvil_impersonateAccount', [from])
  const data = tokens.encodeFunctionData('transfer', [to, amount])
  await node.waitForTransaction(await node.send('eth_sendTransaction', [{ from, to: token, data }]))
}
