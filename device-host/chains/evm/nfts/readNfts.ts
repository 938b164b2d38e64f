import { ENFTType } from '@shared/endpoints/serverEnums'
import type { ServerNft } from '@shared/types/nftDetails'
import type { ChainAccount, NftPlace } from '../../LocalChain'
import type { EvmNetwork } from '../createEvmNetwork'
import { readContractValue } from '../readContractValue'
import { readMetadata } from './readMetadata'

const textOf = (value: unknown) => (typeof value === 'string' ? value : undefined)

/** Not what was logged counts, but what the contract says now. */
const readHolding = async ({
  network: { node },
  place: { contract, tokenId },
  address,
}: {
  network: EvmNetwork
  place: NftPlace
  address: string
}): Promise<{ type: ENFTType; amount: string } | undefined> => {
  const [owner, balances] = await Promise.all([
    readContractValue({ node, contract, name: 'ownerOf', args: [tokenId] }),
    readContractValue({ node, contract, name: 'balanceOfBatch', args: [[address], [tokenId]] }),
  ])
  if (typeof owner === 'string') {
    return { type: ENFTType.ERC721, amount: owner.toLowerCase() === address ? '1' : '0' }
  }
  const [balance] = Array.isArray(balances) ? balances : []
  return typeof balance === 'bigint' ? { type: ENFTType.ERC1155, amount: String(balance) } : undefined
}

/** The NFTs among the places, with how many of each the account has. */
export const readNfts = async ({
  network,
  items,
  account: { address },
}: {
  network: EvmNetwork
  items: NftPlace[]
  account: ChainAccount
}): Promise<ServerNft[]> => {
  const { node } = network
  const found = items.map(async (place) => {
    const holding = await readHolding({ network, place, address })
    if (!holding) return []
    const { contract, tokenId } = place
    const { type, amount } = holding
    const [name, metadata] = await Promise.all([
      readContractValue({ node, contract, name: 'name' }),
      readMetadata({ node, ...place, type }),
    ])
    const collection = { collectionAddress: contract, collectionName: textOf(name), collectionType: type }
    return [{ ...collection, itemId: tokenId, amount, metadata }]
  })
  return (await Promise.all(found)).flat()
}
