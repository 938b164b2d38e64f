import { calculateFeeForSend } from '@chains/display'
import { KelvraError } from '@shared/errors'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { FeeInfoUnit } from '@shared/types/feeInfoUnit'
import { writeEncodedTx } from './encodedTx'
import type { TronEncodedTx } from './encodedTx'

/** In sun: the most that the network has asked for a unit of energy so far. */
const ENERGY_PRICE = 420
/** A recipient who has spent the last of a token meanwhile doubles what is needed. Too little, and all of it is lost. */
const MARGIN = 3

/**
 * A contract call costs as much as its limit allows, whatever fee was shown. The limit also counts the energy that the
 * account has and needn't pay for.
 */
export function limitFee({
  encodedTx,
  feeInfo,
}: {
  encodedTx: TronEncodedTx
  feeInfo: FeeInfoUnit
}): TronEncodedTx {
  const { requiredEnergy = 0, accountInfo } = feeInfo.feeTron ?? {}
  // No contract works for nothing.
  if (!requiredEnergy) {
    const message = appLocale.intl.formatMessage({ id: ETranslations.send_estimated_gas_failure })
    throw new KelvraError({ message })
  }
  const ownEnergy = accountInfo
    ? (accountInfo.energyTotal ?? 0) - (accountInfo.energyUsed ?? 0)
    : requiredEnergy
  const { totalNative } = calculateFeeForSend({ feeInfo, nativeTokenPrice: 0 })
  const most = toDecimal(totalNative)
    .shiftedBy(feeInfo.common.nativeDecimals)
    .plus(Math.max(0, Math.min(ownEnergy, requiredEnergy)) * ENERGY_PRICE)
    .times(MARGIN)
    .integerValue()
    .toNumber()
  const { raw_data } = encodedTx
  return (raw_data.fee_limit ?? 0) > most ? writeEncodedTx({ ...raw_data, fee_limit: most }) : encodedTx
}
