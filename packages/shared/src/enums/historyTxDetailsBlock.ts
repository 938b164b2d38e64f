/** The blocks of the history details page that a chain may draw itself. */
export enum EHistoryTxDetailsBlock {
  Flow = 'Flow',
  Attributes = 'Attributes',
}
