import { toDecimal } from '@shared/numbers/toDecimal'
import type { BtcEncodedTx } from '@shared/types/btcEncodedTx'
import type { StakingInfo } from '@shared/types/stakingInfo'

/** Not what takes more from the account than the order says: a provider's server may have built anything. */
export function canBeEarnOrder({
  encodedTx: { inputs, outputs, fee },
  stakingInfo: { send },
  accountAddress,
  decimals,
}: {
  encodedTx: BtcEncodedTx
  stakingInfo: StakingInfo
  accountAddress: string
  decimals: number
}): boolean {
  const sumOwn = (coins: readonly { address: string; value: string }[]) =>
    coins.reduce(
      (sum, { address, value }) => (address === accountAddress ? sum.plus(value) : sum),
      toDecimal(0),
    )
  const taken = sumOwn(inputs).minus(sumOwn(outputs)).minus(toDecimal(fee))
  return taken.lte(toDecimal(send?.amount ?? '0').shiftedBy(decimals))
}
