/** What an air-gap device is to sign, by the numbers of the published format. */
export enum EAirGapDataTypeSol {
  Unknown = 0,
  Transaction = 1,
  Message = 2,
  Off_Chain_Message_Legacy = 3,
  Off_Chain_Message_Standard = 4,
}
