export type WalletAvatarInfo = {
  /** Names one of the wallet pictures. */
  img: string
}
