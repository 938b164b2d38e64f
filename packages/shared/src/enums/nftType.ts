/**
 * The two Ethereum token standards for NFTs; the values carry a hyphen that the member names lack.
 */
export enum ENFTType {
  ERC721 = 'ERC-721',
  ERC1155 = 'ERC-1155',
}
