/*
 * Builds EVM transactions from transfer, approval or wrap requests, adjusts them before signing,
 * and turns them into actions and warnings for display. A request passes through buildEncodedTx,
 * then _buildUnsignedTxFromEncodedTx, which refuses a transaction that leads nowhere;
 * updateUnsignedTx then edits the result in place, and buildDecodedTx describes it. Encoding and
 * decoding rules sit in the imported functions, while the class supplies what they need from the
 * network, the account and the background services. Transactions mostly arrive as unknown and go
 * through readEncodedTx before their fields are used.
 */
import { verifyMessage as recoverSigner } from 'ethers'
import type { EReplaceTxType } from '@shared/enums/decodedTx'
import { KelvraInternalError, KelvraLocalError, NotImplemented } from '@shared/errors'
import { readFields } from '@shared/helpers/readFields'
import type { DecodedTx, DecodedTxAction } from '@shared/types/decodedTx'
import type { EvmEncodedTx } from '@shared/types/evmEncodedTx'
import type { SwapOrderToSign } from '@shared/types/swapSignedOrder'
import type { TransferInfo } from '@shared/types/transferInfo'
import type { UnsignedTx } from '@shared/types/unsignedTx'
import { readOrder } from '../base/actions/readOrder'
import { createKeyringMap } from '../base/keyrings/createKeyringMap'
import type {
  AddressValidation,
  BuildDecodedTxParams,
  BuildEncodedTxParams,
  SwapCall,
  UpdateUnsignedTxParams,
  VerifyMessageParams,
} from '../base/types'
import type { ActionContext } from './actions/ActionContext'
import { addHiddenPayment } from './actions/addHiddenPayment'
import { buildActions } from './actions/buildActions'
import { canBeEarnOrder } from './actions/canBeEarnOrder'
import { canBeSwap } from './actions/canBeSwap'
import { findSentNft } from './actions/findSentNft'
import { listWarnings } from './actions/listWarnings'
import { showStakeDelay } from './actions/showStakeDelay'
import { takesUnordered } from './actions/takesUnordered'
import { checkIsEmptyData } from './decoder/checkIsEmptyData'
import { EVMContractDecoder } from './decoder/EVMContractDecoder'
import { parseToNativeTx } from './decoder/parseToNativeTx'
import { checkIsEarnCall } from './decoder/readEarnCall'
import { readRecipient } from './decoder/readRecipient'
import { readSwapCall } from './decoder/readSwapCall'
import { scope } from './core/scope'
import { identifyOrder } from './orders/identifyOrder'
import { KeyringHardware } from './keyrings/KeyringHardware'
import { KeyringQr } from './keyrings/KeyringQr'
import { attachFee } from './transactions/attachFee'
import { buildApprovalTx } from './transactions/buildApprovalTx'
import { buildFeeProbe } from './transactions/buildFeeProbe'
import { buildReplacementTx } from './transactions/buildReplacementTx'
import { buildTransferTx } from './transactions/buildTransferTx'
import { buildWrapTx } from './transactions/buildWrapTx'
import { lowerNativeAmount } from './transactions/lowerNativeAmount'
import { readEncodedTx } from './transactions/readEncodedTx'
import { rewriteApproval } from './transactions/rewriteApproval'
import { validateEvmAddress } from './addresses/validateEvmAddress'
import { VaultNodeBase } from './VaultNodeBase'

/** Works with every EVM network, also with those that the user adds. */
export class Vault extends VaultNodeBase {
  override readonly keyringMap = createKeyringMap({ scope, qr: KeyringQr, hw: KeyringHardware })

  override async validateAddress(address: string): Promise<AddressValidation> {
    return validateEvmAddress(address)
  }

  /**
   * Recovers the signing address from the signature and compares it with the claimed one, so no
   * public key is needed. Ethers hashes the message with the personal-message prefix, so a
   * signature over the bare text recovers some other address and gives false. It returns a
   * mixed-case checksum address, hence the lower-casing on both sides.
   */
  override async verifyMessage({
    message,
    address,
    signature,
  }: VerifyMessageParams): Promise<{ valid: boolean }> {
    try {
      return { valid: recoverSigner(message, signature).toLowerCase() === address.toLowerCase() }
    } catch {
      // Ethers throws on a malformed signature; callers get the same answer for it as for a wrong
      // signer, not a rejected promise.
      return { valid: false }
    }
  }

  /**
   * The first kind of request present wins: transfer, then approval, then wrap. Two or more
   * transfers are refused before the others are looked at, and an empty list counts as no
   * transfer.
   */
  override async buildEncodedTx({
    transfersInfo = [],
    approveInfo,
    wrappedInfo,
  }: BuildEncodedTxParams): Promise<EvmEncodedTx> {
    const [transferInfo, ...others] = transfersInfo
    if (others.length > 0) throw new NotImplemented('One transaction can pay one recipient only')
    if (transferInfo) {
      const { decimals } = await this.getNetwork()
      return buildTransferTx({ transferInfo, decimals })
    }
    if (approveInfo) return buildApprovalTx(approveInfo)
    if (wrappedInfo) return buildWrapTx({ wrappedInfo, decimals: (await this.getNetwork()).decimals })
    throw new KelvraInternalError()
  }

  override async _buildUnsignedTxFromEncodedTx({
    encodedTx,
    transfersInfo,
  }: {
    encodedTx: unknown
    transfersInfo?: TransferInfo[]
  }): Promise<UnsignedTx<EvmEncodedTx>> {
    // A missing recipient is accepted when there is call data, because that is how a contract is
    // deployed.
    const readTx = readEncodedTx(encodedTx)
    // It would create an empty contract, in which the coins are lost.
    if (!readTx.to && checkIsEmptyData(readTx.data)) {
      throw new KelvraLocalError('The transaction has no recipient')
    }
    // The nonce is held twice, here and inside encodedTx; updateUnsignedTx sets both together.
    return { encodedTx: readTx, nonce: readTx.nonce, transfersInfo }
  }

  /** Changes the transaction that it is given, all at once: half of it would be signed otherwise than shown. */
  override async updateUnsignedTx({
    unsignedTx,
    feeInfo,
    nonceInfo,
    nativeAmountInfo,
    tokenApproveInfo,
    dataInfo,
  }: UpdateUnsignedTxParams): Promise<UnsignedTx> {
    const { approveInfo, transfersInfo } = unsignedTx
    // Edits gather here and in the local encodedTx. The assignment to unsignedTx waits until the
    // last line, after every await, so a failed lookup leaves it without half of the edits.
    const changes: Partial<UnsignedTx> = {}
    let encodedTx = readEncodedTx(unsignedTx.encodedTx)

    // Tests for truthiness: the string '0' passes, so an allowance can be set to zero, while an
    // empty or absent one skips the step.
    if (tokenApproveInfo?.allowance) {
      // Passed as a function so that the token lookup, which can throw, runs only if the rewrite
      // asks for decimals.
      const getDecimals = () => this.getApprovedTokenDecimals({ encodedTx, approveInfo })
      const approval = await rewriteApproval({ encodedTx, tokenApproveInfo, getDecimals })
      const { allowance: amount, isUnlimited: isMax } = tokenApproveInfo
      // The approval record changes only when the call data was really rewritten, which keeps the
      // displayed amount in step with the signed one.
      if (approval && approveInfo) changes.approveInfo = { ...approveInfo, amount, isMax }
      encodedTx = approval ?? encodedTx
    }
    if (feeInfo) encodedTx = attachFee({ encodedTx, feeInfo })
    // Checks the object and not the number, so nonce 0, an account's first, is applied too.
    if (nonceInfo) {
      changes.nonce = nonceInfo.nonce
      encodedTx = { ...encodedTx, nonce: nonceInfo.nonce }
    }
    if (nativeAmountInfo?.maxSendAmount) {
      const { maxSendAmount } = nativeAmountInfo
      const { decimals } = await this.getNetwork()
      encodedTx = lowerNativeAmount({ encodedTx, transfersInfo, maxSendAmount, decimals })
    }
    // Replaces the call data whole and runs after the approval step, so given data wins over a
    // rewritten allowance.
    if (dataInfo) encodedTx = { ...encodedTx, data: dataInfo.data }
    // Returns the same object it was given, so whoever else holds a reference sees the new values.
    return Object.assign(unsignedTx, changes, { encodedTx })
  }

  override async buildDecodedTx({
    unsignedTx,
    transferPayload,
    isToContract,
  }: BuildDecodedTxParams): Promise<DecodedTx> {
    const { swapInfo, stakingInfo, approveInfo } = unsignedTx
    const encodedTx = readEncodedTx(unsignedTx.encodedTx)
    const accountAddress = await this.getAccountAddress()
    const actions = await this.describeActions({ unsignedTx, transferPayload, encodedTx, accountAddress })
    const alerts = listWarnings({ actions, data: encodedTx.data })
    // Depends on stakingInfo alone, even if describeActions chose to show the transaction as
    // something other than a staking order.
    const components = stakingInfo ? showStakeDelay({ actions, data: encodedTx.data }) : []
    // An empty sender falls back to the account, like a missing one. Swaps and staking count as
    // contract calls whatever the caller passed. With no alerts and no components the spread adds
    // nothing and txDisplay is absent; a single alert is enough to add it.
    return this.createDecodedTx({
      owner: accountAddress,
      signer: encodedTx.from || accountAddress,
      to: encodedTx.to,
      isToContract: isToContract || Boolean(swapInfo || stakingInfo),
      nonce: encodedTx.nonce ?? 0,
      actions,
      encodedTx,
      approveInfo,
      ...(alerts.length + components.length > 0 && { txDisplay: { title: '', components, alerts } }),
    })
  }

  /**
   * The bare name in the body is the imported function, not this method, so nothing recurses. The
   * same holds for takesUnordered and identifyOrder below.
   */
  override async readSwapCall(encodedTx: unknown): Promise<SwapCall | undefined> {
    return readSwapCall(readEncodedTx(encodedTx))
  }

  /** Transfers and approvals are shown as what they are. */
  override async hidesWork({
    encodedTx,
    stakingInfo,
  }: Pick<UnsignedTx, 'encodedTx' | 'stakingInfo'>): Promise<boolean> {
    const { data } = readFields(encodedTx)
    if (typeof data !== 'string' || checkIsEmptyData(data)) return false
    // A recognised earn call counts as explained only when stakingInfo comes with it; the same
    // data without stakingInfo gives true, unless it is a standard call.
    return !new EVMContractDecoder().isStandardCall({ data }) && !(stakingInfo && checkIsEarnCall(data))
  }

  override async takesUnordered({ unsignedTx }: { unsignedTx: UnsignedTx }): Promise<boolean> {
    const { networkId } = this
    return takesUnordered({
      networkId,
      tx: readEncodedTx(unsignedTx.encodedTx),
      order: readOrder(unsignedTx),
      isSwap: unsignedTx.swapInfo !== undefined,
    })
  }

  override async identifyOrder(order: SwapOrderToSign & { owner: string }): Promise<string> {
    return identifyOrder(order)
  }

  override async buildEstimateFeeParams({
    encodedTx,
  }: {
    encodedTx?: unknown
  }): Promise<{ encodedTx?: EvmEncodedTx }> {
    if (encodedTx == null) return { encodedTx: undefined }
    return { encodedTx: buildFeeProbe({ encodedTx: readEncodedTx(encodedTx), networkId: this.networkId }) }
  }

  /**
   * True if this nonce equals the lowest pending one: 7 against 7 passes, 8 against 7 does not.
   * Missing values count as 0, so with nothing pending nonce 0 passes and nonce 5 fails.
   */
  override async isEarliestLocalPendingTx({ encodedTx }: { encodedTx: unknown }): Promise<boolean> {
    const { networkId, backgroundApi } = this
    const minNonce = await backgroundApi.serviceHistory.getLocalHistoryMinPendingNonce({
      networkId,
      accountAddress: await this.getAccountAddress(),
    })
    return (readEncodedTx(encodedTx).nonce ?? 0) === (minNonce ?? 0)
  }

  override async buildReplaceEncodedTx(params: {
    decodedTx: DecodedTx
    replaceType: EReplaceTxType
  }): Promise<EvmEncodedTx> {
    return buildReplacementTx({
      ...params,
      accountAddress: await this.getAccountAddress(),
      // Handed over as a callback, so the password service is reached only if the replacement
      // needs something decrypted.
      decrypt: (text) => this.backgroundApi.servicePassword.decryptByInstanceId(text),
    })
  }

  /**
   * Tries the swap reading, then the staking one, then the general decoder. Attached swapInfo or
   * stakingInfo is a claim to be checked against the transaction, and failing the check leads on
   * to the next reading, not to an error.
   */
  private async describeActions({
    unsignedTx: { swapInfo, stakingInfo, transfersInfo },
    transferPayload,
    encodedTx,
    accountAddress,
  }: Omit<BuildDecodedTxParams, 'isToContract'> & {
    encodedTx: EvmEncodedTx
    accountAddress: string
  }): Promise<DecodedTxAction[]> {
    const { data, to = '' } = encodedTx
    const { accountId, networkId, backgroundApi } = this
    const account = { accountId, networkId }
    const [network, tx] = await Promise.all([this.getNetwork(), parseToNativeTx({ encodedTx })])
    const context: ActionContext = {
      tx: { ...tx, from: tx.from || accountAddress, to },
      accountAddress,
      network,
      transferPayload,
      getToken: this.getToken,
      // The transfer list stands in when the service returns null or undefined; an error from the
      // service is passed on.
      getNFT: async (nft) =>
        (await backgroundApi.serviceNFT.getNFT({ ...account, ...nft })) ??
        findSentNft({ transfersInfo, nft }),
    }
    // Whoever built it may have put a transfer or an approval in place of the order: that is shown as what it is.
    if (swapInfo && (await canBeSwap({ context, swapInfo }))) {
      // A recipient named in the call data takes precedence over the called contract, which may
      // just route the swap.
      const swapToAddress = readRecipient(data) ?? to
      const action = await this.buildInternalSwapAction({ swapInfo, swapData: data, swapToAddress })
      return [await addHiddenPayment({ context, action })]
    }
    const isOrder = stakingInfo && (await canBeEarnOrder({ context, stakingInfo }))
    // A staking order for which findOnlyPayee yields a payee goes to the general decoder instead.
    if (isOrder && !(await this.findOnlyPayee(encodedTx))) {
      const staking = { stakingInfo, accountAddress, stakingData: data, stakingToAddress: to }
      const action = await this.buildInternalStakingAction(staking)
      return [await addHiddenPayment({ context, action })]
    }
    return buildActions(context)
  }

  /** The approval's own record of the token comes first. Who guessed would approve another amount. */
  private async getApprovedTokenDecimals({
    encodedTx: { to = '' },
    approveInfo,
  }: Pick<UnsignedTx, 'approveInfo'> & { encodedTx: EvmEncodedTx }): Promise<number> {
    // An approval is called on the token contract itself, so the transaction's recipient
    // identifies the token. The record is used only if its address matches, ignoring case; without
    // approveInfo the lookup by address runs.
    const { tokenInfo } = approveInfo ?? {}
    const token = tokenInfo?.address.toLowerCase() === to.toLowerCase() ? tokenInfo : await this.getToken(to)
    // Stops instead of assuming a usual number of decimals: 5 tokens are 5000000 units at 6
    // decimals, but a million million times that at 18.
    if (!token)
      throw new KelvraLocalError(`The allowance can't be changed: nothing is known of the token ${to}`)
    return (await this.countByContract(token)).decimals
  }
}
