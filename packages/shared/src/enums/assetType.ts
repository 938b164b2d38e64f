/**
 * Tells tokens and NFTs apart by texts equal to the member names.
 */
export enum EAssetType {
  Token = 'Token',
  NFT = 'NFT',
}
