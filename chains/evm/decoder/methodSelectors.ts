/** By the Contract ABI Specification, the first four bytes of a call's data name the function. */
export enum EErc20MethodSelectors {
  tokenTransfer = '0xa9059cbb',
  tokenApprove = '0x095ea7b3',
  tokenAllowance = '0xdd62ed3e',
}

export enum EErc721MethodSelectors {
  safeTransferFrom = '0x42842e0e',
}

export enum EErc1155MethodSelectors {
  safeTransferFrom = '0xf242432a',
}

/** Of the token that stands for the native coin. */
export enum EWrapperTokenMethodSelectors {
  deposit = '0xd0e30db0',
  withdraw = '0x2e1a7d4d',
}
