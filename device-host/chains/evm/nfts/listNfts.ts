import type { ENFTType } from '@shared/endpoints/serverEnums'
import type { ServerNft } from '@shared/types/nftDetails'
import type { ChainAccount, NftPlace } from '../../LocalChain'
import { topicsOfReceivedNfts } from '../assetTopics'
import type { EvmNetwork } from '../createEvmNetwork'
import { isOfNft } from '../parseAssetEvent'
import { readAssetMoves } from '../readAssetMoves'
import { readNfts } from './readNfts'

const pageSize = 100

/** Every NFT that the address ever got, in the order of its first coming: what comes later stands behind them. */
const findReceivedNfts = async ({
  network: { node },
  address,
}: {
  network: EvmNetwork
  address: string
}): Promise<(NftPlace & { type: `${ENFTType}` })[]> => {
  const found = await Promise.all(
    topicsOfReceivedNfts(address).map((topics) => node.getLogs({ fromBlock: 0, toBlock: 'latest', topics })),
  )
  const logs = found
    .flat()
    .filter(isOfNft)
    .sort((a, b) => a.blockNumber - b.blockNumber || a.index - b.index)
  const places = readAssetMoves(logs).flatMap(({ contract, nft }) =>
    nft ? [[`${contract}:${nft.tokenId}`, { contract, ...nft }] as const] : [],
  )
  return [...new Map(places).values()]
}

/** What the account has now, from the newest to the oldest. */
export const listNfts = async ({
  network,
  account,
  cursor,
}: {
  network: EvmNetwork
  account: ChainAccount
  /** How many are left, counted from the oldest: that stays the same whatever comes meanwhile. */
  cursor?: string
}): Promise<{ data: ServerNft[]; next: string }> => {
  const received = await findReceivedNfts({ network, address: account.address })
  const end = cursor ? Number(cursor) : received.length
  const start = Math.max(end - pageSize, 0)
  const items = received.slice(start, end).reverse()
  const data = await readNfts({ network, account, items, isOwnOnly: true })
  return { data, next: start > 0 ? String(start) : '' }
}
