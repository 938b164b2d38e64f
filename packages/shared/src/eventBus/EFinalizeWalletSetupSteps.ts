/** What happens while a wallet is made, in this order. */
export enum EFinalizeWalletSetupSteps {
  CreatingWallet = 'CreatingWallet',
  GeneratingAccounts = 'GeneratingAccounts',
  EncryptingData = 'EncryptingData',
  Ready = 'Ready',
}
