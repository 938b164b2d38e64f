/** What an air-gap device is to sign, by the numbers of the published format. */
export enum EAirGapDataTypeTron {
  Unknown = 0,
  Transaction = 1,
  Message = 2,
  MessageV2 = 3,
}
