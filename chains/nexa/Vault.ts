import { BigNumber } from 'bignumber.js'
import { calculateFeeForSend } from '@chains/display'
import { decodeSensitiveTextAsync, encodeSensitiveTextAsync } from '@secret/index'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import { ESendPreCheckTimingEnum } from '@shared/enums/sendPreCheckTiming'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { parseAmount } from '@shared/numbers/parseAmount'
import { toDecimal } from '@shared/numbers/toDecimal'
import { writeAmount } from '@shared/numbers/writeAmount'
import type { AccountAddressDetail } from '@shared/types/accountAddressDetail'
import type { DecodedTx, DecodedTxAction } from '@shared/types/decodedTx'
import type { TransferInfo } from '@shared/types/transferInfo'
import type { UnsignedTx } from '@shared/types/unsignedTx'
import { describeCoinTransfer } from '../base/actions/describeCoinTransfer'
import { checkCoinsAreFree } from '../base/coins/checkCoinsAreFree'
import type {
  AddressValidation,
  BuildAccountAddressDetailParams,
  BuildDecodedTxParams,
  BuildEncodedTxParams,
  PrecheckUnsignedTxParams,
  UpdateUnsignedTxParams,
} from '../base/types'
import type { KeyringMap } from '../base/VaultBase'
import { readAddress } from './addresses/nexaAddress'
import { readKeyText } from './core/extendedKey'
import { KeyringExternal } from './keyrings/KeyringExternal'
import { KeyringHardware } from './keyrings/KeyringHardware'
import { KeyringHd } from './keyrings/KeyringHd'
import { KeyringImported } from './keyrings/KeyringImported'
import { KeyringWatching } from './keyrings/KeyringWatching'
import { buildTransfer, readOnlyTransfer } from './transactions/buildTransfer'
import type { Coins } from './transactions/buildTransfer'
import { readEncodedTx } from './transactions/encodedTx'
import type { EncodedTxNexa } from './transactions/encodedTx'
import { toCoin, VaultNodeBase } from './VaultNodeBase'

/** In coins for each byte. */
const DEFAULT_FEE_RATE = '0.03'

const problems = {
  address: ETranslations.send_address_invalid,
  network: ETranslations.send_address_other_network,
}

/** Works with Nexa. */
export class Vault extends VaultNodeBase {
  override readonly keyringMap: KeyringMap = {
    hd: KeyringHd,
    qr: undefined,
    hw: KeyringHardware,
    imported: KeyringImported,
    watching: KeyringWatching,
    external: KeyringExternal,
  }

  override async validateAddress(text: string): Promise<AddressValidation> {
    const address = readAddress(text)
    if ('lock' in address) return { isValid: true, normalizedAddress: text, displayAddress: text }
    const problem = appLocale.intl.formatMessage({ id: problems[address.problem] })
    return { isValid: false, normalizedAddress: '', displayAddress: '', problem }
  }

  override async validateXprvt(xprvt: string): Promise<{ isValid: boolean }> {
    return { isValid: readKeyText(xprvt) !== undefined }
  }

  /** What is exported, and comes back, is the account's extended key. */
  protected override async readPrivateKey(): Promise<string | undefined> {
    return undefined
  }

  override async getPrivateKeyFromImported({ input }: { input: string }): Promise<{ privateKey: string }> {
    const key = readKeyText(await decodeSensitiveTextAsync({ encodedText: input }))
    return { privateKey: key ? await encodeSensitiveTextAsync({ text: key }) : '' }
  }

  override async buildAccountAddressDetail({
    networkId,
    account: { address: accountAddress },
  }: BuildAccountAddressDetailParams): Promise<AccountAddressDetail> {
    const detail = await this.validateAddress(accountAddress)
    return {
      ...detail,
      networkId,
      address: detail.displayAddress,
      baseAddress: detail.normalizedAddress,
      allowEmptyAddress: false,
    }
  }

  override async buildEncodedTx({
    transfersInfo = [],
    specifiedFeeRate = DEFAULT_FEE_RATE,
  }: BuildEncodedTxParams): Promise<EncodedTxNexa> {
    // What can be refused by itself comes first.
    const transfer = readOnlyTransfer(transfersInfo)
    const [coins, { decimals }] = await Promise.all([this._collectUTXOsInfoByApi(), this.getNetwork()])
    const rate = toDecimal(specifiedFeeRate).shiftedBy(decimals)
    const getFee = (txSize: number) => BigInt(rate.times(txSize).toFixed(0, BigNumber.ROUND_CEIL))
    return this.buildFrom({ coins, transfer, getFee })
  }

  override async _buildUnsignedTxFromEncodedTx(
    params: Pick<UnsignedTx, 'encodedTx' | 'transfersInfo' | 'swapInfo'>,
  ): Promise<UnsignedTx> {
    const { estimateTxSize: txSize, spendable } = readEncodedTx(params.encodedTx)
    return { ...params, txSize, spendable }
  }

  /** With the same coins, unless the fee takes more. It is the one that is shown, which goes by the first size. */
  override async updateUnsignedTx({ unsignedTx, feeInfo }: UpdateUnsignedTxParams): Promise<UnsignedTx> {
    if (!feeInfo?.feeUTXO?.feeRate) return unsignedTx
    const transfer = readOnlyTransfer(unsignedTx.transfersInfo ?? [])
    const { inputs, estimateTxSize } = readEncodedTx(unsignedTx.encodedTx)
    const { decimals } = await this.getNetwork()
    const { totalNative } = calculateFeeForSend({ feeInfo, txSize: estimateTxSize, nativeTokenPrice: 0 })
    const fee = parseAmount({ amount: totalNative, decimals })
    const build = (coins: Coins) => this.buildFrom({ coins, transfer, getFee: () => fee })
    const encodedTx = await build({ all: inputs, free: inputs }).catch(async () =>
      build(await this._collectUTXOsInfoByApi()),
    )
    return Object.assign(unsignedTx, { encodedTx: { ...encodedTx, estimateTxSize } })
  }

  override async precheckUnsignedTx({
    unsignedTx: { encodedTx, uuid },
    precheckTiming,
  }: PrecheckUnsignedTxParams): Promise<void> {
    if (precheckTiming !== ESendPreCheckTimingEnum.Confirm) return
    await checkCoinsAreFree({ vault: this, coins: readEncodedTx(encodedTx).inputs.map(toCoin), uuid })
  }

  override async buildDecodedTx({ unsignedTx }: BuildDecodedTxParams): Promise<DecodedTx> {
    const { accountId, networkId } = this
    const encodedTx = readEncodedTx(unsignedTx.encodedTx)
    const [account, { decimals }, action] = await Promise.all([
      this.getAccount(),
      this.getNetwork(),
      this.describeAction({ unsignedTx, encodedTx }),
    ])
    const { address: owner } = account
    return {
      txid: '',
      owner,
      signer: owner,
      to: action.assetTransfer?.to ?? '',
      nonce: 0,
      actions: [action],
      status: EDecodedTxStatus.Pending,
      networkId,
      accountId,
      xpub: await this.getXpubFromAccount(account),
      totalFeeInNative: writeAmount({ units: encodedTx.gas, decimals }),
      encodedTx,
      extraInfo: null,
    }
  }

  private async describeAction({
    unsignedTx: { swapInfo },
    encodedTx: { outputs },
  }: {
    unsignedTx: UnsignedTx
    encodedTx: EncodedTxNexa
  }): Promise<DecodedTxAction> {
    const { accountId, networkId, backgroundApi } = this
    const [from, network, token] = await Promise.all([
      this.getAccountAddress(),
      this.getNetwork(),
      backgroundApi.serviceToken.getToken({ accountId, networkId, tokenIdOnNetwork: '' }),
    ])
    const to = outputs[0]?.address ?? ''
    if (swapInfo) return this.buildInternalSwapAction({ swapInfo, swapToAddress: to })
    const transfers = outputs.map(({ address, satoshis: units }) =>
      describeCoinTransfer({ token, network, from, to: address, units }),
    )
    return this.buildTxTransferAssetAction({ from, to, transfers })
  }

  private async buildFrom(terms: {
    coins: Coins
    transfer: TransferInfo
    getFee: (txSize: number) => bigint
  }): Promise<EncodedTxNexa> {
    const [changeAddress, network] = await Promise.all([this.getAccountAddress(), this.getNetwork()])
    return buildTransfer({ ...terms, changeAddress, network })
  }
}
