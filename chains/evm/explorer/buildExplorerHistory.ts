import { HISTORY_PAGE_SIZE } from '@shared/constants/history'
import { EOnChainHistoryTxStatus } from '@shared/endpoints/serverEnums'
import { UnreadableAnswerError } from '@shared/errors'
import { newestFirst } from '@shared/helpers/readPastTime'
import { writeAmount } from '@shared/numbers/writeAmount'
import type {
  OnChainHistoryList,
  OnChainHistoryTokens,
  OnChainHistoryTransfer,
  OnChainHistoryTx,
} from '@shared/types/onChainHistory'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import type { TokenDetail, TokenRecord } from '@shared/types/serverToken'
import { getHistoryTxLabel } from '../../base/customRpc/getHistoryTxLabel'
import { readQuantity } from '../../base/numbers/readQuantity'
import { readRecipient } from '../decoder/readRecipient'

/** Every value comes as text. */
export type ExplorerRow = Partial<Record<string, string>>

const lower = (text = '') => text.toLowerCase()

/** Its maker may claim millions: each amount would be written with as many zeros. */
const hasDecimals = ({ tokenDecimal }: ExplorerRow) => Number(tokenDecimal) <= 255

/** Some name the transaction of such a move otherwise. */
const readCoinMove = ({ transactionHash, hash = transactionHash, ...row }: ExplorerRow): ExplorerRow => ({
  ...row,
  hash,
  contractAddress: '',
})

/** These show the coins of the call around them, and move none: any contract can make one to any account. */
const isMoveless = ({ type = '', callType = type }: ExplorerRow) =>
  /^(delegatecall|staticcall|callcode)$/i.test(callType)

/** An account's transactions and the moves of its tokens and coins, joined into the form of the wallet server's list. */
export function buildExplorerHistory({
  network,
  accountAddress,
  transactions,
  isOld = false,
  tokenMoves,
  coinMoves,
}: {
  network: ServerNetwork
  accountAddress: string
  transactions: ExplorerRow[]
  /** They were told before the moves were. */
  isOld?: boolean
  tokenMoves: ExplorerRow[]
  /** By contracts, within a transaction. */
  coinMoves: ExplorerRow[]
}): OnChainHistoryList {
  const owner = lower(accountAddress)
  const isOfOwner = ({ from, to }: ExplorerRow) => [lower(from), lower(to)].includes(owner)
  // Where the list of transactions ends before that of the moves, nobody knows who signed the others.
  const isCut = (list: ExplorerRow[]) => list.length >= HISTORY_PAGE_SIZE
  const oldestTime = isCut(transactions)
    ? Math.min(...transactions.map(({ timeStamp }) => Number(timeStamp)))
    : 0
  const tellsSender = ({ timeStamp, from }: ExplorerRow) =>
    (!isOld && Number(timeStamp) >= oldestTime) || lower(from) !== owner
  const hasMoved = (row: ExplorerRow) => row.isError !== '1' && Number(row.value) > 0 && !isMoveless(row)
  const allMoves = [...tokenMoves, ...coinMoves.filter(hasMoved).map(readCoinMove)]
  const rows = [...transactions, ...allMoves]
  // Some also tell what others did.
  const hashes = [...new Set(rows.filter(isOfOwner).map(({ hash }) => lower(hash)))]
  const data = hashes.filter(Boolean).flatMap((hash) => {
    const isOfHash = (row: ExplorerRow) => lower(row.hash) === hash
    const moves = allMoves.filter(isOfHash)
    const transaction = transactions.find(isOfHash)
    if (!transaction && !moves.every(tellsSender)) return []
    try {
      return buildTx({ network, owner, hash, transaction, moves })
    } catch {
      // An odd one costs the others nothing.
      return []
    }
  })
  if (data.length === 0 && rows.length > 0)
    throw new UnreadableAnswerError('The explorer gave no readable list')
  return {
    data: data.toSorted(newestFirst(({ timestamp = 0 }) => timestamp * 1000)),
    tokens: buildTokens({ network, tokenMoves }),
    nfts: {},
    addressMap: {},
    hasMore: [transactions, tokenMoves, coinMoves].some(isCut),
  }
}

function buildTx({
  network: { id: networkId, decimals },
  owner,
  hash,
  transaction,
  moves,
}: {
  network: ServerNetwork
  owner: string
  hash: string
  /** Missing when others have moved what the account has. */
  transaction?: ExplorerRow
  moves: ExplorerRow[]
}): OnChainHistoryTx {
  const row = transaction ?? moves[0] ?? {}
  // The transactions of the account are listed: it didn't sign this one, whatever the token says.
  const signer = transaction ?? moves.find(({ from }) => lower(from) !== owner)
  const read = (name: string) => readQuantity({ name, value: row[name] || '0' })
  const value = transaction ? read('value') : 0n
  const toTransfer = ({ from, to, value: amount, contractAddress }: ExplorerRow) => {
    const token = lower(contractAddress)
    const units = readQuantity({ name: 'amount', value: amount || '0' })
    return { key: token, token, from: lower(from), to: lower(to), amount: units.toString() }
  }
  const called = lower(row.to)
  const paid = moves.some(({ contractAddress }) => contractAddress && lower(contractAddress) === called)
    ? readRecipient(transaction?.input)
    : undefined
  const isCoinTransfer = value > 0n || transaction?.input === '0x'
  const transfers: OnChainHistoryTransfer[] = [
    ...(isCoinTransfer ? [toTransfer({ ...transaction, contractAddress: '' })] : []),
    ...moves.map(toTransfer),
  ]
  const sends = transfers.filter(({ from }) => from === owner)
  const receives = transfers.filter(({ to }) => to === owner)
  const isPayment = isCoinTransfer || paid !== undefined
  const label = getHistoryTxLabel({ sends, receives, isPayment })
  return {
    networkId,
    tx: hash,
    key: [networkId, owner, hash].join('_'),
    status: row.isError === '1' ? EOnChainHistoryTxStatus.Failed : EOnChainHistoryTxStatus.Success,
    type: label,
    label,
    from: lower(signer?.from),
    to: paid ?? called,
    sends,
    receives,
    timestamp: Number(read('timeStamp')),
    block: Number(read('blockNumber')),
    nonce: Number(read('nonce')),
    value: writeAmount({ units: value, decimals }),
    gasFee: writeAmount({ units: read('gasPrice') * read('gasUsed'), decimals }),
    gasFeeFiatValue: '0',
    riskLevel: 0,
  }
}

function buildTokens({
  network: { id: networkId, symbol, decimals, logoURI },
  tokenMoves,
}: {
  network: ServerNetwork
  tokenMoves: ExplorerRow[]
}): OnChainHistoryTokens {
  const describe = (token: Omit<TokenRecord, 'networkId' | 'riskLevel'>): [string, TokenDetail] => [
    token.address,
    { info: { ...token, networkId, riskLevel: 0 }, price: '0', price24h: 0 },
  ]
  return Object.fromEntries([
    describe({ address: '', name: symbol, symbol, decimals, logoURI, isNative: true }),
    ...tokenMoves
      .filter(hasDecimals)
      .map(({ contractAddress, tokenName = '', tokenSymbol = '', tokenDecimal }) =>
        describe({
          address: lower(contractAddress),
          name: tokenName,
          symbol: tokenSymbol,
          decimals: Number(tokenDecimal),
          logoURI: '',
          isNative: false,
        }),
      ),
  ])
}
