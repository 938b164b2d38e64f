import { EParseTxComponentType, ETransferDirection } from '@shared/enums/txDisplay'
import { ETranslations } from '@shared/locale/ETranslations'
import { getMovedContract, getMovedItem } from '@shared/nfts/nftIds'
import type { DecodedTxTransferInfo } from '@shared/types/decodedTx'
import type { TxDisplayComponent, TxDisplayInternalAsset } from '@shared/types/txDisplay'
import type { UnsignedTx } from '@shared/types/unsignedTx'
import type { AssetTransfer } from '../actions/getAssetTransfers'
import { buildAddressComponent } from './buildAddressComponent'
import { buildContractComponents } from './buildContractComponents'
import { translate } from './translate'

type Params = { assetTransfer: AssetTransfer; unsignedTx: UnsignedTx; isUTXO?: boolean }

export function convertAssetTransferActionToSignatureConfirmComponent({
  assetTransfer: { sends, receives, to, isInternalSwap, isInternalStaking },
  unsignedTx,
  isUTXO,
}: Params): TxDisplayComponent[] {
  const deposit = unsignedTx.swapInfo?.swapBuildResData.deposit
  // What a server put in a swap's place, or beside it, is a payment: nothing comes back for it.
  const swapInfo = isInternalSwap || deposit ? unsignedTx.swapInfo : undefined
  const sendLabel = swapInfo ? ETranslations.global_pay : ETranslations.global_asset
  const receiveLabel = swapInfo ? ETranslations.sign_swap_estimate_receive : ETranslations.global_asset
  const components: TxDisplayComponent[] = [
    ...sends.map((send) => buildAsset(send, sendLabel, ETransferDirection.Out)),
    ...receives.map((receive) => buildAsset(receive, receiveLabel, ETransferDirection.In)),
  ]

  if (swapInfo) {
    components.push(
      buildAddressComponent({
        label: ETranslations.swap_history_detail_received_address,
        address: swapInfo.receivingAddress,
        networkId: swapInfo.receiver.accountInfo.networkId,
      }),
    )
  }

  const isToContract = (swapInfo && !deposit) || (isInternalStaking && !isUTXO)
  if (isToContract) components.push(...buildContractComponents(to))
  else if (to) {
    const label = deposit ? ETranslations.sig_deposit_address_label : ETranslations.global_to
    components.push(buildAddressComponent({ label, address: to, isNavigable: false }))
  }
  return components
}

function buildAsset(
  {
    name,
    icon,
    symbol,
    tokenIdOnNetwork,
    isNative,
    amount,
    networkId,
    isNFT,
    NFTType,
  }: DecodedTxTransferInfo,
  label: ETranslations,
  transferDirection: ETransferDirection,
): TxDisplayInternalAsset {
  return {
    type: EParseTxComponentType.InternalAssets,
    label: translate(label),
    name,
    icon,
    symbol,
    tokenAddress: getMovedContract({ isNFT, tokenIdOnNetwork }),
    isNative,
    amount: '',
    amountParsed: amount,
    networkId,
    isNFT,
    NFTType,
    itemId: getMovedItem({ isNFT, tokenIdOnNetwork }),
    transferDirection,
  }
}
