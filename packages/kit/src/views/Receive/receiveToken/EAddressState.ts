/** How far an address of a hardware wallet has been proved. */
export enum EAddressState {
  Unverified,
  Verifying,
  Verified,
  /** The user wants to see it anyway. */
  ForceShow,
}
