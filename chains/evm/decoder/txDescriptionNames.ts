// The functions of token contracts that the wallet can explain, by the name of the parsed call.

export enum EErc20TxDescriptionName {
  Transfer = 'transfer',
  TransferFrom = 'transferFrom',
  Approve = 'approve',
  IncreaseAllowance = 'increaseAllowance',
  IncreaseApproval = 'increaseApproval',
}

/** Tokens have either name for it. */
export const raisesAllowance = (name: string): boolean =>
  [EErc20TxDescriptionName.IncreaseAllowance, EErc20TxDescriptionName.IncreaseApproval].some(
    (known) => known === name,
  )

export enum EErc721TxDescriptionName {
  SafeTransferFrom = 'safeTransferFrom',
}

export enum EErc1155TxDescriptionName {
  SafeTransferFrom = 'safeTransferFrom',
}
