/** Screens of the app that have their transactions built elsewhere, as sites do. */
export enum EInternalDappEnum {
  Staking = 'staking',
  Swap = 'swap',
}
