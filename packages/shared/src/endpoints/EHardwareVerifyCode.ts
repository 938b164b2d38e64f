/** How the maker's server judges what a device signed. Any other code is no judgement. */
export enum EHardwareVerifyCode {
  Genuine = 0,
  NotGenuine = 10_104,
}
