/** In what a Lightning amount is typed. */
export enum ELightningUnit {
  BTC = 'btc',
  SATS = 'sats',
}
