/**
 * Actions that a shortcut sets off; the values equal the member names.
 */
export enum EShortcutEvents {
  NetworkSelector = 'NetworkSelector',
  CopyAddressOrUrl = 'CopyAddressOrUrl',
  AddOrRemoveBookmark = 'AddOrRemoveBookmark',
  PinOrUnpinTab = 'PinOrUnpinTab',
  CloseTab = 'CloseTab',
}
