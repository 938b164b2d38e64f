/** How the value of an NFT's trait is meant. */
export enum ETraitsDisplayType {
  String = 'string',
  Date = 'date',
  Number = 'number',
}
