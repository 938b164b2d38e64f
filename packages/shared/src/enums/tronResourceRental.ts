/**
 * Whether a rental of Tron resources is paid in the native coin or in a token.
 */
export enum ETronResourceRentalPayType {
  Native = 'native',
  Token = 'token',
}
