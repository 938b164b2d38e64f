/*
 * Presents the account's share in a joint transaction as one asset transfer: what it gives as
 * sent, what it surely gets back as received. The difference becomes the native amount, and each
 * kind of partial signature an alert.
 */
import { EDecodedTxActionType } from '@shared/enums/decodedTx'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { writeAmount } from '@shared/numbers/writeAmount'
import type { BtcPsbtShare } from '@shared/types/btcEncodedTx'
import type { DecodedTx } from '@shared/types/decodedTx'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import type { TokenInfo } from '@shared/types/tokenInfo'
import { describeCoinTransfer } from '../../base/actions/describeCoinTransfer'

/** What a transaction in which others take part means for the account: who pays whom there can't be told. */
export function describeShare({
  psbtShare: { given, returned, partialSignatures },
  accountAddress: address,
  ...asset
}: {
  psbtShare: BtcPsbtShare
  accountAddress: string
  network: ServerNetwork
  token: TokenInfo | null
}): Pick<DecodedTx, 'actions' | 'nativeAmount' | 'txDisplay'> {
  // Nothing given or returned makes an empty list, not a transfer of zero.
  const describe = (units: string) =>
    units === '0' ? [] : [describeCoinTransfer({ ...asset, from: address, to: address, units })]
  const assetTransfer = { from: address, to: '', sends: describe(given), receives: describe(returned) }
  // Given 5000 and returned 3000, the loss is 2000. If more comes back than was given, this is
  // negative and the native amount is written as zero.
  const lost = BigInt(given) - BigInt(returned)
  const { decimals } = asset.network
  const id = ETranslations.dapp_psbt_partial
  return {
    actions: [{ type: EDecodedTxActionType.ASSET_TRANSFER, assetTransfer }],
    nativeAmount: writeAmount({ units: lost > 0n ? lost : 0n, decimals }),
    txDisplay: {
      title: '',
      components: [],
      alerts: partialSignatures.map((kind) => appLocale.intl.formatMessage({ id }, { kind })),
    },
  }
}
