import { concat, zeroPadValue } from 'ethers'
import type { JsonRpcProvider } from 'ethers'

/** An address without an owner, at which the node finds the code below for the time of the call. */
const reader = '0x000000000000000000000000000000000000ca11'

/** Calls the address in the first 32 bytes with what follows them, and hands on its answer if that is short. */
const readerCode = concat([
  // Copies the call's bytes to the memory.
  '0x602036038060206000',
  '0x37',
  // STATICCALL, with all gas.
  '0x60006000916000600035',
  '0x5afa',
  // Refuses if that failed or gave more than 0x020000 bytes.
  '0x620200003d111516602557',
  '0x600080fd',
  // Gives the answer.
  '0x5b3d6000803e',
  '0x3d6000f3',
])

/**
 * Asks a contract whose answer may not be longer than 128 kB. Anybody can put contracts into anybody's lists, and a
 * hundred answers of some megabytes take all memory that there is.
 */
export const callForShortAnswer = ({
  node,
  contract,
  data,
}: {
  node: JsonRpcProvider
  contract: string
  data: string
}): Promise<string> =>
  node.send('eth_call', [
    { to: reader, data: concat([zeroPadValue(contract, 32), data]) },
    'latest',
    { [reader]: { code: readerCode } },
  ])
