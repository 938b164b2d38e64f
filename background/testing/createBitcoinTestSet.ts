import { vi } from 'vitest'
import { calculateFeeForSend, getSpendableAmount, isCoinTx } from '@chains/display'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { FeeInfoUnit } from '@shared/types/feeInfoUnit'
import type { SendSelectedFeeInfo } from '@shared/types/sendSelectedFeeInfo'
import type { TransferInfo } from '@shared/types/transferInfo'
import { startBitcoin } from '../../tests/support/startBitcoin'
import { carryServerRequests } from './carryServerRequests'
import { createWalletTestSet } from './createWalletTestSet'
import type { TestAccount } from './createWalletTestSet'

/** The local Bitcoin chain, where blocks come when the test wants one, behind the real wallet server. */
export async function startBitcoinTestChain() {
  const bitcoin = await startBitcoin()
  const carry = carryServerRequests(bitcoin.server)
  const stop = async () => {
    vi.restoreAllMocks()
    await bitcoin.stop()
  }
  return { ...bitcoin, carry, stop }
}

/** Each account of the wallet begins with one coin. */
export const createBitcoinTestSet = createWalletTestSet

export type BitcoinAccount = TestAccount

/** As the send page and the confirmation do it, up to the press of "confirm". `shown` is what the user agrees to. */
export async function prepareBitcoinPayment({
  backgroundApi: { serviceAccount, serviceGas, serviceSend },
  account,
  feeRate,
  uuid,
  ...transfer
}: BitcoinAccount &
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
