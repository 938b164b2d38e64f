/** What a device can do, by the numbers in its features. */
export enum Enum_Capability {
  Capability_Bitcoin = 1,
  Capability_Bitcoin_like = 2,
  Capability_EthereumTypedData = 3,
  Capability_AttachToPin = 4,
}
