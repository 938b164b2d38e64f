import { trimCopied } from '@shared/helpers/trimCopied'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { NftDetails } from '@shared/types/nftDetails'
import type { TokenInfo } from '@shared/types/tokenInfo'
import type { TransferInfo } from '@shared/types/transferInfo'
import type { TransferPayload } from '@shared/types/transferPayload'
import type { VaultSettings } from '@shared/types/vaultSettings'
import { readHexData } from './readHexData'
import type { SendFormValues } from './SendFormValues'

type Send = {
  from: string
  /** In token units, or the number of items. */
  amount: string
  isMaxSend: boolean
  tokenInfo?: TokenInfo
  nftDetails?: NftDetails
  vaultSettings: Pick<VaultSettings, 'withMemo' | 'withPaymentId' | 'withNote'>
  isCustomTxMessageEnabled: boolean
  values: Pick<SendFormValues, 'networkId' | 'to' | 'memo' | 'paymentId' | 'note' | 'txMessage'>
}

/** Whether a transfer can carry hex data, and the user wants to enter some. */
export const takesHexData = ({
  networkId,
  tokenInfo,
  isCustomTxMessageEnabled,
}: {
  networkId: string
  tokenInfo?: TokenInfo
  isCustomTxMessageEnabled: boolean
}): boolean =>
  isCustomTxMessageEnabled && tokenInfo?.isNative === true && networkHelpers.isEvmNetwork({ networkId })

/**
 * What the user asks for, for the confirmation. Fields that the network doesn't have count for nothing: they may have
 * been filled in for another one.
 */
export function buildTransfer({ values, ...send }: Send & { values: { to: { resolved: string } } }): {
  transferInfo: TransferInfo
  transferPayload: TransferPayload
} {
  const { from, amount, isMaxSend, tokenInfo, nftDetails, vaultSettings } = send
  const { networkId, to, txMessage } = values
  const extras = {
    memo: (vaultSettings.withMemo && trimCopied(values.memo)) || undefined,
    paymentId: (vaultSettings.withPaymentId && trimCopied(values.paymentId)) || undefined,
    note: (vaultSettings.withNote && trimCopied(values.note)) || undefined,
  }
  const hexData = takesHexData({ networkId, ...send })
    ? readHexData({ text: txMessage, isContract: to.isContract }).hexData
    : undefined
  return {
    transferInfo: {
      from,
      to: to.resolved,
      amount,
      isMaxSend: (isMaxSend && tokenInfo?.isNative) || undefined,
      ...extras,
      ...(nftDetails
        ? {
            nftInfo: {
              nftId: nftDetails.itemId,
              nftAddress: nftDetails.collectionAddress,
              nftType: nftDetails.collectionType,
            },
          }
        : { tokenInfo, hexData }),
    },
    transferPayload: {
      amountToSend: amount,
      isMaxSend,
      isNFT: nftDetails !== undefined,
      originalRecipient: to.resolved,
      isToContract: to.isContract ?? false,
      ...extras,
      tokenInfo,
      isCustomHexData: to.isContract === true && hexData !== undefined,
    },
  }
}
