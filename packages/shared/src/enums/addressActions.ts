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

/** How a recipient got into an address field. */
export enum EInputAddressChangeType {
  Manual = 'manual',
  Paste = 'paste',
  Scan = 'scan',
  AddressBook = 'AddressBook',
  AccountSelector = 'AccountSelector',
}

/** Whether an account has sent to an address before. */
export enum EAddressInteractionStatus {
  INTERACTED = 'interacted',
  NOT_INTERACTED = 'not-interacted',
  UNKNOWN = 'unknown',
}
