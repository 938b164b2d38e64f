import {
  BATCH_CREATE_ACCONT_MAX_COUNT,
  BATCH_CREATE_ACCONT_SINGLE_NETWORK_MAX_COUNT,
} from '@shared/constants/batchCreateAccounts'

/** Leaves room for the addresses that follow. */
const highest = BATCH_CREATE_ACCONT_MAX_COUNT - BATCH_CREATE_ACCONT_SINGLE_NETWORK_MAX_COUNT

/** What stays of a typed text in the field for the first account's number. */
export function toStartIndex(text: string): string {
  const number = Number(text.replace(/\D/g, ''))
  return number < 1 ? '' : String(Math.min(number, highest))
}
