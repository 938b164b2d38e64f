/** When a transaction is checked before it is sent. Only at `Confirm` is its fee final. */
export enum ESendPreCheckTimingEnum {
  BeforeTransaction = 'BeforeTransaction',
  Confirm = 'Confirm',
}
