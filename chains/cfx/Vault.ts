/*
 * Builds, updates and decodes Conflux transactions for an account. A transfer or approval first
 * becomes an encoded transaction without fee, nonce or storage limit;
 * _buildUnsignedTxFromEncodedTx ties it to the network and its current epoch, and updateUnsignedTx
 * puts in what is chosen later. buildDecodedTx turns the result back into actions for display.
 * Addresses that go into a transaction pass through readAddress, which gives the hex form for call
 * data and the written form for the recipient field. The client for questions to the node comes
 * from the base class.
 */
import { MaxUint256 } from 'ethers'
import { InvalidAddress, KelvraInternalError, KelvraLocalError } from '@shared/errors'
import { hexHelpers } from '@shared/helpers/hexHelpers'
import { parseAmount } from '@shared/numbers/parseAmount'
import { writeAmount } from '@shared/numbers/writeAmount'
import type { AccountAddressDetail } from '@shared/types/accountAddressDetail'
import type { ApproveInfo } from '@shared/types/approveInfo'
import type { DecodedTx } from '@shared/types/decodedTx'
import type { TransferInfo } from '@shared/types/transferInfo'
import type { UnsignedTx } from '@shared/types/unsignedTx'
import type { TokenApproveInfo } from '@shared/types/unsignedTxUpdates'
import { acceptAddress } from '../base/addresses/acceptAddress'
import { refuseAddress } from '../base/addresses/refuseAddress'
import { givesLeave } from '../base/contracts/givesLeave'
import { createKeyringMap } from '../base/keyrings/createKeyringMap'
import type {
  AddressValidation,
  BuildAccountAddressDetailParams,
  BuildDecodedTxParams,
  BuildEncodedTxParams,
  UpdateUnsignedTxParams,
} from '../base/types'
import { buildActions } from './actions/buildActions'
import { readCfxAddress, toHexAddress, writeCfxAddress, writeKeyAddress } from './addresses/cfxAddress'
import { readEncodedTx } from './transactions/encodedTx'
import type { CfxEncodedTx } from './transactions/encodedTx'
import { scope } from './core/scope'
import { KeyringHardware } from './keyrings/KeyringHardware'
import { createDepositError } from './payments/createDepositError'
import { attachFee } from './transactions/attachFee'
import { readTokenCall, writeTokenCall } from './transactions/tokenCalls'
import { VaultNodeBase } from './VaultNodeBase'

/** Works with Conflux. */
export class Vault extends VaultNodeBase {
  override readonly keyringMap = createKeyringMap({
    scope,
    onlyAvailableOnCertainNetworks: true,
    hw: KeyringHardware,
  })

  /**
   * A text that can't be read gives a refusal with its problem, not an error. An accepted address
   * is written anew for this network instead of being handed back as typed.
   */
  override async validateAddress(text: string): Promise<AddressValidation> {
    const chainId = await this.getNetworkChainId()
    const found = readCfxAddress({ text, chainId })
    if ('problem' in found) return refuseAddress(found.problem)
    return acceptAddress(writeCfxAddress({ ...found, chainId }))
  }

  /**
   * Told from the address alone, without asking the node, so a contract address counts as one even
   * if nothing is deployed there. An unreadable address throws.
   */
  override async checkIsContract(address: string): Promise<boolean> {
    return !checkIsKeyAddress((await this.readAddress(address)).hex)
  }

  protected override async checkCanSpend(address: string): Promise<boolean> {
    return this.checkIsContract(address)
  }

  /** A key has an address on each network. */
  override async buildAccountAddressDetail(
    params: BuildAccountAddressDetailParams,
  ): Promise<AccountAddressDetail> {
    const { networkId, account } = params
    const { pub: publicKey, address: accountAddress, addresses } = account
    const chainId = await this.getNetworkChainId()
    // The public key goes first, as the address for this very network can be written from it.
    // Without a key, the account's own address is taken, then the one kept for the network; empty
    // strings fall through to the next.
    const address = publicKey
      ? writeKeyAddress({ publicKey, chainId })
      : accountAddress || addresses[networkId] || ''
    // The base class gets a copy with this address, so the caller's account stays unchanged.
    return super.buildAccountAddressDetail({ ...params, account: { ...account, address } })
  }

  override async buildEncodedTx({
    transfersInfo = [],
    approveInfo,
  }: BuildEncodedTxParams): Promise<CfxEncodedTx> {
    // One transfer at most, and it wins if an approval is given too. Two transfers throw, so none
    // is silently left out.
    const [transfer, ...others] = transfersInfo
    if (others.length > 0) throw new KelvraInternalError('Batch transfers not supported')
    if (transfer) return this.buildTransfer(transfer)
    if (approveInfo) return this.buildApproval(approveInfo)
    throw new KelvraInternalError()
  }

  /** Signed is for this network only, whatever the node or a site calls theirs. */
  override async _buildUnsignedTxFromEncodedTx({
    encodedTx,
    ...rest
  }: Pick<UnsignedTx, 'encodedTx' | 'transfersInfo' | 'swapInfo'>): Promise<UnsignedTx> {
    const given = readEncodedTx(encodedTx)
    const [chainId, status, storageLimit] = await Promise.all([
      this.getNetworkChainId().then(Number),
      this.client.getStatus(),
      this.estimateStorage(given),
    ])
    // The node and the transaction are each held against the wallet's own chain id. A transaction
    // that names no chain passes the second test and gets the id below.
    if (status.chainId !== chainId || (given.chainId ?? chainId) !== chainId) {
      throw new KelvraLocalError(`Not of Conflux network ${chainId}`)
    }
    // Conflux takes a transaction only within a range of epochs around its epochHeight, hence the
    // node's present one. The chain id and the storage limit also replace whatever was given.
    return {
      ...rest,
      encodedTx: { ...given, chainId, epochHeight: status.epochNumber, storageLimit },
      nonce: given.nonce,
    }
  }

  override async updateUnsignedTx({
    unsignedTx,
    feeInfo,
    nonceInfo,
    nativeAmountInfo,
    tokenApproveInfo,
  }: UpdateUnsignedTxParams): Promise<UnsignedTx> {
    // Each step below works on what the one before has left. The approval comes first, as its new
    // call data also changes the storage limit.
    let encodedTx = readEncodedTx(unsignedTx.encodedTx)
    // Without an allowance and without isUnlimited, the approval stays as it was built.
    if (tokenApproveInfo?.allowance || tokenApproveInfo?.isUnlimited) {
      encodedTx = await this.rewriteApproval({ encodedTx, tokenApproveInfo })
    }
    if (feeInfo) encodedTx = attachFee({ encodedTx, feeInfo })
    if (nonceInfo) encodedTx = { ...encodedTx, nonce: nonceInfo.nonce }
    // Only a plain payment has its amount in value. A token transfer has it in the call data, and
    // a value set here would send coins along with the call.
    if (nativeAmountInfo?.maxSendAmount && !checkIsCall(encodedTx)) {
      const { decimals } = await this.getNetwork()
      // A maximum of 0.5 with 18 decimals becomes 500000000000000000 units, written as hex.
      const units = parseAmount({ amount: nativeAmountInfo.maxSendAmount, decimals })
      encodedTx = { ...encodedTx, value: hexHelpers.hexlify(units) }
    }
    // Changes the caller's object and returns that same one. The outer nonce is touched only if a
    // new one came, so that it agrees with the one in the transaction.
    return Object.assign(unsignedTx, { encodedTx, ...(nonceInfo && { nonce: nonceInfo.nonce }) })
  }

  override async buildDecodedTx({ unsignedTx }: BuildDecodedTxParams): Promise<DecodedTx> {
    const encodedTx = readEncodedTx(unsignedTx.encodedTx)
    // The chain id is fetched ahead because the two address helpers below use it without waiting.
    const [network, owner, chainId, storageDeposit] = await Promise.all([
      this.getNetwork(),
      this.getAccountAddress(),
      this.getNetworkChainId(),
      this.findStorageDeposit(encodedTx),
    ])
    const actions = await buildActions({
      encodedTx,
      from: owner,
      network,
      // Written in another form, a token that the wallet knows would stay unnamed.
      getToken: async (address) => this.getToken(address && (await this.normalizeAddress(address))),
      checkIsContract: (address) => !checkIsKeyAddress(toHexAddress({ address, chainId })),
      writeAddress: (hex) => writeCfxAddress({ hex, chainId }),
      buildTransfer: this.buildTransferAction,
    })
    return this.createDecodedTx({
      owner,
      to: encodedTx.to,
      nonce: encodedTx.nonce ?? 0,
      actions,
      encodedTx,
      extraInfo: storageDeposit ? { storageDeposit } : null,
    })
  }

  override async takesUnordered({ unsignedTx }: { unsignedTx: UnsignedTx }): Promise<boolean> {
    return givesLeave(readEncodedTx(unsignedTx.encodedTx).data ?? '')
  }

  override async buildEstimateFeeParams({
    encodedTx,
  }: {
    encodedTx?: unknown
  }): Promise<{ encodedTx?: unknown }> {
    if (encodedTx == null) return { encodedTx: undefined }
    // Gas values of an earlier estimate are left out, so that a new one doesn't start from them.
    // The transaction passed in keeps its own.
    const { gas: _gas, gasLimit: _limit, gasPrice: _price, ...rest } = readEncodedTx(encodedTx)
    return { encodedTx: rest }
  }

  private async buildTransfer({ from, to, amount, tokenInfo }: TransferInfo): Promise<CfxEncodedTx> {
    if (!to) throw new KelvraLocalError('buildEncodedTx ERROR: transferInfo.to is missing')
    if (!tokenInfo) throw new KelvraLocalError('buildEncodedTx ERROR: transferInfo.tokenInfo is missing')
    const { isNative, address: token, decimals } = tokenInfo
    const recipient = await this.readAddress(to)
    const units = parseAmount({ amount, decimals })
    // For the coin itself the recipient is the target and the amount is the value. This returns
    // before the token's address is read, which only a token needs.
    if (isNative) return { from, to: recipient.address, value: hexHelpers.hexlify(units), data: '0x' }
    const contract = await this.readAddress(token)
    const data = writeTokenCall({ name: 'transfer', to: recipient.hex, units })
    // For a token the target is its contract, and the value is zero. Recipient and amount are in
    // the call data alone.
    return { from, to: contract.address, value: '0x0', data }
  }

  private async buildApproval({
    owner: from,
    spender,
    amount,
    isMax,
    tokenInfo,
  }: ApproveInfo): Promise<CfxEncodedTx> {
    if (!tokenInfo) throw new KelvraLocalError('buildEncodedTx ERROR: transferInfo.tokenInfo is missing')
    const { address: token, decimals } = tokenInfo
    // Either address throws if it can't be read. The contract is needed in its written form, the
    // spender as hex for the call data.
    const [contract, { hex: to }] = await Promise.all([token, spender].map((text) => this.readAddress(text)))
    // What can't be read as an amount must not become leave for everything.
    const units = isMax ? MaxUint256 : parseAmount({ amount, decimals })
    return { from, to: contract.address, value: '0x0', data: writeTokenCall({ name: 'approve', to, units }) }
  }

  /** Who can't tell the new allowance must throw: the old one would be signed and the new one shown. */
  private async rewriteApproval({
    encodedTx,
    tokenApproveInfo: { allowance, isUnlimited },
  }: {
    encodedTx: CfxEncodedTx
    tokenApproveInfo: TokenApproveInfo
  }): Promise<CfxEncodedTx> {
    // Any other call, or none, is returned unchanged, so an allowance sent along with a transfer
    // has no effect.
    const call = readTokenCall(encodedTx.data ?? '0x')
    if (call?.name !== 'approve') return encodedTx
    const tokenIdOnNetwork = encodedTx.to ?? ''
    const token = await this.getToken(tokenIdOnNetwork)
    if (!token) throw new KelvraLocalError('The token of this approval is unknown')
    // The token's own decimals count: an allowance of 2 with 6 decimals is 2000000 units. The
    // spender stays, as only the units of the call are replaced.
    const units = isUnlimited ? MaxUint256 : parseAmount({ amount: allowance, decimals: token.decimals })
    const rewritten = { ...encodedTx, data: writeTokenCall({ ...call, units }) }
    // A new allowance may have to be stored where the old one was none.
    return { ...rewritten, storageLimit: await this.estimateStorage(rewritten) }
  }

  /** A payment to a key needs none. Whatever else can't be estimated would fail in its block, and cost the fee. */
  private async estimateStorage(encodedTx: CfxEncodedTx): Promise<string> {
    const { to } = encodedTx
    // All three must hold: a recipient, no call data, and a key's address. A transaction without a
    // recipient, which creates a contract, is therefore estimated.
    const isPayment = to && !checkIsCall(encodedTx) && checkIsKeyAddress((await this.readAddress(to)).hex)
    if (isPayment) return '0'
    try {
      return await this.client.estimateCollateral(encodedTx)
    } catch (error) {
      const { decimals, symbol: unit } = await this.getNetwork()
      // The node's refusal may say what the storage would cost. A cost of 62500000000000000 with
      // 18 decimals is reported as a missing deposit of 0.0625 coins.
      const [, units = '0'] = /max_storage_limit_cost: (\d+)/.exec(String(error)) ?? []
      // No cost in the text, or one of zero, means that the deposit isn't the reason, so the
      // node's own error goes on.
      if (/^0+$/.test(units)) throw error
      throw createDepositError({ amount: writeAmount({ units, decimals }), unit })
    }
  }

  /**
   * Unlike validateAddress, this throws on a bad address, so callers can go on with both forms at
   * once.
   */
  private async readAddress(text: string): Promise<{ hex: string; address: string }> {
    const chainId = await this.getNetworkChainId()
    const found = readCfxAddress({ text, chainId })
    if ('problem' in found) throw new InvalidAddress()
    return { ...found, address: writeCfxAddress({ ...found, chainId }) }
  }
}

/**
 * Missing data and '0x' both mean that nothing is called.
 */
const checkIsCall = ({ data = '0x' }: CfxEncodedTx): boolean => data !== '0x'
/**
 * In Conflux the first hex digit tells the kind of address: 1 for a key, 8 for a contract, 0 for
 * built-in contracts. Whatever isn't a key's counts as a contract here.
 */
const checkIsKeyAddress = (hex: string): boolean => hex.startsWith('0x1')
