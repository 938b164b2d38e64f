import { decodeSensitiveTextAsync, encodeSensitiveTextAsync } from '@secret/index'
import { ESendPreCheckTimingEnum } from '@shared/enums/sendPreCheckTiming'
import { writeCbor } from '@shared/cbor/cbor'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import type { DecodedTx, DecodedTxAction } from '@shared/types/decodedTx'
import type { TransferInfo } from '@shared/types/transferInfo'
import type { UnsignedTx } from '@shared/types/unsignedTx'
import { acceptAddress } from '../base/addresses/acceptAddress'
import { refuseAddress } from '../base/addresses/refuseAddress'
import { checkCoinsAreFree } from '../base/coins/checkCoinsAreFree'
import { getSentTxs } from '../base/coins/getSentTxs'
import { replaceFee } from '../base/fees/replaceFee'
import type {
  AddressValidation,
  BuildDecodedTxParams,
  BuildEncodedTxParams,
  FetchFeeEstimateParams,
  PrecheckUnsignedTxParams,
  UpdateUnsignedTxParams,
} from '../base/types'
import type { KeyringMap } from '../base/VaultBase'
import { listMovements } from './actions/listMovements'
import { listTransfers } from './actions/listTransfers'
import { getChangeAddress } from './addresses/getChangeAddress'
import { getAddressBytes, readAddress } from './addresses/readAddress'
import { askCardano } from './client/askCardano'
import { listCoins, listWaitingChange } from './coins/listCoins'
import { readKeyText, writeCredential } from './core/importedKey'
import { KeyringHardware } from './keyrings/KeyringHardware'
import { KeyringHd } from './keyrings/KeyringHd'
import { KeyringImported } from './keyrings/KeyringImported'
import { KeyringWatching } from './keyrings/KeyringWatching'
import { buildTransfer, readPayment } from './transactions/buildTransfer'
import { readEncodedTx } from './transactions/encodedTx'
import type { EncodedTxAda } from './transactions/encodedTx'
import { readSiteTx } from './transactions/readSiteTx'
import { writeValue } from './transactions/writeTx'
import { VaultNodeBase } from './VaultNodeBase'

/** Works with Cardano. Who pays there has no choice of fee: it goes by the transaction's length. */
export class Vault extends VaultNodeBase {
  override readonly keyringMap: KeyringMap = {
    hd: KeyringHd,
    qr: undefined,
    hw: KeyringHardware,
    imported: KeyringImported,
    watching: KeyringWatching,
    external: undefined,
  }

  override async validateAddress(text: string): Promise<AddressValidation> {
    const address = readAddress(text)
    return 'problem' in address ? refuseAddress(address.problem) : acceptAddress(text)
  }

  /** The last bit of an address's type says that a script pays from there in place of a key. */
  override async checkIsContract(address: string): Promise<boolean> {
    const [first = 0] = getAddressBytes(address)
    return ((first >> 4) & 1) === 1
  }

  /** Exchanges are scripts here, and an order is a payment to one, often beside a fee for a person. */
  override async findOnlyPayee(encodedTx: unknown): Promise<string | undefined> {
    const paid = readEncodedTx(encodedTx).outputs.filter(({ isChange }) => !isChange)
    const areScripts = await Promise.all(paid.map(({ address }) => this.checkIsContract(address)))
    return areScripts.includes(true) ? undefined : super.findOnlyPayee(encodedTx)
  }

  /** Tokens go by policy and name, which are no address. */
  override async checkIsTokenAddress(text: string): Promise<boolean> {
    return /^[0-9a-f]{56}([0-9a-f]{2}){0,32}$/.test(text)
  }

  override async validateXprvt(xprvt: string): Promise<{ isValid: boolean }> {
    return { isValid: readKeyText(xprvt) !== undefined }
  }

  /** A key of one address doesn't open an account. */
  override async validatePrivateKey(): Promise<{ isValid: boolean }> {
    return { isValid: false }
  }

  override async getPrivateKeyFromImported({ input }: { input: string }): Promise<{ privateKey: string }> {
    const key = readKeyText(await decodeSensitiveTextAsync({ encodedText: input }))
    return { privateKey: key ? await encodeSensitiveTextAsync({ text: writeCredential(key) }) : '' }
  }

  override async buildEncodedTx({ transfersInfo = [] }: BuildEncodedTxParams): Promise<EncodedTxAda> {
    // What can be refused by itself comes first.
    readPayment(transfersInfo)
    const [account, network, sent] = await Promise.all([
      this.getAccount(),
      this.getNetwork(),
      getSentTxs(this),
    ])
    const utxos = await this._collectUTXOsInfoByApi(account)
    const coins = utxos.filter((utxo) => !utxo.datum_hash && !utxo.reference_script_hash)
    return buildTransfer({
      transfersInfo,
      coins: listCoins({ coins, sent }),
      changeAddress: getChangeAddress(account),
      network,
    })
  }

  /** In place of a size, it carries the fee, in coins. */
  override async _buildUnsignedTxFromEncodedTx({
    encodedTx,
    transfersInfo,
  }: {
    encodedTx: unknown
    transfersInfo?: TransferInfo[]
  }): Promise<UnsignedTx<EncodedTxAda>> {
    const tx = readEncodedTx(encodedTx)
    return {
      encodedTx: tx,
      transfersInfo: transfersInfo ?? (tx.transferInfo && [tx.transferInfo]),
      txSize: Number(tx.totalFeeInNative),
    }
  }

  /** The fee and, with it, a whole balance stand since the coins were chosen. */
  override async updateUnsignedTx({ unsignedTx }: UpdateUnsignedTxParams): Promise<UnsignedTx> {
    return unsignedTx
  }

  /** What the server tells of fees is left out: the transaction has its own. */
  override async estimateFeeByApi(params: FetchFeeEstimateParams) {
    const [answer, { decimals }] = await Promise.all([super.estimateFeeByApi(params), this.getNetwork()])
    const fee = { feeDecimals: decimals, nativeDecimals: decimals, feeUTXO: [{ feeRate: '1' }] }
    return { data: { data: replaceFee({ estimate: answer.data.data, fee }) } }
  }

  /** Nobody has to be told which coins the account has. */
  override async buildEstimateFeeParams(): Promise<{ encodedTx?: undefined }> {
    return {}
  }

  override async precheckUnsignedTx({
    unsignedTx: { encodedTx, uuid },
    precheckTiming,
  }: PrecheckUnsignedTxParams): Promise<void> {
    if (precheckTiming !== ESendPreCheckTimingEnum.Confirm) return
    await checkCoinsAreFree({ vault: this, coins: readEncodedTx(encodedTx).inputs, uuid })
  }

  override async buildDecodedTx({ unsignedTx }: BuildDecodedTxParams): Promise<DecodedTx> {
    const encodedTx = readEncodedTx(unsignedTx.encodedTx)
    const account = await this.getAccount()
    const { address: owner } = account
    const payments = encodedTx.outputs.filter(({ isChange }) => !isChange)
    const to = payments[0]?.address ?? owner
    return this.createDecodedTx({
      owner,
      to,
      actions: await this.describeActions({ unsignedTx, encodedTx, owner, to }),
      xpub: await this.getXpubFromAccount(account),
      encodedTx,
    })
  }

  /** As sites take it. Nothing while nobody can tell. */
  async getBalanceForDapp(): Promise<string> {
    const url = `/accounts/${await this._getStakeAddress()}`
    const urls = [url, `${url}/addresses/assets`]
    const [account, tokens] = await askCardano({ ...this.network, urls }).catch(() => [])
    const amount = isPlainObject(account) ? String(account.controlled_amount ?? '0') : '0'
    const assets = (Array.isArray(tokens) ? tokens : []).filter(isPlainObject)
    const value = writeValue({
      amount,
      assets: assets.map(({ unit, quantity }) => ({ unit: String(unit), quantity: String(quantity) })),
    })
    return bytesHelpers.bytesToHex(writeCbor(value))
  }

  /** Of what a site wants signed. */
  async buildTxCborToEncodeTx(txHex: string): Promise<EncodedTxAda> {
    const [account, network, sent] = await Promise.all([
      this.getAccount(),
      this.getNetwork(),
      getSentTxs(this),
    ])
    const coins = await this._collectUTXOsInfoByApi(account)
    return readSiteTx({
      txHex,
      // A site may spend the change of a payment that it has just seen: taken for somebody else's, it would go unnoticed.
      coins: [...coins, ...listWaitingChange(sent)],
      // Others of the stake account may be anybody's: they would pass for change.
      addresses: [account.address, ...coins.map(({ address }) => address)],
      changeAddress: getChangeAddress(account),
      network,
    })
  }

  private async describeActions({
    unsignedTx: { swapInfo },
    encodedTx,
    owner,
    to: swapToAddress,
  }: {
    unsignedTx: UnsignedTx
    encodedTx: EncodedTxAda
    owner: string
    to: string
  }): Promise<DecodedTxAction[]> {
    if (swapInfo) return [await this.buildInternalSwapAction({ swapInfo, swapToAddress })]
    const network = await this.getNetwork()
    const getToken = (tokenIdOnNetwork: string) => this.getToken(tokenIdOnNetwork)
    return Promise.all(
      listMovements({ encodedTx, owner }).map(async (movement) => {
        const { from, to } = movement
        const transfers = await listTransfers({ movement, network, getToken })
        return this.buildTxTransferAssetAction({ from, to, transfers })
      }),
    )
  }
}
