/*
 * Throws an error that names the least balance when a payment would leave more than nothing but
 * less than that.
 */
import { InvalidTransferValue } from '@shared/errors'
import { ETranslations } from '@shared/locale/ETranslations'
import { formatWholeAmount } from '@shared/numbers/formatWholeAmount'
import { writeAmount } from '@shared/numbers/writeAmount'
import type { ServerNetwork } from '@shared/types/serverNetwork'

/** The network refuses what leaves an account with a little. It may be emptied. */
export function checkRest({
  rest,
  least,
  network: { decimals, symbol: token },
}: {
  rest: bigint
  least: bigint
  network: Pick<ServerNetwork, 'decimals' | 'symbol'>
}): void {
  // With a least of 1000, a rest of 0 or 1000 passes and 999 throws. A negative rest passes too.
  if (rest <= 0n || rest >= least) return
  const amount = formatWholeAmount(writeAmount({ units: least, decimals }))
  throw new InvalidTransferValue({ key: ETranslations.send_error_least_rest, info: { amount, token } })
}
