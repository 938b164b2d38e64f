/*
 * Turns one mined transaction into a history entry from the point of view of a single address. The
 * asset moves are first cut down to known tokens and NFTs, then split into what the address sent
 * and what it received. If both are empty, the logs are searched for an approval. These findings,
 * together with who signed and what was called, decide the label and the recipient that the entry
 * shows.
 */
import { MaxUint256 } from 'ethers'
import type { Log } from 'ethers'
import { EOnChainHistoryTxStatus } from '@shared/endpoints/serverEnums'
import type {
  OnChainHistoryApproval,
  OnChainHistoryTransfer,
  OnChainHistoryTx,
} from '@shared/types/onChainHistory'
import type { TokenRecord } from '@shared/types/serverToken'
import { assetKey } from '../assetKey'
import { formatAmount } from '../formatAmount'
import type { ChainAccount } from '../LocalChain'
import { nameEarnCall } from './earn/nameEarnCall'
import { isTrade } from './exchange/isTrade'
import { labelTransaction } from './labelTransaction'
import { readApprovals } from './readApprovals'
import type { AssetMove } from './readAssetMoves'
import { readRecipient } from './readRecipient'
import type { MinedTransaction } from './readTransaction'

type Tokens = Map<string, TokenRecord>

/** The allowance that the address gave for a known token. */
const findApproval = ({
  logs,
  networkId,
  address,
  tokens,
}: {
  logs: readonly Log[]
  networkId: string
  address: string
  tokens: Tokens
}): OnChainHistoryApproval | undefined => {
  // Only the first matching approval is told, even if the transaction gave several.
  const approval = readApprovals(logs).find(
    ({ owner, contract }) => owner === address && tokens.has(contract),
  )
  if (!approval) return undefined
  const { contract, spender, amount } = approval
  return {
    key: assetKey({ networkId, contract }),
    token: contract,
    spender,
    amount: amount.toString(),
    isInfiniteAmount: amount === MaxUint256,
  }
}

/** A mined transaction as the address sees it. Moves of contracts that are no known asset are left out. */
export const describeTransaction = ({
  mined: { transaction, receipt, timestamp, moves },
  networkId,
  account: { address, xpub: owner = address },
  tokens,
}: {
  mined: MinedTransaction
  networkId: string
  account: ChainAccount
  /** By address; the native coin is among them. */
  tokens: Tokens
}): OnChainHistoryTx => {
  const toTransfer = ({ contract, from, to, amount, nft }: AssetMove): OnChainHistoryTransfer => ({
    key: assetKey({ networkId, contract, tokenId: nft?.tokenId }),
    token: contract,
    from,
    to,
    amount: amount.toString(),
  })
  // NFTs pass without a lookup, since the token map does not hold them.
  const known = moves.filter(({ contract, nft }) => nft || tokens.has(contract))
  // A move from the address to itself appears in both lists.
  const sends = known.filter(({ from }) => from === address).map(toTransfer)
  const receives = known.filter(({ to }) => to === address).map(toTransfer)

  // Spending an allowance logs the rest of it, too: only a transaction that moves nothing is an approval.
  const movesNothing = sends.length + receives.length === 0
  const tokenApprove = movesNothing
    ? findApproval({ logs: receipt.logs, networkId, address, tokens })
    : undefined

  const { hash, nonce, value, data } = transaction
  // Addresses are compared as plain strings, so the account's address has to be in lower case as
  // well, or its own transactions would look like those of others.
  const signer = transaction.from.toLowerCase()
  const called = transaction.to?.toLowerCase() ?? ''
  // A token may refuse without failing: then nobody was paid.
  const paid = moves.some(({ contract }) => contract === called) ? readRecipient(data) : undefined
  const call = { to: called, data }
  const order = isTrade(call) ? 'Swap' : nameEarnCall(call)
  // Three things count as a payment by the address: a token transfer that really moved something,
  // coins sent along, or a call without data. For a token transfer the entry's recipient is the
  // person paid; otherwise it is the called contract.
  const isPayment = signer === address && (paid !== undefined || value > 0n || data === '0x')
  // The key uses the xpub where the account has one, else the address. The function code is `0x`
  // and the first four bytes of the data, ten characters in all, such as 0xa9059cbb for an ERC-20
  // transfer.
  return {
    networkId,
    tx: hash,
    key: `${networkId}_${owner}_${hash}`,
    status: receipt.status === 0 ? EOnChainHistoryTxStatus.Failed : EOnChainHistoryTxStatus.Success,
    ...labelTransaction({
      sends,
      receives,
      tokenApprove,
      isPayment,
      order: signer === address ? order : undefined,
    }),
    from: signer,
    to: paid ?? called,
    sends,
    receives,
    tokenApprove,
    functionCode: data === '0x' ? undefined : data.slice(0, 10),
    timestamp,
    block: receipt.blockNumber,
    nonce,
    value: formatAmount({ amount: value, decimals: 18 }),
    gasFee: formatAmount({ amount: receipt.fee, decimals: 18 }),
    gasFeeFiatValue: '0',
    riskLevel: 0,
  }
}
