/** The server over which two devices meet to transfer wallets. */
export enum EVudadTransferServerType {
  OFFICIAL = 'official',
  CUSTOM = 'custom',
}
