/**
 * Which of two firmware builds a device has; a failed device call may name one in its payload's
 * `params`.
 */
export enum EFirmwareType {
  Universal = 'Universal',
  BitcoinOnly = 'BitcoinOnly',
}
