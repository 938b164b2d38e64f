import { Interface } from 'ethers'
import type { Log, LogDescription } from 'ethers'

const tokenEvents = new Interface([
  'event Transfer(address indexed from, address indexed to, uint256 amount)',
  'event Approval(address indexed owner, address indexed spender, uint256 amount)',
  // Wrapped coins appear and vanish without a transfer.
  'event Deposit(address indexed to, uint256 amount)',
  'event Withdrawal(address indexed from, uint256 amount)',
])

const nftEvents = new Interface([
  'event Transfer(address indexed from, address indexed to, uint256 indexed tokenId)',
  'event TransferSingle(address indexed operator, address indexed from, address indexed to, uint256 tokenId, uint256 amount)',
  'event TransferBatch(address indexed operator, address indexed from, address indexed to, uint256[] tokenIds, uint256[] amounts)',
])

/** Tokens and NFTs share event names; what NFTs log has one more indexed value. */
export const isOfNft = ({ topics }: Pick<Log, 'topics'>): boolean => topics.length === 4

/** Nothing for other events, and for contracts that log something else under a known name. */
export const parseAssetEvent = (log: Log): LogDescription | null => {
  try {
    return (isOfNft(log) ? nftEvents : tokenEvents).parseLog(log)
  } catch {
    return null
  }
}
