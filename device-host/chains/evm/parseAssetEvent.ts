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

/**
 * In hexadecimal digits, of a thousand items. Who really moves them pays for each; who only logs them can log tens of
 * thousands for little, and the library takes minutes to read those.
 */
const longestLog = 128 * 1010

/** Nothing for other events, and for contracts that log something else under a known name. */
export const parseAssetEvent = (log: Log): LogDescription | null => {
  if (log.data.length > longestLog) return null
  try {
    return (isOfNft(log) ? nftEvents : tokenEvents).parseLog(log)
  } catch {
    return null
  }
}
