/** How far two devices have come on their way to hand over wallets. */
export enum EVudadTransferStatus {
  /** No other device yet. */
  init = 'init',
  paired = 'paired',
  /** They know which of them sends. */
  transferring = 'transferring',
}
