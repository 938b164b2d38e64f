import { Interface } from 'ethers'

const transfers = new Interface([
  'function transfer(address to, uint256 amount)',
  'function transferFrom(address from, address to, uint256 amount)',
  'function safeTransferFrom(address from, address to, uint256 tokenId)',
  'function safeTransferFrom(address from, address to, uint256 tokenId, bytes data)',
  'function safeTransferFrom(address from, address to, uint256 tokenId, uint256 amount, bytes data)',
])

/** Whom a call of a token pays, as it was signed. Nothing for other calls. */
export const readRecipient = (data: string): string | undefined => {
  try {
    const to: unknown = transfers.parseTransaction({ data })?.args.to
    return typeof to === 'string' ? to.toLowerCase() : undefined
  } catch {
    return undefined
  }
}
