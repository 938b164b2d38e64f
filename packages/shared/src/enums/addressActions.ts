/** What pressing a row of the wallet address page does. */
export enum EWalletAddressActionType {
  Copy = 'copy',
  ViewInExplorer = 'viewInExplorer',
}

/** What pressing a row of the derivation-type page does. */
export enum EDeriveAddressActionType {
  Copy = 'copy',
  Select = 'select',
}
