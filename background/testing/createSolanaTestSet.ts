/*
 * Runs a local Solana chain whose server is handed to the wallet's request carrier, and takes a
 * payment through the wallet's own services as far as the last step before sending. The
 * preparation builds the transaction, has its fee estimated, and then writes the chosen fee back
 * into a copy of it. What comes back has two halves: the arguments for sending, and the texts for
 * amount and fee that a test can compare with what the chain did.
 */
import { ed25519 } from '@noble/curves/ed25519.js'
import { base58 } from '@scure/base'
import { vi } from 'vitest'
import { calculateFeeForSend } from '@chains/display'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { SendSelectedFeeInfo } from '@shared/types/sendSelectedFeeInfo'
import type { TransferInfo } from '@shared/types/transferInfo'
import { startSolana } from '../../tests/support/startSolana'
import { carryServerRequests } from './carryServerRequests'
import type { TestAccount } from './createWalletTestSet'

/** The local Solana chain behind the real wallet server. */
export async function startSolanaTestChain() {
  const solana = await startSolana()
  const carry = carryServerRequests(solana.server)
  const stop = async () => {
    // This restores the spies of the whole test file, not just this chain's, so a test that goes
    // on after stopping must set its own again.
    vi.restoreAllMocks()
    await solana.stop()
  }
  return { ...solana, carry, stop }
}

/** Of somebody who has nothing yet. */
export const createAddress = (): string =>
  base58.encode(ed25519.getPublicKey(ed25519.utils.randomSecretKey()))

/** As the send page and the confirmation do it, up to the press of "confirm". `shown` is what the user agrees to. */
export async function prepareSolanaPayment({
  backgroundApi: { serviceAccount, serviceAccountProfile, serviceGas, serviceSend, serviceToken },
  account,
  tokenAddress: tokenIdOnNetwork = '',
  feeLevel = 1,
  uuid,
  isMaxSend,
  ...transfer
}: TestAccount &
  Pick<TransferInfo, 'to' | 'amount' | 'isMaxSend'> & {
    tokenAddress?: string
    feeLevel?: number
    uuid?: string
  }) {
  const { address: from } = await serviceAccount.getAccount(account)
  const tokenInfo = (await serviceToken.getToken({ ...account, tokenIdOnNetwork })) ?? undefined
  const prepared = await serviceSend.prepareSendConfirmUnsignedTx({
    ...account,
    transfersInfo: [{ from, ...transfer, isMaxSend, tokenInfo }],
    isInternalTransfer: true,
    withUuid: true,
  })
  // A given uuid replaces the prepared one, which lets a test send two payments under the same
  // uuid. Without it the prepared one stays.
  const unsignedTx = { ...prepared, ...(uuid && { uuid }) }
  const { encodedTx, estimateFeeParams } = await serviceGas.buildEstimateFeeParams({
    ...account,
    encodedTx: unsignedTx.encodedTx,
  })
  const { common, feeSol } = await serviceGas.estimateFee({ ...account, encodedTx, accountAddress: from })
  // The level is an index into the estimates, so the default of 1 takes the second; a level that
  // isn't there leaves feeSol undefined.
  const feeInfo = { common, feeSol: feeSol?.[feeLevel] }
  const fee: SendSelectedFeeInfo = {
    feeInfo,
    ...calculateFeeForSend({ feeInfo, estimateFeeParams, nativeTokenPrice: 0 }),
  }
  const { balanceParsed = '0' } = await serviceAccountProfile.fetchAccountDetails(account)
  // The whole balance less the fee: 2 SOL with a fee of 0.000005 shows 1.999995.
  const amount = isMaxSend ? toDecimal(balanceParsed).minus(fee.totalNative).toFixed() : transfer.amount
  const unsignedTxs = await serviceSend.updateUnSignedTxBeforeSending({
    ...account,
    // The update writes into what it gets.
    unsignedTxs: [structuredClone(unsignedTx)],
    feeInfos: [fee],
    nativeAmountInfo: isMaxSend ? { maxSendAmount: amount } : undefined,
  })
  return { send: { ...account, unsignedTxs, feeInfos: [fee] }, shown: { amount, fee: fee.totalNative } }
}
