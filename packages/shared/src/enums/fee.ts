export enum EFeeType {
  /** One of the network's presets. */
  Standard = 'Standard',
  /** Set by the user or a dapp. */
  Custom = 'Custom',
}

/** How far the fee estimate of a confirmation is. */
export enum ESendFeeStatus {
  Loading = 'Loading',
  Idle = 'Idle',
  Success = 'Success',
  Error = 'Error',
}

export enum ESendFeeDiscountStatus {
  None = 'None',
  Discounted = 'Discounted',
  Free = 'Free',
}
