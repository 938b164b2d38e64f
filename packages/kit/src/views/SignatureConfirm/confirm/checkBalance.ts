import { BigNumber } from 'bignumber.js'
import { ETronResourceRentalPayType } from '@shared/enums/tronResourceRental'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { TronResourceRentalInfo } from '@shared/types/unsignedTxUpdates'

type Params = {
  /** In coins. */
  balance: string
  fee: string
  /** What it will come to if the network asks no more than now. */
  leastFee: string
  nativeAmount: { isMaxSend: boolean; amountToUpdate: string }
  extraFee: string
  /** The fee is paid with a token. */
  payWithToken: { enabled: boolean; balance: string }
  tokenAmount: string
  rental: TronResourceRentalInfo
  /** Somebody else may pay for a part of it. */
  isPsbt?: boolean
}

/** Never less than it is, so that a top-up of this amount will do. */
const roundUp = (amount: BigNumber): string =>
  amount.isZero() ? '0' : amount.precision(4, BigNumber.ROUND_UP).toFixed()

/** Whether the account can pay for amount and fee, and how much it lacks. */
export function checkBalance({
  balance,
  fee,
  leastFee,
  nativeAmount: { isMaxSend, amountToUpdate },
  extraFee,
  payWithToken,
  tokenAmount,
  rental: { isResourceRentalNeeded, isResourceRentalEnabled, payType, isSwapTrxEnabled, payTokenInfo },
  isPsbt,
}: Params) {
  const isRented = isResourceRentalNeeded && isResourceRentalEnabled
  if (payWithToken.enabled) {
    const isRentedForToken = isRented && payType === ETronResourceRentalPayType.Token
    const rent = isSwapTrxEnabled ? payTokenInfo?.totalAmount : payTokenInfo?.payTxFeeAmount
    const missing = toDecimal(tokenAmount)
      .plus((isRentedForToken && rent) || 0)
      .minus(payWithToken.balance)
    return {
      isInsufficientNativeBalance: false,
      isInsufficientTokenBalance: missing.gt(0),
      isAmountAboveBalance: toDecimal(tokenAmount).gt(payWithToken.balance),
      fillUpTokenBalance: roundUp(missing),
    }
  }
  const isRentedForCoins = isRented && payType === ETronResourceRentalPayType.Native
  const wholeFee = toDecimal((isRentedForCoins && payTokenInfo?.totalAmount) || fee)
  const missing = toDecimal(amountToUpdate).plus(wholeFee).plus(extraFee).minus(balance)
  return {
    isInsufficientTokenBalance: false,
    isInsufficientNativeBalance: missing.gt(0) && !isMaxSend && !isPsbt,
    isAmountAboveBalance: toDecimal(amountToUpdate).gt(balance),
    fillUpNativeBalance: roundUp(missing),
    isBaseOnEstimateMaxFee: !wholeFee.eq(leastFee),
    maxFeeNative: roundUp(wholeFee),
  }
}
