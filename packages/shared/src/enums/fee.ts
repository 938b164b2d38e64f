export enum EFeeType {
  /** One of the network's presets. */
  Standard = 'Standard',
  /** Set by the user or a dapp. */
  Custom = 'Custom',
}

export enum ESendFeeDiscountStatus {
  None = 'None',
  Discounted = 'Discounted',
  Free = 'Free',
}
