/** Whether dapps and the home screen follow each other's account. */
export enum EAlignPrimaryAccountMode {
  Independent = 'Independent',
  AlignDappToWallet = 'AlignDappToWallet',
  AlwaysUsePrimaryAccount = 'AlwaysUsePrimaryAccount',
}
