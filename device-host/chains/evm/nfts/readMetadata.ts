/*
 * Asks a contract for the address of an NFT's metadata and turns the JSON inside it into the
 * fields that the app shows. Only `data:` addresses are read, so nothing is fetched from
 * elsewhere. The contract's author chooses the content freely, so each field is checked by itself,
 * and one of the wrong kind is left out without losing the others.
 */
import type { JsonRpcProvider } from 'ethers'
import { ENFTType } from '@shared/endpoints/serverEnums'
import type { ServerNft } from '@shared/types/nftDetails'
import { isRecord } from '../../../readFields'
import type { NftPlace } from '../../LocalChain'
import { readContractValue } from '../readContractValue'
import { checkIsDrawable } from './checkIsDrawable'
import { readDataAddress } from './readDataAddress'

const textOf = (value: unknown) => (typeof value === 'string' ? value : undefined)

/**
 * A single record passes as it is; a list loses the entries that aren't records.
 */
const readAttributes = (value: unknown): NonNullable<ServerNft['metadata']>['attributes'] => {
  if (isRecord(value)) return value
  return Array.isArray(value) ? value.filter(isRecord) : undefined
}

/** Where the items of one contract share an address, it names each by 64 hexadecimal digits. */
const fillIn = (address: string, tokenId: string): string =>
  address.replaceAll('{id}', BigInt(tokenId).toString(16).padStart(64, '0'))

/** What an NFT says of itself. Pictures count only where the contract holds them. */
export const readMetadata = async ({
  node,
  contract,
  tokenId,
  type,
}: NftPlace & { node: JsonRpcProvider; type: `${ENFTType}` }): Promise<ServerNft['metadata']> => {
  const name = type === ENFTType.ERC721 ? 'tokenURI' : 'uri'
  const bytes = await readContractValue({ node, contract, name, args: [tokenId] })
  // A missing answer becomes the text "undefined", whose rest decodes to one stray byte: no
  // `data:` address, hence no metadata.
  const address = Buffer.from(String(bytes).slice(2), 'hex').toString()
  // Token 26 puts 62 zeros and "1a" in place of "{id}".
  const record = readDataAddress(fillIn(address, tokenId))
  if (!record) return undefined
  const image = textOf(record.image)
  return {
    name: textOf(record.name),
    description: textOf(record.description),
    image: image?.startsWith('data:image/') && checkIsDrawable(image) ? image : undefined,
    attributes: readAttributes(record.attributes),
  }
}
