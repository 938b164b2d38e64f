/** What a wanted output of a Bitcoin-family payment is for. */
export enum EOutputsTypeForCoinSelect {
  Payment = 'payment',
  /** Takes all that is left. */
  SendMax = 'send-max',
  OpReturn = 'opreturn',
}
