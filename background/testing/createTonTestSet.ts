/*
 * Runs a simulated TON chain for the wallet's requests and prepares a payment on it through the
 * wallet's own services. The payment is built, its fee estimated and written into it, and the
 * result is ready for signing. The check that the confirmation makes is returned as a function,
 * not run.
 */
import { vi } from 'vitest'
import { calculateFeeForSend } from '@chains/display'
import type { SendSelectedFeeInfo } from '@shared/types/sendSelectedFeeInfo'
import { ESendPreCheckTimingEnum } from '@shared/enums/sendPreCheckTiming'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { TransferInfo } from '@shared/types/transferInfo'
import { startTon } from '../../tests/support/ton/startTon'
import { carryServerRequests } from './carryServerRequests'
import type { TestAccount } from './createWalletTestSet'

/** TON's machine behind the real wallet server. */
export async function startTonTestChain() {
  const ton = await startTon()
  const carry = carryServerRequests(ton.server)
  const stop = async () => {
    // All spies of the test file go, including those that a test has set itself.
    vi.restoreAllMocks()
    await ton.stop()
  }
  return { ...ton, carry, stop }
}

/** As the send page and the confirmation do it, up to the signature. */
export async function prepareTonPayment({
  backgroundApi: { serviceAccount, serviceAccountProfile, serviceGas, serviceSend, serviceToken },
  account,
  tokenAddress: tokenIdOnNetwork = '',
  isMaxSend,
  ...transfer
}: TestAccount & Pick<TransferInfo, 'to' | 'amount' | 'memo' | 'isMaxSend'> & { tokenAddress?: string }) {
  const { address: from } = await serviceAccount.getAccount(account)
  const tokenInfo = (await serviceToken.getToken({ ...account, tokenIdOnNetwork })) ?? undefined
  const unsignedTx = await serviceSend.prepareSendConfirmUnsignedTx({
    ...account,
    transfersInfo: [{ from, ...transfer, isMaxSend, tokenInfo }],
    isInternalTransfer: true,
    withUuid: true,
  })
  const { encodedTx } = await serviceGas.buildEstimateFeeParams({
    ...account,
    encodedTx: unsignedTx.encodedTx,
  })
  const { common } = await serviceGas.estimateFee({ ...account, encodedTx, accountAddress: from })
  // One fee object serves three times: for the maximum amount, for the update and for sending, so
  // the three can't disagree.
  const fee: SendSelectedFeeInfo = {
    feeInfo: { common },
    ...calculateFeeForSend({ feeInfo: { common }, nativeTokenPrice: 0 }),
  }
  const { balanceParsed = '0' } = await serviceAccountProfile.fetchAccountDetails(account)
  // With 5 TON and a fee of 0.01 this is 4.99. It is worked out for every payment but handed on
  // for a maximum send alone; otherwise the amount stays as it was asked for.
  const maxSendAmount = toDecimal(balanceParsed).minus(fee.totalNative).toFixed()
  const unsignedTxs = await serviceSend.updateUnSignedTxBeforeSending({
    ...account,
    unsignedTxs: [unsignedTx],
    feeInfos: [fee],
    nativeAmountInfo: isMaxSend ? { maxSendAmount } : undefined,
  })
  const send = { ...account, unsignedTxs, feeInfos: [fee] }
  // The test decides when to check, so it can change the chain's state between preparing and
  // checking. The check gets the same transactions and fees that are to be sent.
  const check = () =>
    serviceSend.precheckUnsignedTxs({ ...send, precheckTiming: ESendPreCheckTimingEnum.Confirm })
  return { send, check, fee: fee.totalNative }
}
