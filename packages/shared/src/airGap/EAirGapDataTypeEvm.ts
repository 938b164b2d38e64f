/** What an air-gap device is to sign, by the numbers of ERC-4527. */
export enum EAirGapDataTypeEvm {
  transaction = 1,
  typedData = 2,
  personalMessage = 3,
  typedTransaction = 4,
}
