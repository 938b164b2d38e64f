/** What an air-gap device is to sign beside payments. */
export enum EAirGapDataTypeBtc {
  /** In the form that other wallets verify for the address. */
  Message = 1,
  Bip322Message = 2,
}
