import { calculateFeeForSend, listFeeLevels } from '@chains/display'
import { ESendPreCheckTimingEnum } from '@shared/enums/sendPreCheckTiming'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { EstimateFeeResult } from '@shared/types/estimateFeeResult'
import type { FeeInfoUnit } from '@shared/types/feeInfoUnit'
import type { SendSelectedFeeInfo } from '@shared/types/sendSelectedFeeInfo'
import type { TransferInfo } from '@shared/types/transferInfo'
import type { UnsignedTx } from '@shared/types/unsignedTx'
import type { TestAccount } from './createWalletTestSet'

/** The wanted one, or the last. */
const pickLevel = (estimate: EstimateFeeResult, feeLevel: number): FeeInfoUnit => {
  const levels = listFeeLevels(estimate, { allowZeroFee: true })
  return levels[Math.min(feeLevel, levels.length - 1)] ?? { common: estimate.common }
}

/** What the confirmation offers by itself. */
export async function chooseFee({
  backgroundApi: { serviceGas },
  account,
  from,
  unsignedTx,
  feeLevel = 1,
  precedingTxs,
}: TestAccount & {
  from: string
  unsignedTx: UnsignedTx
  feeLevel?: number
  precedingTxs?: unknown[]
}): Promise<SendSelectedFeeInfo> {
  const { encodedTx, estimateFeeParams } = await serviceGas.buildEstimateFeeParams({
    ...account,
    encodedTx: unsignedTx.encodedTx,
  })
  const estimate = await serviceGas.estimateFee({ ...account, encodedTx, accountAddress: from, precedingTxs })
  const feeInfo = pickLevel(estimate, feeLevel)
  const { txSize } = unsignedTx
  return { feeInfo, ...calculateFeeForSend({ feeInfo, estimateFeeParams, txSize, nativeTokenPrice: 0 }) }
}

/**
 * As the send page and the confirmation do it, up to the press of "confirm", on any chain. `shown` is what the user
 * agrees to. Give the `uuid` of an earlier one to ask for the same payment again.
 */
export async function preparePayment({
  backgroundApi,
  account,
  tokenAddress,
  feeLevel,
  uuid,
  isMaxSend,
  ...transfer
}: TestAccount &
  Omit<TransferInfo, 'from' | 'tokenInfo'> & { tokenAddress?: string; feeLevel?: number; uuid?: string }) {
  const { serviceAccount, serviceAccountProfile, serviceSend, serviceToken } = backgroundApi
  const { address: from } = await serviceAccount.getAccount(account)
  const coinAddress = await serviceToken.getNativeTokenAddress(account)
  const tokenIdOnNetwork = tokenAddress ?? coinAddress
  const tokenInfo = (await serviceToken.getToken({ ...account, tokenIdOnNetwork })) ?? undefined
  const prepared = await serviceSend.prepareSendConfirmUnsignedTx({
    ...account,
    transfersInfo: [{ from, ...transfer, isMaxSend, tokenInfo }],
    isInternalTransfer: true,
    withUuid: true,
  })
  const unsignedTx = { ...prepared, ...(uuid && { uuid }) }
  const fee = await chooseFee({ backgroundApi, account, from, unsignedTx, feeLevel })
  const isMaxCoinSend = isMaxSend && tokenIdOnNetwork === coinAddress
  const { balanceParsed = '0' } = await serviceAccountProfile.fetchAccountDetails(account)
  const maxSendAmount = toDecimal(prepared.spendable ?? balanceParsed)
    .minus(fee.totalNative)
    .toFixed()
  const amount = isMaxCoinSend ? maxSendAmount : transfer.amount
  const unsignedTxs = await serviceSend.updateUnSignedTxBeforeSending({
    ...account,
    // The update writes into what it gets.
    unsignedTxs: [structuredClone(unsignedTx)],
    feeInfos: [fee],
    nativeAmountInfo: isMaxCoinSend ? { maxSendAmount } : undefined,
  })
  const send = { ...account, unsignedTxs, feeInfos: [fee] }
  const check = () =>
    serviceSend.precheckUnsignedTxs({ ...send, precheckTiming: ESendPreCheckTimingEnum.Confirm })
  return { send, check, shown: { amount, fee: fee.totalNative } }
}
