/*
 * Turns places of NFTs into what the account holds there now, with names and metadata. Every item
 * is first checked against its contract; those that give no usable answer drop out, and so do
 * those with an amount of zero if only own ones are wanted. Names and metadata are asked only for
 * the rest, which keeps the order of the items.
 */
import { ENFTType } from '@shared/endpoints/serverEnums'
import type { ServerNft } from '@shared/types/nftDetails'
import type { ChainAccount, NftPlace } from '../../LocalChain'
import type { EvmNetwork } from '../createEvmNetwork'
import { readContractValue } from '../readContractValue'
import { readMetadata } from './readMetadata'

type Holding = NftPlace & { type: ENFTType; amount: string }

/** Not what was logged counts, but what the contract says now. */
const readHolding = async ({
  network: { node },
  item: { contract, tokenId, type },
  address,
}: {
  network: EvmNetwork
  item: NftPlace & { type?: `${ENFTType}` }
  address: string
}): Promise<Holding | undefined> => {
  const place = { contract, tokenId }
  // With an unknown kind, `ownerOf` is tried first, and an answer settles that it is an ERC721.
  // Otherwise `balanceOfBatch` decides. A known kind skips the other's question.
  const owner =
    type !== ENFTType.ERC1155 &&
    (await readContractValue({ node, contract, name: 'ownerOf', args: [tokenId] }))
  if (typeof owner === 'string') {
    // The account's address must be in lower case already, since only the owner's is converted
    // here. An NFT of somebody else is still a holding, with the amount "0".
    return { ...place, type: ENFTType.ERC721, amount: owner.toLowerCase() === address ? '1' : '0' }
  }
  const balances =
    type !== ENFTType.ERC721 &&
    (await readContractValue({ node, contract, name: 'balanceOfBatch', args: [[address], [tokenId]] }))
  // One owner and one token were asked about, so the first balance is the only one of interest.
  const [balance] = Array.isArray(balances) ? balances : []
  return typeof balance === 'bigint'
    ? { ...place, type: ENFTType.ERC1155, amount: String(balance) }
    : undefined
}

const readNames = async ({ network: { node }, held }: { network: EvmNetwork; held: Holding[] }) => {
  // A hundred items of one collection need its name only once.
  const contracts = [...new Set(held.map(({ contract }) => contract))]
  const names = contracts.map(async (contract) => {
    const name = await readContractValue({ node, contract, name: 'name' })
    return [contract, typeof name === 'string' ? name : undefined] as const
  })
  return new Map(await Promise.all(names))
}

/** The NFTs among the items, with how many of each the account has. */
export const readNfts = async ({
  network,
  items,
  account: { address },
  isOwnOnly = false,
}: {
  network: EvmNetwork
  /** What kind they are is asked where it isn't known. */
  items: (NftPlace & { type?: `${ENFTType}` })[]
  account: ChainAccount
  isOwnOnly?: boolean
}): Promise<ServerNft[]> => {
  const holdings = await Promise.all(items.map((item) => readHolding({ network, item, address })))
  // Without `isOwnOnly`, an NFT that the account doesn't have stays in the list with "0".
  const held = holdings.flatMap((holding) =>
    !holding || (isOwnOnly && holding.amount === '0') ? [] : [holding],
  )
  const names = await readNames({ network, held })
  return Promise.all(
    held.map(async ({ contract, tokenId, type, amount }) => ({
      collectionAddress: contract,
      collectionName: names.get(contract),
      collectionType: type,
      itemId: tokenId,
      amount,
      metadata: await readMetadata({ node: network.node, contract, tokenId, type }),
    })),
  )
}
