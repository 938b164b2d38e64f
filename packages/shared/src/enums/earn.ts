export enum EAvailableAssetsTypeEnum {
  All = 'all',
  StableCoins = 'stableCoins',
  NativeTokens = 'nativeTokens',
}

/** For what an amount is checked, and a fee estimated. */
export enum ECheckAmountActionType {
  STAKING = 'stake',
  UNSTAKING = 'unstake',
  CLAIM = 'claim',
}

/** How a contract is allowed to take the account's tokens: by a signature that goes with the deposit, or by a payment before it. */
export enum EApproveType {
  Permit = 'permit',
  Legacy = 'legacy',
}

export enum EStakeTxType {
  EthEvertStake = 'eth-evert-stake',
  EthLido = 'eth-lido',
  BtcBabylon = 'btc-babylon',
}

export enum EClaimType {
  Claim = 'claim',
  ClaimOrder = 'claimOrder',
  ClaimWithKyc = 'claimWithKyc',
  ClaimAirdrop = 'claimAirdrop',
}

/** What can be done on a product's page. `Order` stands for one of several positions. */
export enum EStakingActionType {
  Withdraw = 'withdraw',
  WithdrawOrder = 'withdrawOrder',
  Deposit = 'deposit',
  Activate = 'activate',
  Receive = 'receive',
  Trade = 'trade',
}

export enum EStakeProtocolGroupEnum {
  Available = 'available',
  WithdrawOnly = 'withdrawOnly',
  Deposited = 'deposited',
  Unavailable = 'unavailable',
}
