/**
 * Names one page for signing and verifying messages; only `networkId` is required to open it.
 */
export enum EModalSignAndVerifyRoutes {
  SignAndVerifyMessage = 'SignAndVerifyMessage',
}

export type ModalSignAndVerifyParamList = {
  [EModalSignAndVerifyRoutes.SignAndVerifyMessage]: {
    networkId: string
    accountId?: string
    indexedAccountId?: string
    walletId?: string
    isOthersWallet?: boolean
  }
}
