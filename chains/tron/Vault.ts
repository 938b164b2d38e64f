/*
 * Builds, adjusts, renews and describes Tron transactions for one account. A transfer or approval
 * is first planned as a step with its amount in smallest units, and the client makes the
 * transaction from that. When the user changes an amount, the step is read back out of the
 * transaction and built anew. Two hooks see to energy, one before the user confirms and one before
 * sending. Transactions of sites and those already signed are not renewed.
 */
import { MaxUint256 } from 'ethers'
import { buildMemoComponent } from '@chains/display'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { ESwapTabSwitchType } from '@shared/enums/swap'
import { InsufficientBalance, InvalidAddress, KelvraInternalError, KelvraLocalError } from '@shared/errors'
import { checkIsDefined } from '@shared/helpers/checkIsDefined'
import { hexHelpers } from '@shared/helpers/hexHelpers'
import { parseAmount } from '@shared/numbers/parseAmount'
import { writeAmount } from '@shared/numbers/writeAmount'
import type { ApproveInfo } from '@shared/types/approveInfo'
import type { DecodedTx, DecodedTxAction } from '@shared/types/decodedTx'
import type { TransferInfo } from '@shared/types/transferInfo'
import type { UnsignedTx } from '@shared/types/unsignedTx'
import type { TronResourceRentalInfo } from '@shared/types/unsignedTxUpdates'
import { identifyWork } from '../base/actions/identifyWork'
import { givesLeave } from '../base/contracts/givesLeave'
import { createKeyringMap } from '../base/keyrings/createKeyringMap'
import type {
  AddressValidation,
  BuildDecodedTxParams,
  BuildEncodedTxParams,
  SendHookParams,
  SwapCallParams,
  UpdateUnsignedTxParams,
} from '../base/types'
import { buildActions } from './actions/buildActions'
import { validateTronAddress } from './addresses/tronAddress'
import { readEncodedTx } from './transactions/encodedTx'
import type { TronEncodedTx } from './transactions/encodedTx'
import { scope } from './core/scope'
import { KeyringHardware } from './keyrings/KeyringHardware'
import { KeyringQr } from './keyrings/KeyringQr'
import { claimEnergy } from './resources/claimEnergy'
import { rentEnergy } from './resources/rentEnergy'
import { limitFee } from './transactions/limitFee'
import { orderStep } from './transactions/orderStep'
import { orderSwapCall } from './transactions/orderSwapCall'
import { renewTx } from './transactions/renewTx'
import { replaceCallData } from './transactions/replaceCallData'
import { readMemo } from './transactions/readMemo'
import { readStep } from './transactions/steps'
import type { TronStep } from './transactions/steps'
import { VaultNodeBase } from './VaultNodeBase'

/**
 * Reads the first contract alone. Without a step, `updateUnsignedTx` has nothing to rebuild and
 * leaves the amount as it is.
 */
const readStepOf = ({ encodedTx }: UnsignedTx): TronStep | undefined =>
  readStep(readEncodedTx(encodedTx).raw_data.contract?.[0])

/** Those of the wallet's own screens. */
const isOwnTx = ({ transfersInfo = [], approveInfo, swapInfo, stakingInfo }: UnsignedTx): boolean =>
  transfersInfo.length > 0 || [approveInfo, swapInfo, stakingInfo].some(Boolean)

/** Works with Tron. */
export class Vault extends VaultNodeBase {
  override readonly keyringMap = createKeyringMap({ scope, qr: KeyringQr, hw: KeyringHardware })

  override async validateAddress(text: string): Promise<AddressValidation> {
    return validateTronAddress(text)
  }

  override async buildEncodedTx({
    transfersInfo = [],
    approveInfo,
  }: BuildEncodedTxParams): Promise<TronEncodedTx> {
    const [transfer, ...others] = transfersInfo
    // Throws rather than paying the first recipient and silently dropping the others.
    if (others.length > 0) throw new KelvraLocalError('A Tron transaction has one recipient')
    // A transfer goes before an approval if both are given; with neither there is nothing to
    // build.
    if (transfer) return this.buildTx(await this.planTransfer(transfer))
    if (approveInfo) return this.buildTx(await this.planApproval(approveInfo))
    throw new KelvraInternalError()
  }

  override async checkIsContract(address: string): Promise<boolean> {
    return this.client.hasCode(address)
  }

  /**
   * Whoever is to spend an allowance has to call the token's contract by code of its own, so
   * having code decides.
   */
  protected override async checkCanSpend(address: string): Promise<boolean> {
    return this.checkIsContract(address)
  }

  override async buildOkxSwapEncodedTx({ okxTx, type }: SwapCallParams): Promise<TronEncodedTx> {
    const isBridge = type === ESwapTabSwitchType.BRIDGE
    const encodedTx = await this.client.buildTx(orderSwapCall({ okxTx, isBridge }))
    // A bridge's transaction stays as the client built it. For other swaps the call data of
    // `okxTx` takes the place of the built one, without its 0x.
    return isBridge ? encodedTx : replaceCallData({ encodedTx, data: hexHelpers.stripHexPrefix(okxTx.data) })
  }

  /**
   * Changes the object it is given and returns the same one. The order matters: a rebuild knows
   * only the step, so a fee limit set before it would be lost.
   */
  override async updateUnsignedTx({
    unsignedTx,
    feeInfo,
    nativeAmountInfo,
    tokenApproveInfo,
  }: UpdateUnsignedTxParams): Promise<UnsignedTx> {
    const step = readStepOf(unsignedTx)
    const newUnits = step && (await this.readNewUnits({ step, nativeAmountInfo, tokenApproveInfo }))
    // Compared with undefined because 0n is a real choice: an allowance of '0' takes an approval
    // back.
    if (step && newUnits !== undefined) {
      unsignedTx.encodedTx = await this.buildTx({ ...step, units: newUnits })
    }
    const { approveInfo } = unsignedTx
    if (approveInfo && tokenApproveInfo?.allowance) {
      const { allowance: amount, isUnlimited: isMax } = tokenApproveInfo
      // Keeps the approval's record in line with the rebuilt call. It is a new object, so holders
      // of the old one don't see it change.
      unsignedTx.approveInfo = { ...approveInfo, amount, isMax }
    }
    // Read afresh, since the rebuild above may have replaced the transaction.
    const encodedTx = readEncodedTx(unsignedTx.encodedTx)
    const isCall = encodedTx.raw_data.contract?.[0]?.type === 'TriggerSmartContract'
    // What somebody else has signed already has to stay as it is.
    if (feeInfo && isCall && isOwnTx(unsignedTx) && !encodedTx.signature) {
      unsignedTx.encodedTx = limitFee({ encodedTx, feeInfo })
    }
    return unsignedTx
  }

  override async preActionsBeforeConfirm({
    accountId,
    networkId,
    unsignedTxs: [unsignedTx],
  }: SendHookParams): Promise<Record<string, unknown> | undefined> {
    // A watching account has no key to sign with, so energy would be claimed for nothing.
    if (!unsignedTx || accountHelpers.isWatchingAccount({ accountId })) return undefined
    const { encodedTx } = unsignedTx
    // A plain payment of coins runs no contract and needs no energy.
    if (readEncodedTx(encodedTx).raw_data.contract?.[0]?.type === 'TransferContract') return undefined
    const { backgroundApi } = this
    const accountAddress = await this.getAccountAddress()
    const { isTestnet } = await this.getNetwork()
    const claim = { backgroundApi, accountId, networkId, accountAddress, encodedTx, isTestnet }
    // Without it, the account pays for the energy.
    return claimEnergy(claim).catch(() => undefined)
  }

  override async preActionsBeforeSending({
    accountId,
    networkId,
    unsignedTxs: [unsignedTx],
    tronResourceRentalInfo: rental,
  }: SendHookParams & { tronResourceRentalInfo?: TronResourceRentalInfo }): Promise<
    { preSendTx: { txid: string } } | undefined
  > {
    // The rental must be both needed and switched on; otherwise no transaction goes ahead of this
    // one.
    if (!unsignedTx || !rental?.isResourceRentalNeeded || !rental.isResourceRentalEnabled) return undefined
    const { backgroundApi, client } = this
    const { isTestnet, decimals } = await this.getNetwork()
    // No token means the coin itself. A token's decimals are never replaced by the coin's, as that
    // could shift the amount by powers of ten.
    const getDecimals = async (token?: string) =>
      token ? checkIsDefined((await this.getToken(token))?.decimals) : decimals
    const payer = { accountAddress: await this.getAccountAddress(), isTestnet, getDecimals }
    // Ties the rental to this one send; the transaction's own id stands in where there is no
    // `uuid`.
    const sendId = unsignedTx.uuid ?? readEncodedTx(unsignedTx.encodedTx).txID
    const txid = await rentEnergy({ backgroundApi, client, accountId, networkId, payer, rental, sendId })
    return { preSendTx: { txid } }
  }

  /** A site's transaction stays the one that the site knows it by. */
  override async renewUnsignedTx(unsignedTx: UnsignedTx): Promise<UnsignedTx> {
    if (!isOwnTx(unsignedTx)) return unsignedTx
    const { accountId, networkId, backgroundApi } = this
    const accountAddress = await this.getAccountAddress()
    const encodedTx = readEncodedTx(unsignedTx.encodedTx)
    // What somebody else has signed already has to stay as it is, too.
    if (encodedTx.signature) return unsignedTx
    // Signing on a device or by QR code takes longer, so the lifetime is asked for with that in
    // mind.
    const isSlow = accountHelpers.isHwOrQrAccount({ accountId })
    const lifetime = await this.client.getLifetime({ isSlow })
    const { payments } = await backgroundApi.simpleDb.localHistory.getAccount({ networkId, accountAddress })
    // A Tron id is the hash of the raw data, so two equal payments with equal times would share
    // one. The renewal therefore gets the ids that the local history holds already.
    const takenTxids = Object.values(payments).map(({ signedTx }) => signedTx.txid)
    // A copy, unlike in `updateUnsignedTx`: the transaction passed in keeps its old times.
    return { ...unsignedTx, encodedTx: renewTx({ encodedTx, lifetime, takenTxids }) }
  }

  override async buildDecodedTx({
    unsignedTx,
    saveToLocalHistory,
  }: BuildDecodedTxParams): Promise<DecodedTx> {
    const { txID, raw_data } = readEncodedTx(unsignedTx.encodedTx)
    const owner = await this.getAccountAddress()
    const { to, actions } = await this.describeActions(unsignedTx)
    const memo = readMemo(raw_data)
    // `extraInfo` carries one of two things: the expiration when the result goes into the local
    // history, otherwise the fee limit, which is null where `readFeeLimit` has none to show. The
    // display part is added only if there is a memo.
    return this.createDecodedTx({
      txid: txID,
      owner,
      to,
      actions,
      encodedTx: unsignedTx.encodedTx,
      workId: identifyWork(raw_data.contract),
      extraInfo: saveToLocalHistory
        ? { expiration: raw_data.expiration }
        : await this.readFeeLimit(unsignedTx),
      ...(memo && { txDisplay: { title: '', components: [buildMemoComponent({ memo })], alerts: [] } }),
    })
  }

  override async takesUnordered({ unsignedTx }: { unsignedTx: UnsignedTx }): Promise<boolean> {
    const [contract] = readEncodedTx(unsignedTx.encodedTx).raw_data.contract ?? []
    // Anything but a contract call is false, and so is a transaction without contracts. Tron keeps
    // call data without the 0x that is put in front here.
    return contract?.type === 'TriggerSmartContract' && givesLeave(`0x${contract.parameter.value.data}`)
  }

  /** A site's contract may use it up, whatever the estimate says. The wallet keeps its own near the fee. */
  private async readFeeLimit(
    unsignedTx: UnsignedTx,
  ): Promise<{ feeLimit: { amount: string; symbol: string } } | null> {
    const { fee_limit = 0, contract } = readEncodedTx(unsignedTx.encodedTx).raw_data
    if (isOwnTx(unsignedTx) || contract?.[0]?.type !== 'TriggerSmartContract') return null
    const { symbol, decimals } = await this.getNetwork()
    // With six decimals, a limit of 100000000 units is shown as 100.
    return { feeLimit: { amount: writeAmount({ units: BigInt(fee_limit), decimals }), symbol } }
  }

  /**
   * Transfers, approvals and changed amounts all pass through here, so a lack of coins is reported
   * in the same way for each.
   */
  private async buildTx(step: TronStep): Promise<TronEncodedTx> {
    try {
      // The `await` has to stay: a promise returned as it is would reject outside the `try`, and
      // the `catch` would never see it.
      return await this.client.buildTx(orderStep({ from: await this.getAccountAddress(), step }))
    } catch (error) {
      // Recognized by the end of the message alone; an error in other words is thrown on
      // unchanged.
      if (!(error instanceof Error) || !error.message.endsWith('balance is not sufficient.')) throw error
      const { symbol } = await this.getNetwork()
      throw new InsufficientBalance({ info: { symbol } })
    }
  }

  private async planTransfer({ to, amount, tokenInfo }: TransferInfo): Promise<TronStep> {
    if (!to) throw new KelvraLocalError('buildEncodedTx ERROR: transferInfo.to is missing')
    if (!tokenInfo) throw new KelvraLocalError('buildEncodedTx ERROR: transferInfo.tokenInfo is missing')
    const { isValid, normalizedAddress } = await this.validateAddress(to)
    if (!isValid) throw new InvalidAddress()
    const { isNative, address: token, decimals } = tokenInfo
    // Uses the address as the check returned it, not as it was typed. An amount of '1.5' with six
    // decimals becomes 1500000n.
    const payment = { to: normalizedAddress, units: parseAmount({ amount, decimals }) }
    return isNative ? { kind: 'pay', ...payment } : { kind: 'transfer', token, ...payment }
  }

  private async planApproval({ spender, amount, isMax, tokenInfo }: ApproveInfo): Promise<TronStep> {
    if (!tokenInfo) throw new KelvraLocalError('buildEncodedTx ERROR: approveInfo.tokenInfo is missing')
    const { address: token, decimals } = tokenInfo
    // Unlimited is the largest uint256, 2 ** 256 - 1, and `amount` is then not read.
    const units = isMax ? MaxUint256 : parseAmount({ amount, decimals })
    return { kind: 'approve', token, to: spender, units }
  }

  /** What the user chose in place of an amount. Who can't tell must throw: the old one would be signed. */
  private async readNewUnits({
    step,
    nativeAmountInfo,
    tokenApproveInfo,
  }: Pick<UpdateUnsignedTxParams, 'nativeAmountInfo' | 'tokenApproveInfo'> & {
    step: TronStep
  }): Promise<bigint | undefined> {
    // Applies to coins only; a token transfer falls through to undefined, which leaves its amount
    // alone.
    if (step.kind === 'pay' && nativeAmountInfo?.maxSendAmount) {
      const { decimals } = await this.getNetwork()
      return parseAmount({ amount: nativeAmountInfo.maxSendAmount, decimals })
    }
    if (step.kind !== 'approve' || !tokenApproveInfo) return undefined
    const { allowance, isUnlimited } = tokenApproveInfo
    // Asked before the allowance, so unlimited wins over a number given beside it.
    if (isUnlimited) return MaxUint256
    if (!allowance) return undefined
    // The step holds units but no decimals, so the token has to be looked up. An allowance of '5'
    // is 5000000n with six decimals, but 5 * 10 ** 18 with eighteen.
    const token = await this.getToken(step.token)
    if (!token) throw new KelvraLocalError('The token of this approval is unknown')
    return parseAmount({ amount: allowance, decimals: token.decimals })
  }

  private async describeActions({
    encodedTx,
    swapInfo,
    stakingInfo,
  }: UnsignedTx): Promise<{ to: string; actions: DecodedTxAction[] }> {
    const from = await this.getAccountAddress()
    const { to, actions } = await buildActions({
      contract: readEncodedTx(encodedTx).raw_data.contract?.[0],
      from,
      network: await this.getNetwork(),
      getToken: this.getToken,
      buildTransfer: this.buildTransferAction,
    })
    // For the wallet's own swaps and stakes, one action made from their info replaces those read
    // from the contract, and only the recipient is kept. A swap goes first if both are set.
    if (swapInfo)
      return { to, actions: [await this.buildInternalSwapAction({ swapInfo, swapToAddress: to })] }
    if (!stakingInfo) return { to, actions }
    const staking = { stakingInfo, accountAddress: from, stakingToAddress: to }
    return { to, actions: [await this.buildInternalStakingAction(staking)] }
  }
}
