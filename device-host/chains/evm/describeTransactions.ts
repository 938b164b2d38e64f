/*
 * Describes a batch of mined transactions for one account, along with the tokens and NFTs they
 * touch. Assets are gathered over the whole batch first, so that each is looked up once however
 * many transactions name it. The token records then serve twice: to describe each transaction and
 * as the token list of the answer.
 */
import type { OnChainHistoryNfts, OnChainHistoryTokens, OnChainHistoryTx } from '@shared/types/onChainHistory'
import { assetKey } from '../assetKey'
import type { ChainAccount } from '../LocalChain'
import { nativeTokenOf } from '../nativeTokenOf'
import type { EvmNetwork } from './createEvmNetwork'
import { describeTransaction } from './describeTransaction'
import { readMetadata } from './nfts/readMetadata'
import { readApprovals } from './readApprovals'
import type { AssetMove } from './readAssetMoves'
import { readContractValue } from './readContractValue'
import { readTokens } from './readTokens'
import type { MinedTransaction } from './readTransaction'

/** Anybody can send thousands in one transaction. What comes after these is told by its number alone. */
const mostDescribedNfts = 20

const readNfts = async ({
  network: { id: networkId, node },
  moves,
}: {
  network: EvmNetwork
  /** Of each transaction. */
  moves: AssetMove[][]
}): Promise<OnChainHistoryNfts> => {
  const items = moves.map((own) =>
    own.flatMap(({ contract, nft }) =>
      nft ? [[assetKey({ networkId, contract, tokenId: nft.tokenId }), { contract, ...nft }] as const] : [],
    ),
  )
  // The limit holds for each transaction, not for the batch. Of 25 NFTs in one transaction the
  // first 20 are described, and the other 5 only if they are among the first 20 of another.
  const described = new Map(items.flatMap((own) => own.slice(0, mostDescribedNfts)))
  // The map drops repeats, so an NFT that moved in three transactions is asked about once.
  const entries = [...new Map(items.flat())].map(async ([key, { contract, tokenId, type }]) => {
    const item = { collectionAddress: contract, collectionType: type, itemId: tokenId }
    if (!described.has(key)) return [key, item] as const
    const [name, symbol, metadata] = await Promise.all([
      readContractValue({ node, contract, name: 'name' }),
      readContractValue({ node, contract, name: 'symbol' }),
      readMetadata({ node, contract, tokenId, type }),
    ])
    // Contracts are free to answer with something other than text, or not at all; the name is then
    // left out.
    const collectionName = typeof name === 'string' ? name : undefined
    const collectionSymbol = typeof symbol === 'string' ? symbol : undefined
    return [key, { ...item, collectionName, collectionSymbol, metadata }] as const
  })
  return Object.fromEntries(await Promise.all(entries))
}

/** The transactions as the account sees them, with the assets that they name. */
export const describeTransactions = async ({
  network,
  account,
  mined,
}: {
  network: EvmNetwork
  account: ChainAccount
  mined: MinedTransaction[]
}): Promise<{ data: OnChainHistoryTx[]; tokens: OnChainHistoryTokens; nfts: OnChainHistoryNfts }> => {
  const { address } = account
  // Moves between strangers in the same transaction are dropped, so their assets cost no lookups.
  const own = mined.map(({ moves }) => moves.filter(({ from, to }) => from === address || to === address))
  const approved = mined.flatMap(({ receipt }) => readApprovals(receipt.logs))
  // Approvals often come without any move, so their tokens have to be added separately. Moves
  // without a contract are the native coin, which is put in by hand below.
  const contracts = [...own.flat().filter(({ nft, contract }) => !nft && contract), ...approved].map(
    ({ contract }) => contract,
  )
  const [tokens, nfts] = await Promise.all([
    readTokens({ network, contracts: [...new Set(contracts)] }),
    readNfts({ network, moves: own }),
  ])
  // Without the native coin in this map, describeTransaction would leave out its moves as unknown.
  const byAddress = new Map([nativeTokenOf(network), ...tokens].map((token) => [token.address, token]))
  return {
    data: mined.map((transaction) =>
      describeTransaction({ mined: transaction, networkId: network.id, account, tokens: byAddress }),
    ),
    tokens: Object.fromEntries(
      [...byAddress].map(([contract, info]) => [
        assetKey({ networkId: network.id, contract }),
        { info, price: '0', price24h: 0 },
      ]),
    ),
    nfts,
  }
}
