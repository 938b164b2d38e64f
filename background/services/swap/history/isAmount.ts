import { parseAmount } from '@shared/numbers/parseAmount'

/** Whether the server's word is an amount of something. */
export function isAmount(value: Parameters<typeof parseAmount>[0]): boolean {
  try {
    return parseAmount(value) > 0n
  } catch {
    return false
  }
}
