/** What the app's browser makes of an address. */
export enum EValidateUrlEnum {
  Valid = 'Valid',
  InvalidUrl = 'InvalidUrl',
  NotSupportProtocol = 'NotSupportProtocol',
  /** Goes to the app's own deep-link handler instead of being loaded. */
  ValidDeeplink = 'ValidDeeplink',
  /** A host name whose characters may imitate another's. */
  InvalidPunycode = 'InvalidPunycode',
}
