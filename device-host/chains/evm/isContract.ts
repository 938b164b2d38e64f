import type { JsonRpcProvider } from 'ethers'

/** An account that lets a contract act for it has this code and stays an account. */
const delegation = '0xef0100'

export const isContract = async ({
  node,
  address,
}: {
  node: JsonRpcProvider
  address: string
}): Promise<boolean> => {
  const code = await node.getCode(address)
  return code !== '0x' && !code.startsWith(delegation)
}
