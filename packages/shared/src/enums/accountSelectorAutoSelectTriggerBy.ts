/** Why an account selector has to find the next account by itself. */
export enum EAccountSelectorAutoSelectTriggerBy {
  removeWallet = 'removeWallet',
  removeLastOthersAccount = 'removeLastOthersAccount',
  removeAccount = 'removeAccount',
}
