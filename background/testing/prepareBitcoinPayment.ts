import { calculateFeeForSend, getSpendableAmount, isCoinTx } from '@chains/display'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { FeeInfoUnit } from '@shared/types/feeInfoUnit'
import type { SendSelectedFeeInfo } from '@shared/types/sendSelectedFeeInfo'
import type { TransferInfo } from '@shared/types/transferInfo'
import type { TestAccount } from './createWalletTestSet'

/** Like `preparePayment`, with a fee rate that the user typed. */
export async function prepareBitcoinPayment({
  backgroundApi: { serviceAccount, serviceGas, serviceSend },
  account,
  feeRate,
  uuid,
  ...transfer
}: TestAccount &
  Pick<TransferInfo, 'to' | 'amount' | 'isMaxSend' | 'opReturn'> & { feeRate: string; uuid?: string }) {
  const { address: from } = await serviceAccount.getAccount(account)
  const prepared = await serviceSend.prepareSendConfirmUnsignedTx({
    ...account,
    transfersInfo: [{ from, ...transfer }],
    isInternalTransfer: true,
    withUuid: true,
  })
  const unsignedTx = { ...prepared, ...(uuid && { uuid }) }
  const request = await serviceGas.buildEstimateFeeParams({ ...account, encodedTx: unsignedTx.encodedTx })
  const { common } = await serviceGas.estimateFee({ ...account, ...request, accountAddress: from })
  const feeInfo: FeeInfoUnit = { common, feeUTXO: { feeRate } }
  const coinTx = isCoinTx(unsignedTx.encodedTx) ? unsignedTx.encodedTx : undefined
  const fee: SendSelectedFeeInfo = {
    feeInfo,
    ...calculateFeeForSend({ feeInfo, coinTx, nativeTokenPrice: 0 }),
  }
  const spendable = getSpendableAmount({ feeInfo, coinTx }) ?? '0'
  const amount = transfer.isMaxSend ? toDecimal(spendable).minus(fee.totalNative).toFixed() : transfer.amount
  const unsignedTxs = await serviceSend.updateUnSignedTxBeforeSending({
    ...account,
    // The update writes into what it gets.
    unsignedTxs: [structuredClone(unsignedTx)],
    feeInfos: [fee],
  })
  return { send: { ...account, unsignedTxs, feeInfos: [fee] }, shown: { amount, fee: fee.totalNative } }
}
