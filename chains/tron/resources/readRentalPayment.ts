/*
 * Checks the transaction that a rental provider wants signed against what the user agreed to. It
 * reads the first contract as a step, compares its coin and amount, then writes the step again
 * from the user's own address and has readBuiltTx compare the two. Whatever the step doesn't hold,
 * such as a memo or another sender, shows up there as another transaction.
 */
import { tronTokenAddressMainnet, tronTokenAddressTestnet } from '@shared/constants/tronResources'
import { ETronResourceRentalPayType } from '@shared/enums/tronResourceRental'
import { KelvraLocalError } from '@shared/errors'
import { toDecimal } from '@shared/numbers/toDecimal'
import { writeAmount } from '@shared/numbers/writeAmount'
import type { TronResourceRentalInfo } from '@shared/types/unsignedTxUpdates'
import type { TronEncodedTx } from '../transactions/encodedTx'
import { readEncodedTx } from '../transactions/encodedTx'
import { readBuiltTx } from '../core/readBuiltTx'
import { MAX_FEE_LIMIT } from '../transactions/orderStep'
import { readStep, writeStep } from '../transactions/steps'

export type RentalPayer = {
  accountAddress: string
  isTestnet: boolean
  /** Of the coin, or of a token by its contract. */
  getDecimals: (token?: string) => Promise<number>
}

/** The user agreed to a total in one coin. What the provider wants signed may be that payment and nothing else. */
export async function readRentalPayment({
  transaction,
  rental: { payType, isSwapTrxEnabled, payTokenInfo },
  payer: { accountAddress: from, isTestnet, getDecimals },
}: {
  transaction: unknown
  rental: TronResourceRentalInfo
  payer: RentalPayer
}): Promise<TronEncodedTx> {
  const step = readStep(readEncodedTx(transaction).raw_data.contract?.[0])
  const isPaidWithToken = payType === ETronResourceRentalPayType.Token
  const tokens: Record<string, string> = isTestnet ? tronTokenAddressTestnet : tronTokenAddressMainnet
  // The contract comes from the app's own list by symbol, not from the provider's transaction.
  const token = isPaidWithToken ? tokens[payTokenInfo?.symbol ?? ''] : undefined
  const isAgreedCoin = isPaidWithToken
    ? step?.kind === 'transfer' && step.token === token
    : step?.kind === 'pay'
  // A token payment without the swap has its own total. A missing total throws below, instead of
  // passing as no limit.
  const total =
    isPaidWithToken && !isSwapTrxEnabled ? payTokenInfo?.payTxFeeAmount : payTokenInfo?.totalAmount
  if (!step || !isAgreedCoin || !total) throw new KelvraLocalError('The provider asks for another payment')

  const amount = writeAmount({ units: step.units, decimals: await getDecimals(token) })
  // An upper bound: for a total of 10, 9.5 passes and 10.01 doesn't. The units are turned into an
  // amount first, because the total is one.
  if (toDecimal(amount).gt(total)) {
    throw new KelvraLocalError(`The provider asks for ${amount}, and not for ${total}`)
  }
  const contract = writeStep({ from, step })
  return readBuiltTx({ builtTx: transaction, contract, maxFeeLimit: MAX_FEE_LIMIT })
}
