import { Interface } from 'ethers'

/** What tokens and NFTs have to let somebody take them, and to give an NFT away. */
const functions = new Interface([
  'function approve(address to, uint256 units)',
  'function increaseApproval(address to, uint256 units)',
  'function increaseAllowance(address to, uint256 units)',
  'function authorizeOperator(address to)',
  'function setApprovalForAll(address to, bool isApproved)',
  'function transferFrom(address from, address to, uint256 id)',
  'function safeTransferFrom(address from, address to, uint256 id)',
  'function safeTransferFrom(address from, address to, uint256 id, bytes data)',
  'function safeTransferFrom(address from, address to, uint256 id, uint256 units, bytes data)',
  'function safeBatchTransferFrom(address from, address to, uint256[] ids, uint256[] units, bytes data)',
])

/** Whether a call, in hex with "0x", stands in the place of an order that needs none of these. */
export const givesLeave = (data: string): boolean => functions.getFunction(data.slice(0, 10)) !== null
