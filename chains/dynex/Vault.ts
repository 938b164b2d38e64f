import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import { KelvraLocalError } from '@shared/errors'
import { parseAmount } from '@shared/numbers/parseAmount'
import { writeAmount } from '@shared/numbers/writeAmount'
import type { DecodedTx } from '@shared/types/decodedTx'
import type { TransferInfo } from '@shared/types/transferInfo'
import type { UnsignedTx } from '@shared/types/unsignedTx'
import { describeCoinTransfer } from '../base/actions/describeCoinTransfer'
import type { BuildDecodedTxParams, BuildEncodedTxParams, UpdateUnsignedTxParams } from '../base/types'
import type { KeyringMap } from '../base/VaultBase'
import { KeyringExternal } from './keyrings/KeyringExternal'
import { KeyringHardware } from './keyrings/KeyringHardware'
import { KeyringHd } from './keyrings/KeyringHd'
import { KeyringImported } from './keyrings/KeyringImported'
import { KeyringWatching } from './keyrings/KeyringWatching'
import { chooseInputs, FEE } from './transactions/chooseInputs'
import { checkIsPaymentId, readEncodedTx } from './transactions/encodedTx'
import type { EncodedTxDnx } from './transactions/encodedTx'
import { VaultNodeBase } from './VaultNodeBase'

/** Works with Dynex. */
export class Vault extends VaultNodeBase {
  override readonly keyringMap: KeyringMap = {
    hd: KeyringHd,
    qr: undefined,
    hw: KeyringHardware,
    imported: KeyringImported,
    watching: KeyringWatching,
    external: KeyringExternal,
  }

  override async buildEncodedTx({ transfersInfo = [] }: BuildEncodedTxParams): Promise<EncodedTxDnx> {
    const [transferInfo, ...others] = transfersInfo
    if (!transferInfo) throw new KelvraLocalError('transfersInfo is required')
    if (others.length > 0) throw new KelvraLocalError('Batch transfer is not supported')
    return this._buildEncodedTxFromTransfer({ transferInfo })
  }

  async _buildEncodedTxFromTransfer({
    transferInfo: { from, to, amount, paymentId, tokenInfo },
  }: {
    transferInfo: TransferInfo
  }): Promise<EncodedTxDnx> {
    if (!to) throw new KelvraLocalError('buildEncodedTx ERROR: transferInfo.to is missing')
    if (!tokenInfo) throw new KelvraLocalError('buildEncodedTx ERROR: transferInfo.tokenInfo is missing')
    // Without the right one, an exchange credits nobody.
    if (paymentId && !checkIsPaymentId(paymentId)) throw new KelvraLocalError('Invalid payment ID')
    const [unspentOutputs, { decimals, symbol }] = await Promise.all([
      this._collectUnspentOutputs(),
      this.getNetwork(),
    ])
    const { finalAmount, inputs } = chooseInputs({
      unspentOutputs,
      amount: parseAmount({ amount, decimals }),
      symbol,
    })
    const toCoins = (units: bigint) => writeAmount({ units, decimals })
    return { from, to, amount: toCoins(finalAmount), paymentId, fee: toCoins(FEE), inputs }
  }

  /** Amount and fee stand since the outputs were chosen. */
  override async updateUnsignedTx({ unsignedTx }: UpdateUnsignedTxParams): Promise<UnsignedTx> {
    return unsignedTx
  }

  /** Nobody has to be told which outputs the account has. */
  override async buildEstimateFeeParams(): Promise<{ encodedTx?: undefined }> {
    return {}
  }

  override async buildDecodedTx({ unsignedTx }: BuildDecodedTxParams): Promise<DecodedTx> {
    const { accountId, networkId, backgroundApi } = this
    const encodedTx = readEncodedTx(unsignedTx.encodedTx)
    const { from, to, amount, paymentId } = encodedTx
    const [account, network, token] = await Promise.all([
      this.getAccount(),
      this.getNetwork(),
      backgroundApi.serviceToken.getToken({ accountId, networkId, tokenIdOnNetwork: '' }),
    ])
    const units = parseAmount({ amount, decimals: network.decimals })
    const transfer = describeCoinTransfer({ token, network, from, to, units })
    return {
      txid: '',
      owner: account.address,
      signer: from || account.address,
      to,
      nonce: 0,
      actions: [await this.buildTxTransferAssetAction({ from, to, transfers: [transfer] })],
      status: EDecodedTxStatus.Pending,
      networkId,
      accountId,
      xpub: await this.getXpubFromAccount(account),
      encodedTx,
      extraInfo: { paymentId },
    }
  }
}
