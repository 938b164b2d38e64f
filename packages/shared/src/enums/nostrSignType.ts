/** What sites ask of a Nostr key. */
export enum ENostrSignType {
  signEvent = 'signEvent',
  signSchnorr = 'signSchnorr',
  encrypt = 'encrypt',
  decrypt = 'decrypt',
}
