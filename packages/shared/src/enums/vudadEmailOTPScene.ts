/** What a member confirms by a code from an e-mail. The server knows them by these values. */
export enum EVudadEmailOTPScene {
  UpdateRebateWithdrawAddress = 'UpdateReabteWithdrawAddress',
  DeleteKelvraId = 'DeleteAccount',
}
