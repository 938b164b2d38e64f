/** What the Lightning service says of a payment. */
export enum ELnPaymentStatusEnum {
  NOT_FOUND_ORDER = 'NOT_FOUND_ORDER',
  SUCCESS = 'SUCCESS',
  FAILED = 'FAILED',
  PENDING = 'PENDING',
}
