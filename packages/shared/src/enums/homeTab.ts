/**
 * Tabs of the home screen; the values are lowercase, unlike the member names.
 */
export enum EHomeTab {
  ALL = 'all',
  TOKENS = 'tokens',
  NFT = 'nft',
  HISTORY = 'history',
  TOOLS = 'tools',
  APPROVALS = 'approvals',
}
